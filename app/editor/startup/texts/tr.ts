import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Yerel dosya",
  Cancel: "İptal",
  Continue: "Devam",
  "Exit full screen before accessing a local file.": "Yerel bir dosyaya erişmeden önce tam ekrandan çıkın.",
  "Full screen closed. Continue to choose the local file.":
    "Tam ekran kapandı. Yerel dosyayı seçmek için devam edin.",
};
