import type { GuideTranslation } from "../types";

export const ko: GuideTranslation = {
  hero: ["첫 음에서", "완성된 곡까지.", "Windows 64비트 · 설치 프로그램 ↓"],
  lesson: {
    language: "레슨 장의 언어",
    title: "HTML 레슨: 악보로 배우기",
    startup: "알맞은 옵션으로 열기",
    captions: {
      focus: "악보 · 한 번에 두 줄",
      recorder: "바로크 리코더 · C · 피아노",
      tab: "타브 악보 · 기타",
      drums: "타악기",
      console: "시작 콘솔",
      status: "재생 상태",
    },
  },
  texts: {},
};
