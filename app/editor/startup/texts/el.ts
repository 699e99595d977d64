import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Τοπικό αρχείο",
  Cancel: "Άκυρο",
  Continue: "Συνέχεια",
  "Exit full screen before accessing a local file.": "Κλείστε την πλήρη οθόνη πριν ανοίξετε τοπικό αρχείο.",
  "Full screen closed. Continue to choose the local file.":
    "Η πλήρης οθόνη έκλεισε. Συνεχίστε για να επιλέξετε το τοπικό αρχείο.",
};
