/*
 * Holds the Hebrew wording of the guides as one constant object, pairing a few named slots for the
 * hero and the lesson chapter with a table keyed by English sentences. Nothing is computed: the
 * English string picks the entry and the Hebrew string is what comes back. The values read right
 * to left but are stored in logical order, so an editor may display a line mixing Hebrew, Latin
 * names and digits in a different order from the one in which its characters are saved. The object
 * itself sets no text direction, which leaves that to whatever displays the strings.
 */
import type { CompleteTranslation } from "../types";

/**
 * Edit mixed-direction strings with care: the first hero badge text holds an invisible
 * right-to-left mark before “64”, which influences where the number appears beside “Windows”, and
 * retyping the string can drop it. Quoted labels use the Hebrew sign ״, not the ASCII quote, which
 * would end the string unless escaped. Grammar ties rows together: “Deletes it.” is “מוחקת אותו.”,
 * with a feminine verb for the click (לחיצה) in the neighbouring label and a masculine pronoun for
 * the note (תו). Reusing such a key beside another noun would break the agreement. The
 * chapter-language label is stored twice, in `lesson.language` and under “Lesson chapter
 * language”, so change both.
 */
export const he: CompleteTranslation = {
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
  texts: {
    Language: "שפה",
    "Current palette:": "ערכת הצבעים הנוכחית:",
    controls: "פקדים",
    matching: "תואמים",
    "Try a shorter term.": "כדאי לנסות מילה קצרה יותר.",
    "Velmora user guide": "המדריך למשתמש של Velmora",
    Velmora: "Velmora",
    "Open the editor": "פתיחת העורך",
    Appearance: "מראה",
    Workspace: "סביבת העבודה",
    "Writing ABC": "כתיבה ב־ABC",
    Annotations: "הערות",
    "Importing files and recordings": "ייבוא קבצים והקלטות",
    Exporting: "ייצוא",
    "Tracker modules": "מודולים של Tracker",
    "Library and recovery": "ספרייה ושחזור",
    "Find a control": "איתור פקד",
    "Remote control": "שליטה מרחוק",
    "Desktop edition": "מהדורת שולחן העבודה",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora הופך טקסט ABC לפרטיטורה, מנגן אותה ומאפשר לערוך אותה היכן שנוח לך לעבוד. הכול פועל במחשב שלך.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "העורך: טקסט ABC משמאל, הפרטיטורה מימין ופקדי הניגון למעלה",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "אפשר לבחור אחת משבע־עשרה ערכות צבעים. הלחצנים שלמטה מציגים אותן בדף הזה; בעורך הן נמצאות מאחורי הלוגו, תחת ״סגנון הממשק״.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "אותו תפריט קובע את גודל הממשק. תפריט השפות שלמעלה מציע עשרים שפות ומחליף בבת אחת את שפת העורך כולו.",
    "The editor in a dark palette": "העורך בערכת צבעים כהה",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "בפריסה הקלאסית שתי חלוניות: טקסט ABC, ולצידו הפרטיטורה, מגילת הפסנתר או Tracker. פריסת הסטודיו מציגה את ארבעתם יחד. הפריסה נבחרת בתפריט שמאחורי הלוגו.",
    "The studio layout: text, score, piano roll and tracker together":
      "פריסת הסטודיו: טקסט, פרטיטורה, מגילת פסנתר ו־Tracker יחד",
    "Drag the boundary between two panes to change their sizes.":
      "גרירת הגבול שבין שתי חלוניות משנה את גודלן.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "לחצן החלון של חלונית פותח אותה בחלון משלה, גם במסך שני אם יש.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "בתפריט שמאחורי הלוגו יש גם מסך מלא, חלונות קומפקטיים ופריסת ברירת המחדל.",
    "When the editor is slow": "כשהעורך איטי",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "מצב חיסכון מצמצם את העבודה בזמן הניגון. כדי לגלות מה גוזל זמן, אפשר להקליט פרופיל ביצועים: לעבוד מעט כרגיל, לעצור את ההקלטה ולקרוא את העצות.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "אפשר להקליד או להדביק ABC בחלונית הטקסט. הפרטיטורה מתעדכנת תוך כדי כתיבה, ולחיצה על תו מוצאת את מקומו בטקסט.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "״תבניות״ פותח יצירה חדשה: סולם, שיר, ריל, דואו או טריו.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "״לוח תווים״ כותב עבורך תווים, סימני היתק, משכים וקווי תיבה.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "״מילים״ שומר את הבתים שורה אחר שורה מתחת למנגינה.",
    "“Transpose” moves the whole tune by semitones.": "״טרנספוזיציה״ מזיזה את היצירה כולה בחצאי טון.",
    "“Harmonize” proposes chord symbols above the melody.": "״הרמון״ מציע סימני אקורדים מעל המנגינה.",
    "“Validate” checks the text without rewriting it.": "״בדיקה״ בודקת את הטקסט בלי לשכתב אותו.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "קובץ אחד יכול להכיל יצירות רבות. הרשימה שמעל הטקסט בוחרת את היצירה שרואים ושומעים.",
    "In the score": "בפרטיטורה",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "בוחרים תו ומגביהים או מנמיכים אותו בלחצני הדיאז והבמול, או במקש Alt עם החצים. ״אפשרויות״ קובע את גודל הפרטיטורה, את הסווינג ואת טבלת האקורדים.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "קובעים את ״תיווי״ לטבלטורה ובוחרים גיטרה או בס. העורך מציע מיתר וסריג לכל תו, גם בכוונון אישי.",
    "Tablature of the followed voice": "טבלטורה של הקול שבמעקב",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "״הערות״ פותח לוח של אצבועים, דינמיקה, ארטיקולציה, נשימות, קישוטים, סימני מפעם, חצים וטקסט חופשי. בוחרים סימן ולוחצים במקום שלו.",
    "The palette of annotations beside the score": "לוח ההערות לצד הפרטיטורה",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "הערה צמודה לתו שלה וזזה איתו. אפשר לגרור אותה למקום אחר. לחיצה ימנית עליה מאפשרת לשנות את הטקסט, לשכפל אותה או למחוק אותה.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "״הערות אוטומטיות״ מציע אותיות לחלקים, פסוקים, דינמיקה, שיא, נשימות ואצבועים. ״ניקוי האוטומטיות״ מסיר אותן ומשאיר את שלך.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "כל פס הוא תו: מקומו הוא הזמן וגובהו הוא גובה הצליל. מה שמשתנה כאן נכתב בחזרה לטקסט ABC.",
    "The piano roll": "מגילת הפסנתר",
    "Click a note": "לחיצה על תו",
    "Selects it; with Shift, adds it to the selection.": "בוחרת אותו; עם Shift מוסיפה אותו לבחירה.",
    "Drag a note": "גרירת תו",
    "Moves it in time and pitch.": "מזיזה אותו בזמן ובגובה הצליל.",
    "Drag its right edge": "גרירת הקצה הימני שלו",
    "Changes its length.": "משנה את משכו.",
    "Double-click an empty place": "לחיצה כפולה על מקום ריק",
    "Adds a note.": "מוסיפה תו.",
    "Right-click a note": "לחיצה ימנית על תו",
    "Deletes it.": "מוחקת אותו.",
    "Shift and drag": "גרירה עם Shift",
    "Selects everything in a rectangle.": "בוחרת את כל מה שבתוך המלבן.",
    "Ctrl and wheel": "Ctrl וגלגלת",
    "Zooms.": "מגדילים ומקטינים.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "כל עמודה היא קול, וכל שורה היא צעד בזמן. אפשר לבחור צעד מרבע ועד חלק שלושים ושניים.",
    "The tracker": "Tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "כדי להזין מוזיקה ממקלדת המחשב, קובעים את ״קלט מהמקלדת״ ל״כתיבת תווים״. הפריסה היא QWERTY, AZERTY או QWERTZ; לצידה האוקטבה, העוצמה וההתקדמות.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "את התווים שנבחרו אפשר לגזור, להעתיק, להדביק בקול אחר ולהזיז בחצאי טון או באוקטבות. לחיצה על ערך העוצמה, או סיבוב הגלגלת מעליו, מחזקים או מחלישים את התו.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "המקש הגדול מנגן מההתחלה, וזה שלידו מהסמן. הצג מראה את הזמן, את התיבה ואת המפעם, ושני לחצניו משנים את המפעם.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "״קולות״ פותח את המיקסר: עוצמה, השתקה וסולו לכל קול.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "קובץ MIDI מיובא אפשר לשמוע כפי שהיה, או כפי שהוא כתוב בטקסט ABC: בוחרים MIDI או ABC כמקור.",
    "The metronome clicks along, or alone when nothing plays.":
      "המטרונום מתקתק יחד עם הניגון, או לבדו כששום דבר אינו מתנגן.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "המנעול שליד הקול של החלונית משאיר את המוזיקה גלויה בזמן הניגון.",
    "The mixer": "המיקסר",
    "Repeat a passage": "חזרה על קטע",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "קובעים את A במקום שבו הקטע מתחיל ואת B במקום שבו הוא נגמר; B עצמה אינה מתנגנת. Alt ולחיצה קובעים את A בכל תצוגה, Alt, Shift ולחיצה קובעים את B. אפשר לייצא את הלולאה לבדה.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "תפריט ״ייבוא״ פותח קובצי ABC, MIDI ו־MusicXML. חלון מציג את הקולות שנמצאו לפני שמשהו מוחלף. הקובץ המקורי נשאר עם הפרויקט ואפשר לייצא אותו ללא שינוי.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "״ייבוא שמע״ הופך הקלטה לטיוטה: העורך מאזין, מחפש מנגינה וכותב אותה ב־ABC. כדאי לבדוק את הטיוטה, ואז להחיל אותה או לוותר עליה. כלי אחד וברור נותן את התוצאה הטובה ביותר.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "אחרי ייבוא אפשר להסיר קולות שאין בהם מוזיקה. העורך בודק תחילה ששום דבר לא יאבד.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "בבנק הצלילים המובנה 128 כלי General MIDI ותופים. הוא אינו זקוק לחיבור.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "״הגדרות צליל״, מאחורי הלוגו, קובע את העוצמה, את הדהוד החדר ואת הכורוס. שם גם טוענים בנק SoundFont 2 משלך, שמנגן עד לסגירת העורך.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "כל ייצוא מציג את התקדמותו ואת מה שלא היה אפשר להעביר. קוראים את הדוח ושומרים את הקובץ כשהספירה לאחור נגמרת.",
    "Everything: text, annotations, sound settings and the imported file.":
      "הכול: טקסט, הערות, הגדרות צליל והקובץ המיובא.",
    "The text as it stands, for any other ABC program.": "הטקסט כמות שהוא, לכל תוכנת ABC אחרת.",
    "Pages to print.": "דפים להדפסה.",
    "A drawing that stays sharp at every size.": "ציור שנשאר חד בכל גודל.",
    "The notes, for a sequencer or another notation program.": "התווים, לסיקוונסר או לתוכנת תיווי אחרת.",
    "What you hear, with the sound bank and its effects.": "מה ששומעים, עם בנק הצלילים והאפקטים שלו.",
    "One file in which a student can practise the piece.": "קובץ אחד שבו תלמיד יכול להתאמן על היצירה.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "קובצי MOD ו־XM מכילים את התווים יחד עם הדגימות שמנגנות אותם. ב־MOD ארבעה ערוצים, וב־XM עד שלושים ושניים.",
    "The choices for an XM module": "האפשרויות למודול XM",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "המצב האוטומטי שומר על תבניות שאפשר לערוך היכן שאפשר, והופך את השאר לצליל. כשבמודול פחות ערוצים מתווי המוזיקה, דגימות מעורבבות, ארפג׳ים מהירים וערוצים פנויים שומרים על יותר ממנה. הדוח מפרט מה אובד; יש לאשר זאת לפני שהקובץ נכתב.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "״שמירה״ שומרת את הפרויקט בספרייה של הדפדפן או של היישום הזה. שם אפשר לחפש פרויקטים לפי שם, לפתוח אותם, לשנות את שמם, לשכפל ולמחוק.",
    "The library": "הספרייה",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "ביטול פעולה וביצוע מחדש נעים עד חמישה צעדים אחורה וקדימה, בכל תצוגה שבה נעשה השינוי. אם העורך נסגר במפתיע, הוא מציע בהפעלה הבאה את המצב האחרון.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "הספרייה שייכת למחשב אחד. כדאי לייצא פרויקט מדי פעם ולשמור את הקובץ במקום בטוח.",
    "Save the project": "שמירת הפרויקט",
    "Close a dialog": "סגירת חלון דו־שיח",
    "Cut, copy and paste notes in the tracker": "גזירה, העתקה והדבקה של תווים ב־Tracker",
    "Transpose the tracker’s selection by a semitone": "טרנספוזיציה של הבחירה ב־Tracker בחצי טון",
    "Transpose it by an octave": "טרנספוזיציה שלה באוקטבה",
    "Select all notes of the tracker": "בחירת כל התווים ב־Tracker",
    "Duplicate the selected notes": "שכפול התווים שנבחרו",
    "Type a part of its name, as it stands in the editor.": "יש להקליד חלק מהשם, כפי שהוא מופיע בעורך.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "תוכנות שמבינות Model Context Protocol יכולות לקרוא את המוזיקה הפתוחה, לשנות אותה בצעדים שאפשר לבטל, לנגן אותה ולייבא ולייצא קבצים. הן מגיעות רק למחשב הזה, ורק אחרי שחיברת אותן.",
    "Read the MCP guide": "לקריאת מדריך MCP",
    "Look it up in the technical reference": "לחיפוש במדריך העזר הטכני",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "סימני המוזיקה מופצים ברישיון SIL Open Font License 1.1. הרישיון של בנק הצלילים נמצא בעזרה של העורך, עם הרישיונות של ספריות התוכנה שהעורך נושא.",
    "Close ×": "סגירה ×",
    Chapters: "פרקים",
    "Enlarged application screenshot": "צילום מסך מוגדל של היישום",
    "Try velocity, annotation, loop, export…": "למשל: עוצמה, הערה, לולאה, ייצוא…",
    "Velmora desktop guide": "המדריך למהדורת שולחן העבודה של Velmora",
    "Back to the user guide": "חזרה למדריך למשתמש",
    "Desktop guide": "המדריך למהדורת שולחן העבודה",
    "What the Windows edition adds to the editor.": "מה שמהדורת Windows מוסיפה לעורך.",
    "Velmora instrument guide": "המדריך לכלי הנגינה של Velmora",
    Piano: "פסנתר",
    "Guitar and bass": "גיטרה ובס",
    "Recorder and whistles": "חלילית וחלילים",
    Tuner: "כוונון במיקרופון",
    "MIDI instruments": "כלי נגינה MIDI",
    "Transposition and tunings": "טרנספוזיציה וכוונונים",
    "Instrument guide": "המדריך לכלי הנגינה",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "שיעור מראה היכן נמצא כל תו בכלי שלך, ומקשיב בזמן האימון.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "רצועת הקלידים מאירה את תווי הקולות שנבחרו. בתרגיל היא מראה את הקלידים הבאים לנגינה.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "התרשים מציע מיתר וסריג לכל תו. לגיטרות שישה עד תשעה מיתרים או שנים־עשר, לבסים ארבעה עד שבעה.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "חורים מלאים הם סגורים. על תו שהכלי אינו יכול לנגן מדווחים, ולעולם אין מנחשים אותו.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "יש לפרוט על מיתר אחד ולתת לו להדהד. הכוונון מראה בכמה הוא סוטה, ואם יש להגביה או להנמיך אותו. נדרש מיקרופון, והוא משתחרר עם הסגירה.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "מחברים את הכלי, לוחצים בשיעור על ״חבר MIDI״ ובוחרים את היציאה שלו. אקורד נכון מקדם אותך; תו שגוי משאיר אותך במקום.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "טרנספוזיציה בתצוגה מזיזה רק את התרשימים, לכלי טרנספוזיציה או לקאפו. כוונון אישי הוא רשימת גובהי MIDI של המיתרים הפתוחים מהנמוך לגבוה.",
    "Velmora MCP guide": "מדריך MCP של Velmora",
    "Lesson chapter language": "שפת הפרק על השיעורים",
    "Connect a program": "חיבור תוכנה",
    "The first five calls": "חמש הקריאות הראשונות",
    "Read and edit": "קריאה ועריכה",
    "Questions and confirmations": "שאלות ואישורים",
    Files: "קבצים",
    "HTML Lesson": "שיעור HTML",
    YuE2: "YuE2",
    "Technical reference": "מדריך העזר הטכני",
    "Let a program read, change, play and export the music that is open in your editor.":
      "מאפשרים לתוכנה לקרוא, לשנות, לנגן ולייצא את המוזיקה הפתוחה בעורך שלך.",
    "In your client, add a server that runs this command over standard input and output.":
      "בתוכנת הלקוח שלך מוסיפים שרת שמריץ את הפקודה הזאת דרך הקלט והפלט הרגילים.",
    "The desktop edition writes this entry for you.": "מהדורת שולחן העבודה כותבת עבורך את הרשומה הזאת.",
    "Opens the editor in the browser.": "פותחת את העורך בדפדפן.",
    "Names the open editors and lessons, with the revision of each document.":
      "מונה את העורכים והשיעורים הפתוחים, עם הגרסה של כל מסמך.",
    "Tells which operations there are and what they take.": "מספרת אילו פעולות קיימות ומה הן מקבלות.",
    "Reads the text, the notes, the mix, the score and more.":
      "קוראת את הטקסט, את התווים, את המיקס, את הפרטיטורה ועוד.",
    "Changes the music.": "משנה את המוזיקה.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "הקריאה הזאת מגביהה באוקטבה את התווים שנבחרו. אם מישהו שינה בינתיים את המסמך, היא נדחית: יש לקרוא שוב ולחזור עליה עם הגרסה החדשה.",
    "Starts an export.": "מתחילה ייצוא.",
    "Tells how far it is, and collects the file.": "מספרת עד היכן הגיע, ואוספת את הקובץ.",
    "Hands files over in both directions.": "מעבירה קבצים בשני הכיוונים.",
    "Opens a file that was handed over.": "פותחת קובץ שהועבר.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "כדאי לפתוח רק שיעורים שסומכים עליהם: קובץ HTML פתוח פועל בכתובת של העורך ויכול לקרוא את הספרייה.",
    "Velmora technical reference": "מדריך העזר הטכני של Velmora",
    "Lesson parameters": "פרמטרים של שיעור",
    Operations: "פעולות",
    "File formats": "תבניות קבצים",
    "Names and values, for links, launchers and programs.": "שמות וערכים, לקישורים, למפעילים ולתוכנות.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "הן באות אחרי כתובת העורך, מחוברות ב־״&״, או במסוף ההפעלה שלו.",
    Option: "אפשרות",
    Values: "ערכים",
    "What it does": "מה היא עושה",
    "Play ABC ornaments.": "ניגון קישוטי ABC.",
    "They stand behind the address of an exported lesson.": "הם באים אחרי הכתובת של שיעור מיוצא.",
    Parameter: "פרמטר",
    "At first": "ברירת מחדל",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "תוכנות קוראות להן בעורך הפתוח. היכולות שהוא מדווח עליהן מתארות את הפרמטרים שלהן.",
    "What the editor reads and writes.": "מה שהעורך קורא וכותב.",
    Format: "תבנית",
    Audio: "שמע",
  },
};
