/** Why a score could not be exported. */
import { defineMessages } from "../../platform/localization/messages";

// Runs on import and exports nothing, so some module has to import this one for the call to
// happen.
defineMessages([
  "No active score to export",
  "No export file was produced",
  "Invalid score export dimensions",
  "Score exceeds export dimension safety limit",
  "PDF would exceed 1000 pages",
  "SVG text rasterization timed out",
  "Cannot rasterize SVG text",
  "The PDF writer could not be loaded.",
]);
