import type { GuideTranslation } from "../types";

export const ar: GuideTranslation = {
  hero: ["من النغمة الأولى", "إلى المقطوعة المكتملة.", "Windows ‏64 بت · برنامج التثبيت ↓"],
  lesson: {
    language: "لغة فصل الدروس",
    title: "درس HTML: التعلّم من النوتة",
    startup: "الفتح بالخيارات المناسبة",
    captions: {
      focus: "النوتة · سطران في كل مرة",
      recorder: "ريكوردر باروكي · دو · بيانو",
      tab: "تابلاتورا · غيتار",
      drums: "الإيقاع",
      console: "وحدة تحكم البدء",
      status: "حالة التشغيل",
    },
  },
  texts: {},
};
