/** What the choice of the workspace layout says. */
import { defineMessages } from "../../platform";

defineMessages([
  "Workspace layout",
  "Classic — two panels",
  "Studio — four views",
  "Changing layout stops playback.",
  "Layout changed; playback stopped.",
]);
