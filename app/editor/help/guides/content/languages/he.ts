import type { GuideTranslation } from "../types";

export const he: GuideTranslation = {
  hero: ["מהתו הראשון", "עד היצירה המוגמרת.", "Windows ‏64 סיביות · תוכנית התקנה ↓"],
  lesson: {
    language: "שפת הפרק על השיעורים",
    title: "שיעור HTML: לומדים מהתווים",
    startup: "פתיחה עם האפשרויות הנכונות",
    captions: {
      focus: "תווים · שתי שורות בכל פעם",
      recorder: "חלילית בארוק · דו · פסנתר",
      tab: "טבלטורה · גיטרה",
      drums: "כלי הקשה",
      console: "מסוף ההפעלה",
      status: "מצב ההשמעה",
    },
  },
  texts: {},
};
