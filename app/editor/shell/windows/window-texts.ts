/** What view windows, their buttons and full screen say. */
import { defineMessages } from "../../platform";

// Hands defineMessages the English wording of the buttons, notices and hints; entries such as
// "Dock view" are repeated letter for letter where they are shown, so both places must change
// together.
defineMessages([
  "Open in a separate window",
  "Dock view",
  "Focus detached view",
  "Return this view to the main window",
  "Keep the main window open.",
  "View open in a separate window. Keep the main window open.",
  "Full screen",
  "Exit full screen",
  "Toggle full screen",
  "Full screen is unavailable in this browser.",
  "Full screen was refused by the browser.",
  "The browser blocked this window. Allow popups for Velmora.",
  "Could not open the view; it remains in the main window.",
]);
