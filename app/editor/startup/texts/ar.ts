import type { StartupTexts } from "./index";

export const texts: StartupTexts = {
  "Local file": "ملف محلي",
  Cancel: "إلغاء",
  Continue: "متابعة",
  "Exit full screen before accessing a local file.": "اخرج من ملء الشاشة قبل الوصول إلى ملف محلي.",
  "Full screen closed. Continue to choose the local file.": "أُغلق ملء الشاشة. تابع لاختيار الملف المحلي.",
};
