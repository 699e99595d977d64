/** Why a project can't be opened. */
import { defineMessages } from "../../platform";

defineMessages([
  "Project must be an object",
  "Newer project format; not opened to avoid data loss",
  "Invalid or oversized encoded file",
  "Invalid original asset",
  "Invalid mixer",
  "Invalid active tune",
]);
