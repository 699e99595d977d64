/** English, whose texts are the keys of the other languages. */
export const texts = {
  "Local file": "Local file",
  Cancel: "Cancel",
  Continue: "Continue",
  "Exit full screen before accessing a local file.": "Exit full screen before accessing a local file.",
  "Full screen closed. Continue to choose the local file.":
    "Full screen closed. Continue to choose the local file.",
};
