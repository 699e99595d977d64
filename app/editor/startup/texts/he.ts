import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "קובץ מקומי",
  Cancel: "ביטול",
  Continue: "המשך",
  "Exit full screen before accessing a local file.": "יש לצאת ממסך מלא לפני גישה לקובץ מקומי.",
  "Full screen closed. Continue to choose the local file.":
    "המסך המלא נסגר. יש להמשיך כדי לבחור את הקובץ המקומי.",
};
