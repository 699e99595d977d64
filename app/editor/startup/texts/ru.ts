import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "Локальный файл",
  Cancel: "Отмена",
  Continue: "Продолжить",
  "Exit full screen before accessing a local file.":
    "Выйдите из полноэкранного режима, прежде чем открывать локальный файл.",
  "Full screen closed. Continue to choose the local file.":
    "Полноэкранный режим закрыт. Продолжите, чтобы выбрать локальный файл.",
};
