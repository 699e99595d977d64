import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "ローカルファイル",
  Cancel: "キャンセル",
  Continue: "続行",
  "Exit full screen before accessing a local file.":
    "ローカルファイルを開く前に全画面表示を終了してください。",
  "Full screen closed. Continue to choose the local file.":
    "全画面表示を終了しました。続行してローカルファイルを選んでください。",
};
