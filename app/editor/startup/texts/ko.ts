import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "로컬 파일",
  Cancel: "취소",
  Continue: "계속",
  "Exit full screen before accessing a local file.": "로컬 파일에 접근하기 전에 전체 화면을 끝내세요.",
  "Full screen closed. Continue to choose the local file.":
    "전체 화면을 닫았습니다. 계속하여 로컬 파일을 선택하세요.",
};
