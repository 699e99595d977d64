/*
 * Contains the Hebrew labels, messages and option help for the startup console. The strings mix
 * right-to-left Hebrew with left-to-right tokens such as URL, MIDI and #help=1, and are stored in
 * reading order; the display arranges the two directions. An editor may therefore show parts of a
 * line in an unexpected place, so judge a change by the order of characters, not by their position
 * on screen. As in the other languages, the keys are those of en.ts.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Labels are verbal nouns (ביטול, סגירה) and instructions use the impersonal יש with an
 * infinitive, which avoids choosing a gender for the reader. The priority notice is stored from
 * strongest to weakest, fragment first. In right-to-left display the > sign is mirrored, so it may
 * look like < on screen while still pointing along the reading direction; swapping the stored
 * character to correct its look would reverse the stated ranking.
 */
export const texts: StartupTexts = {
  "Startup console": "מסוף הפעלה",
  "Local file": "קובץ מקומי",
  Cancel: "ביטול",
  Continue: "המשך",
  Close: "סגירה",
  Command: "פקודה",
  Run: "הרצה",
  Help: "עזרה",
  Themes: "ערכות נושא",
  Languages: "שפות",
  Status: "מצב",
  "Cancel startup": "ביטול ההפעלה",
  "Startup options": "אפשרויות הפעלה",
  "Choose file": "בחירת קובץ",
  Start: "התחלה",
  "Unknown option": "אפשרות לא מוכרת",
  "Startup error": "שגיאת הפעלה",
  "Document loaded.": "המסמך נטען.",
  "Playback started.": "הנגינה התחילה.",
  "Startup cancelled.": "ההפעלה בוטלה.",
  "Document changed; startup cancelled.": "המסמך השתנה; ההפעלה בוטלה.",
  "Show startup arguments and examples": "הצגת פרמטרי ההפעלה ודוגמאות",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "תפריט הלוגו או #help=1 מציג את כל פרמטרי ההפעלה.",
  "This is an application console, not a Windows PowerShell process.":
    "זהו מסוף של היישום, לא תהליך Windows PowerShell.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "נתיבים מקומיים אינם נקראים בחשאי. יש להשתמש במפעיל המצורף או לבחור את הקובץ.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "נגינה אוטומטית ומסך מלא עשויים לדרוש לחיצה. הדף אינו שולט במסך המלא של הדפדפן (F11).",
  "Choose the requested local file, or use the supplied launcher.":
    "יש לבחור את הקובץ המקומי המבוקש או להשתמש במפעיל המצורף.",
  "The browser requires a click to enable audio or full screen.":
    "הדפדפן דורש לחיצה כדי להפעיל שמע או מסך מלא.",
  "Exit full screen before accessing a local file.": "יש לצאת ממסך מלא לפני גישה לקובץ מקומי.",
  "Full screen closed. Continue to choose the local file.":
    "המסך המלא נסגר. יש להמשיך כדי לבחור את הקובץ המקומי.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "האפשרויות חלות על ההפעלה הזו; הן אינן מחליפות העדפות שמורות.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "קדימות: מקטע URL > שאילתת URL > אפשרויות המפעיל > העדפות שמורות.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "הפקודה url --options מציגה כתובת הפעלה לשימוש חוזר. שום קוד מעטפת אינו מורץ.",
  "Full screen was refused by the browser.": "הדפדפן סירב למסך מלא.",
  "MusicXML conversion has documented limitations.": "להמרת MusicXML יש מגבלות מתועדות.",
};

/**
 * Verbs are in the present tense with the option as their subject (מציג, טוען, פותח). A Hebrew
 * prefix before a Latin word or a number is joined with the maqaf ־, as in ב־BPM and מ־1, which is
 * a different character from the ASCII hyphen found in names such as abc-text and fr-FR. Keep the
 * two apart: the hyphen belongs to text that is typed, and in the key it is also the reason
 * "abc-text" has to be quoted.
 */
export const descriptions: StartupDescriptions = {
  help: "מציג את המסוף הזה ואת כל האפשרויות; אינו טוען או מנגן קובץ.",
  console: "מציג את מסוף ההפעלה לאחר החלת שאר האפשרויות.",
  lang: "שפת הממשק (גם קודים אזוריים כמו fr-FR מתקבלים).",
  layout: "סביבת עבודה קלאסית עם שתי חלוניות או Studio עם ארבע.",
  view: "תצוגת המוזיקה הפעילה; ב־Studio, התצוגה שבמוקד.",
  theme: "מזהה ערכת הנושא של הממשק. הפקודה themes מציגה את כולם.",
  zoom: "גודל הממשק באחוזים. ללא בחירה שמורה: 90; האיפוס נשאר 100.",
  file: "כתובת URL או נתיב של קובץ ABC, MIDI, MusicXML או פרויקט; נתיב מקומי דורש בחירה מפורשת או את המפעיל.",
  type: "תבנית המסמך הנטען; auto מזהה לפי סיומת או חתימה.",
  "abc-text": "טקסט ABC בכתובת, בקידוד URL. לא יחד עם file, abc, template ו־library.",
  abc: "פרמטר שיתוף ABC קיים בדחיסת LZ (לא טקסט ABC רגיל).",
  template: "טוען תבנית מצורפת במקום לשחזר את המסמך האחרון.",
  library: "פותח פרויקט מהספרייה לפי מספרו, באותה כתובת בדפדפן.",
  restore: "משחזר את ההפעלה האחרונה רק כשלא צוין מסמך (ברירת מחדל: true).",
  source: "מקור נתוני הנגינה, לא בנק הצלילים; midi דורש מסמך עם MIDI לעבודה.",
  autoplay: "מבקש נגינה לאחר הטעינה; מבקש לחיצה אם הדפדפן חוסם שמע.",
  start: "מיקום התחלתי בשניות המקור; הנגינה מתחילה ממנו.",
  tempo: "קצב הנגינה ב־BPM; אינו משכתב שדות Q:.",
  volume: "עוצמת השמע הכללית באחוזים; חלה על מנוע GM המשותף.",
  tune: "מספר המנגינה באוסף ABC, החל מ־1.",
  follow: "מפעיל או מכבה מעקב נעול בכל תצוגות המוזיקה.",
  voice: "מזהה V: המדויק של קול ה־ABC שאחריו עוקבים התווים והמקור.",
  keyboard: "מצב קלט ב־tracker במקלדת המחשב; אינו מבקש גישה לציוד MIDI.",
  step: "רזולוציית השורות של tracker: 4=רבע, 16=חלק שישה־עשר, 12=רשת שלישונים.",
  stepplay: "האזנה ל־tracker שורה אחר שורה; לא נגינה רציפה.",
  metronome: "מפעיל או מכבה את מטרונום הנגינה.",
  fullscreen: "מבקש מסך מלא ליישום, לאחר לחיצה אם נדרשת הרשאה.",
};
