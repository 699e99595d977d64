import type { GuideTranslation } from "../types";

export const ja: GuideTranslation = {
  hero: ["最初の一音から", "完成した曲まで。", "Windows 64 ビット · インストーラー ↓"],
  lesson: {
    language: "レッスンの章の言語",
    title: "HTML レッスン：楽譜で学ぶ",
    startup: "適切なオプションで開く",
    captions: {
      focus: "楽譜 · 2 段ずつ",
      recorder: "バロックリコーダー · C · ピアノ",
      tab: "タブ譜 · ギター",
      drums: "打楽器",
      console: "起動コンソール",
      status: "再生の状態",
    },
  },
  texts: {},
};
