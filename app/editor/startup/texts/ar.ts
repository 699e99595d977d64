/*
 * Holds the Arabic wording of the startup console and of its option list, as two plain tables
 * without logic. The first is keyed by the English sentence, the second by the option's name;
 * ABCStartupText and describeOption look texts up by these same keys. Both tables are typed by the
 * shared index, and that import is for types only, so it is gone at run time.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Left of each colon stands the exact English text, full stop included; only the right side is to
 * be translated. Commands, option names and keys that a user types, such as `#help=1`, `url
 * --options` and F11, stay in Latin letters within the Arabic. The line on priority is stored in
 * reading order, highest first. Right-to-left display mirrors the `>` signs by itself, so neither
 * they nor the order may be turned round by hand.
 */
export const texts: StartupTexts = {
  "Startup console": "وحدة تحكم البدء",
  "Local file": "ملف محلي",
  Cancel: "إلغاء",
  Continue: "متابعة",
  Close: "إغلاق",
  Command: "أمر",
  Run: "تنفيذ",
  Help: "مساعدة",
  Themes: "السمات",
  Languages: "اللغات",
  Status: "الحالة",
  "Cancel startup": "إلغاء البدء",
  "Startup options": "خيارات البدء",
  "Choose file": "اختيار ملف",
  Start: "ابدأ",
  "Unknown option": "خيار غير معروف",
  "Startup error": "خطأ في البدء",
  "Document loaded.": "حُمّل المستند.",
  "Playback started.": "بدأ التشغيل.",
  "Startup cancelled.": "أُلغي البدء.",
  "Document changed; startup cancelled.": "تغيّر المستند؛ أُلغي البدء.",
  "Show startup arguments and examples": "عرض معاملات البدء مع أمثلة",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "تعرض قائمة الشعار أو #help=1 جميع معاملات البدء.",
  "This is an application console, not a Windows PowerShell process.":
    "هذه وحدة تحكم التطبيق، وليست عملية Windows PowerShell.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "لا تُقرأ المسارات المحلية خفية. استخدم المشغّل المرفق أو اختر الملف بنفسك.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "قد يتطلب التشغيل التلقائي وملء الشاشة نقرة. لا تتحكم الصفحة في ملء شاشة المتصفح عبر F11.",
  "Choose the requested local file, or use the supplied launcher.":
    "اختر الملف المحلي المطلوب أو استخدم المشغّل المرفق.",
  "The browser requires a click to enable audio or full screen.":
    "يتطلب المتصفح نقرة لتفعيل الصوت أو ملء الشاشة.",
  "Exit full screen before accessing a local file.": "اخرج من ملء الشاشة قبل الوصول إلى ملف محلي.",
  "Full screen closed. Continue to choose the local file.": "أُغلق ملء الشاشة. تابع لاختيار الملف المحلي.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "تسري الخيارات على هذه الجلسة؛ ولا تستبدل التفضيلات المحفوظة.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "الأولوية: جزء URL > استعلام URL > خيارات المشغّل > التفضيلات المحفوظة.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "استخدم url --options لعرض عنوان بدء يمكن إعادة استخدامه. لا يُنفَّذ أي كود للصدفة.",
  "Full screen was refused by the browser.": "رفض المتصفح ملء الشاشة.",
  "MusicXML conversion has documented limitations.": "لتحويل MusicXML قيود موثقة.",
};

/**
 * Option names and values that occur inside a description (`file`, `auto`, `midi`, `true`,
 * `themes`) are left untranslated, because the parser knows them only in that form. The Arabic
 * "and" between option names has a space on both sides, which keeps it from sticking to a Latin
 * word. Numbers belong to the meaning and must agree with the English table: 90 and 100 for
 * `zoom`, and 4, 16 and 12 for `step`.
 */
export const descriptions: StartupDescriptions = {
  help: "يعرض وحدة التحكم هذه وقائمة الخيارات كاملة؛ لا يحمّل ملفًا ولا يشغّله.",
  console: "يعرض وحدة تحكم البدء بعد تطبيق الخيارات الأخرى.",
  lang: "لغة الواجهة (تُقبل رموز المناطق مثل fr-FR).",
  layout: "مساحة عمل تقليدية بلوحتين أو Studio بأربع لوحات.",
  view: "العرض الموسيقي النشط؛ وفي Studio العرض الذي عليه التركيز.",
  theme: "معرّف سمة الواجهة. يعرض الأمر themes جميع المعرّفات.",
  zoom: "حجم الواجهة بالنسبة المئوية. دون اختيار محفوظ: 90؛ وإعادة الضبط تبقى 100.",
  file: "عنوان URL أو مسار ملف ABC أو MIDI أو MusicXML أو مشروع؛ تتطلب المسارات المحلية اختيارًا صريحًا أو المشغّل.",
  type: "صيغة المستند المحمّل مسبقًا؛ يتعرف auto على الامتداد أو التوقيع.",
  "abc-text": "نص ABC في العنوان بترميز URL. لا يجتمع مع file و abc و template و library.",
  abc: "معامل مشاركة ABC الموجود والمضغوط بصيغة LZ (ليس نص ABC عاديًا).",
  template: "يحمّل قالبًا مرفقًا بدل استعادة آخر مستند.",
  library: "يفتح مشروعًا من المكتبة برقمه، على عنوان المتصفح نفسه.",
  restore: "يستعيد آخر جلسة فقط إذا لم يُحدَّد مستند (الافتراضي: true).",
  source: "مصدر بيانات التشغيل، وليس بنك الأصوات؛ يتطلب midi مستندًا فيه MIDI للعمل.",
  autoplay: "يطلب التشغيل بعد التحميل؛ ويطلب نقرة إذا منع المتصفح الصوت.",
  start: "موضع البداية بثواني المصدر؛ يبدأ التشغيل منه.",
  tempo: "سرعة التشغيل بوحدة BPM؛ لا يعيد كتابة حقول Q:.",
  volume: "مستوى الصوت العام بالنسبة المئوية؛ يسري على محرك GM المشترك.",
  tune: "رقم اللحن في مجموعة ABC، بدءًا من 1.",
  follow: "يفعّل التتبع المقفل أو يعطله في كل العروض الموسيقية.",
  voice: "معرّف V: الدقيق لصوت ABC الذي تتبعه النوتة والمصدر.",
  keyboard: "وضع الإدخال في tracker بلوحة مفاتيح الحاسوب؛ لا يطلب الوصول إلى أجهزة MIDI.",
  step: "دقة صفوف tracker: 4=ربع، 16=جزء من ستة عشر، 12=شبكة ثلاثيات.",
  stepplay: "الاستماع إلى tracker صفًا صفًا؛ ليس تشغيلًا متواصلًا.",
  metronome: "يفعّل بندول التشغيل الإيقاعي أو يعطله.",
  fullscreen: "يطلب ملء الشاشة للتطبيق، بعد نقرة إذا لزم الإذن.",
};
