/*
 * Chinese wording, keyed by English phrase, for the local-file and full-screen prompts alone.
 */
import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "本地文件",
  Cancel: "取消",
  Continue: "继续",
  "Exit full screen before accessing a local file.": "访问本地文件之前，请先退出全屏。",
  "Full screen closed. Continue to choose the local file.": "已退出全屏。请继续并选择本地文件。",
};
