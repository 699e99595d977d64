import type { GuideTranslation } from "../types";

export const zh: GuideTranslation = {
  hero: ["从第一个音符", "到完整的作品。", "Windows 64 位 · 安装程序 ↓"],
  lesson: {
    language: "课程章节的语言",
    title: "HTML 课程：跟着乐谱学习",
    startup: "用合适的选项打开",
    captions: {
      focus: "乐谱 · 每次两行",
      recorder: "巴洛克竖笛 · C · 钢琴",
      tab: "指法谱 · 吉他",
      drums: "打击乐",
      console: "启动控制台",
      status: "播放状态",
    },
  },
  texts: {},
};
