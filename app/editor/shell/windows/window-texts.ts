/** What view windows, their buttons and full screen say. */
import { defineMessages } from "../../platform";

defineMessages({
  fr: {
    "Open in a separate window": "Ouvrir dans une fenêtre séparée",
    "Dock view": "Réintégrer la vue",
    "Focus detached view": "Aller à la vue détachée",
    "Return this view to the main window": "Ramener cette vue dans la fenêtre principale",
    "Keep the main window open.": "Gardez la fenêtre principale ouverte.",
    "View open in a separate window. Keep the main window open.":
      "Vue ouverte dans une fenêtre séparée. Gardez la fenêtre principale ouverte.",
    "Full screen": "Plein écran",
    "Exit full screen": "Quitter le plein écran",
    "Toggle full screen": "Activer ou quitter le plein écran",
    "Full screen is unavailable in this browser.": "Ce navigateur ne propose pas le plein écran.",
    "Full screen was refused by the browser.": "Le navigateur a refusé le plein écran.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Le navigateur a bloqué cette fenêtre. Autorisez les fenêtres surgissantes pour Velmora.",
    "Could not open the view; it remains in the main window.":
      "Impossible d’ouvrir la vue ; elle reste dans la fenêtre principale.",
  },
  it: {
    "Open in a separate window": "Apri in una finestra separata",
    "Dock view": "Riaggancia la vista",
    "Focus detached view": "Vai alla vista staccata",
    "Return this view to the main window": "Riporta questa vista nella finestra principale",
    "Keep the main window open.": "Tieni aperta la finestra principale.",
    "View open in a separate window. Keep the main window open.":
      "Vista aperta in una finestra separata. Tieni aperta la finestra principale.",
    "Full screen": "Schermo intero",
    "Exit full screen": "Esci da schermo intero",
    "Toggle full screen": "Attiva o disattiva schermo intero",
    "Full screen is unavailable in this browser.": "Questo browser non offre lo schermo intero.",
    "Full screen was refused by the browser.": "Il browser ha rifiutato lo schermo intero.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Il browser ha bloccato questa finestra. Consenti i popup per Velmora.",
    "Could not open the view; it remains in the main window.":
      "Impossibile aprire la vista; resta nella finestra principale.",
  },
  de: {
    "Open in a separate window": "In eigenem Fenster öffnen",
    "Dock view": "Ansicht andocken",
    "Focus detached view": "Zur abgelösten Ansicht",
    "Return this view to the main window": "Diese Ansicht ins Hauptfenster zurückholen",
    "Keep the main window open.": "Das Hauptfenster offen lassen.",
    "View open in a separate window. Keep the main window open.":
      "Die Ansicht steht in einem eigenen Fenster. Das Hauptfenster offen lassen.",
    "Full screen": "Vollbild",
    "Exit full screen": "Vollbild beenden",
    "Toggle full screen": "Vollbild ein- oder ausschalten",
    "Full screen is unavailable in this browser.": "Dieser Browser bietet kein Vollbild.",
    "Full screen was refused by the browser.": "Der Browser hat das Vollbild abgelehnt.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Der Browser hat dieses Fenster blockiert. Erlaube Velmora, Fenster zu öffnen.",
    "Could not open the view; it remains in the main window.":
      "Die Ansicht ließ sich nicht öffnen; sie bleibt im Hauptfenster.",
  },
  es: {
    "Open in a separate window": "Abrir en una ventana aparte",
    "Dock view": "Acoplar vista",
    "Focus detached view": "Ir a la vista separada",
    "Return this view to the main window": "Devolver esta vista a la ventana principal",
    "Keep the main window open.": "Mantén abierta la ventana principal.",
    "View open in a separate window. Keep the main window open.":
      "Vista abierta en una ventana aparte. Mantén abierta la ventana principal.",
    "Full screen": "Pantalla completa",
    "Exit full screen": "Salir de pantalla completa",
    "Toggle full screen": "Activar o salir de pantalla completa",
    "Full screen is unavailable in this browser.": "Este navegador no ofrece pantalla completa.",
    "Full screen was refused by the browser.": "El navegador rechazó la pantalla completa.",
    "The browser blocked this window. Allow popups for Velmora.":
      "El navegador bloqueó esta ventana. Permite las ventanas emergentes para Velmora.",
    "Could not open the view; it remains in the main window.":
      "No se pudo abrir la vista; sigue en la ventana principal.",
  },
  pt: {
    "Open in a separate window": "Abrir numa janela separada",
    "Dock view": "Acoplar vista",
    "Focus detached view": "Ir para a vista separada",
    "Return this view to the main window": "Devolver esta vista à janela principal",
    "Keep the main window open.": "Mantenha a janela principal aberta.",
    "View open in a separate window. Keep the main window open.":
      "Vista aberta numa janela separada. Mantenha a janela principal aberta.",
    "Full screen": "Ecrã inteiro",
    "Exit full screen": "Sair do ecrã inteiro",
    "Toggle full screen": "Ativar ou sair do ecrã inteiro",
    "Full screen is unavailable in this browser.": "Este navegador não oferece ecrã inteiro.",
    "Full screen was refused by the browser.": "O navegador recusou o ecrã inteiro.",
    "The browser blocked this window. Allow popups for Velmora.":
      "O navegador bloqueou esta janela. Permita janelas pop-up para o Velmora.",
    "Could not open the view; it remains in the main window.":
      "Não foi possível abrir a vista; ela fica na janela principal.",
  },
  nl: {
    "Open in a separate window": "In een apart venster openen",
    "Dock view": "Weergave terugzetten",
    "Focus detached view": "Naar de losse weergave",
    "Return this view to the main window": "Deze weergave terugzetten in het hoofdvenster",
    "Keep the main window open.": "Houd het hoofdvenster open.",
    "View open in a separate window. Keep the main window open.":
      "Weergave geopend in een apart venster. Houd het hoofdvenster open.",
    "Full screen": "Volledig scherm",
    "Exit full screen": "Volledig scherm sluiten",
    "Toggle full screen": "Volledig scherm aan of uit",
    "Full screen is unavailable in this browser.": "Deze browser biedt geen volledig scherm.",
    "Full screen was refused by the browser.": "De browser heeft volledig scherm geweigerd.",
    "The browser blocked this window. Allow popups for Velmora.":
      "De browser heeft dit venster geblokkeerd. Sta pop-ups toe voor Velmora.",
    "Could not open the view; it remains in the main window.":
      "De weergave kon niet worden geopend; ze blijft in het hoofdvenster.",
  },
  da: {
    "Open in a separate window": "Åbn i et separat vindue",
    "Dock view": "Fastgør visning",
    "Focus detached view": "Gå til den løse visning",
    "Return this view to the main window": "Flyt visningen tilbage til hovedvinduet",
    "Keep the main window open.": "Hold hovedvinduet åbent.",
    "View open in a separate window. Keep the main window open.":
      "Visningen er åben i et separat vindue. Hold hovedvinduet åbent.",
    "Full screen": "Fuld skærm",
    "Exit full screen": "Afslut fuld skærm",
    "Toggle full screen": "Slå fuld skærm til eller fra",
    "Full screen is unavailable in this browser.": "Fuld skærm findes ikke i denne browser.",
    "Full screen was refused by the browser.": "Browseren afviste fuld skærm.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Browseren blokerede vinduet. Tillad pop op-vinduer for Velmora.",
    "Could not open the view; it remains in the main window.":
      "Visningen kunne ikke åbnes; den bliver i hovedvinduet.",
  },
  fi: {
    "Open in a separate window": "Avaa omaan ikkunaan",
    "Dock view": "Kiinnitä näkymä",
    "Focus detached view": "Siirry irrotettuun näkymään",
    "Return this view to the main window": "Palauta näkymä pääikkunaan",
    "Keep the main window open.": "Pidä pääikkuna auki.",
    "View open in a separate window. Keep the main window open.":
      "Näkymä on auki omassa ikkunassaan. Pidä pääikkuna auki.",
    "Full screen": "Koko näyttö",
    "Exit full screen": "Poistu koko näytöstä",
    "Toggle full screen": "Koko näyttö päälle tai pois",
    "Full screen is unavailable in this browser.": "Tämä selain ei tue koko näytön tilaa.",
    "Full screen was refused by the browser.": "Selain ei sallinut koko näytön tilaa.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Selain esti ikkunan. Salli ponnahdusikkunat Velmoralle.",
    "Could not open the view; it remains in the main window.":
      "Näkymää ei voitu avata; se pysyy pääikkunassa.",
  },
  sv: {
    "Open in a separate window": "Öppna i ett eget fönster",
    "Dock view": "Docka vyn",
    "Focus detached view": "Gå till den fristående vyn",
    "Return this view to the main window": "Flytta tillbaka vyn till huvudfönstret",
    "Keep the main window open.": "Håll huvudfönstret öppet.",
    "View open in a separate window. Keep the main window open.":
      "Vyn är öppen i ett eget fönster. Håll huvudfönstret öppet.",
    "Full screen": "Helskärm",
    "Exit full screen": "Avsluta helskärm",
    "Toggle full screen": "Slå på eller av helskärm",
    "Full screen is unavailable in this browser.": "Helskärm finns inte i den här webbläsaren.",
    "Full screen was refused by the browser.": "Webbläsaren nekade helskärm.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Webbläsaren blockerade fönstret. Tillåt popup-fönster för Velmora.",
    "Could not open the view; it remains in the main window.":
      "Vyn kunde inte öppnas; den stannar i huvudfönstret.",
  },
  no: {
    "Open in a separate window": "Åpne i eget vindu",
    "Dock view": "Fest visningen",
    "Focus detached view": "Gå til den løse visningen",
    "Return this view to the main window": "Flytt visningen tilbake til hovedvinduet",
    "Keep the main window open.": "Hold hovedvinduet åpent.",
    "View open in a separate window. Keep the main window open.":
      "Visningen er åpen i et eget vindu. Hold hovedvinduet åpent.",
    "Full screen": "Fullskjerm",
    "Exit full screen": "Avslutt fullskjerm",
    "Toggle full screen": "Slå fullskjerm av eller på",
    "Full screen is unavailable in this browser.": "Fullskjerm finnes ikke i denne nettleseren.",
    "Full screen was refused by the browser.": "Nettleseren avviste fullskjerm.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Nettleseren blokkerte vinduet. Tillat popup-vinduer for Velmora.",
    "Could not open the view; it remains in the main window.":
      "Visningen kunne ikke åpnes; den blir i hovedvinduet.",
  },
  is: {
    "Open in a separate window": "Opna í sérglugga",
    "Dock view": "Festa sýn",
    "Focus detached view": "Fara í lausu sýnina",
    "Return this view to the main window": "Færa þessa sýn aftur í aðalgluggann",
    "Keep the main window open.": "Hafðu aðalgluggann opinn.",
    "View open in a separate window. Keep the main window open.":
      "Sýnin er opin í sérglugga. Hafðu aðalgluggann opinn.",
    "Full screen": "Allur skjárinn",
    "Exit full screen": "Hætta í öllum skjánum",
    "Toggle full screen": "Kveikja eða slökkva á öllum skjánum",
    "Full screen is unavailable in this browser.": "Þessi vafri getur ekki notað allan skjáinn.",
    "Full screen was refused by the browser.": "Vafrinn hafnaði því að nota allan skjáinn.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Vafrinn lokaði á gluggann. Leyfðu sprettiglugga fyrir Velmora.",
    "Could not open the view; it remains in the main window.":
      "Ekki tókst að opna sýnina; hún er áfram í aðalglugganum.",
  },
  el: {
    "Open in a separate window": "Άνοιγμα σε ξεχωριστό παράθυρο",
    "Dock view": "Επαναφορά προβολής",
    "Focus detached view": "Μετάβαση στην αποσπασμένη προβολή",
    "Return this view to the main window": "Επιστροφή της προβολής στο κύριο παράθυρο",
    "Keep the main window open.": "Κρατήστε ανοιχτό το κύριο παράθυρο.",
    "View open in a separate window. Keep the main window open.":
      "Η προβολή είναι ανοιχτή σε ξεχωριστό παράθυρο. Κρατήστε ανοιχτό το κύριο παράθυρο.",
    "Full screen": "Πλήρης οθόνη",
    "Exit full screen": "Έξοδος από πλήρη οθόνη",
    "Toggle full screen": "Εναλλαγή πλήρους οθόνης",
    "Full screen is unavailable in this browser.":
      "Η πλήρης οθόνη δεν είναι διαθέσιμη σε αυτό το πρόγραμμα περιήγησης.",
    "Full screen was refused by the browser.": "Το πρόγραμμα περιήγησης αρνήθηκε την πλήρη οθόνη.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Το πρόγραμμα περιήγησης απέκλεισε το παράθυρο. Επιτρέψτε τα αναδυόμενα παράθυρα για το Velmora.",
    "Could not open the view; it remains in the main window.":
      "Η προβολή δεν άνοιξε· παραμένει στο κύριο παράθυρο.",
  },
  tr: {
    "Open in a separate window": "Ayrı pencerede aç",
    "Dock view": "Görünümü yerine al",
    "Focus detached view": "Ayrılmış görünüme git",
    "Return this view to the main window": "Bu görünümü ana pencereye geri al",
    "Keep the main window open.": "Ana pencereyi açık tutun.",
    "View open in a separate window. Keep the main window open.":
      "Görünüm ayrı bir pencerede açık. Ana pencereyi açık tutun.",
    "Full screen": "Tam ekran",
    "Exit full screen": "Tam ekrandan çık",
    "Toggle full screen": "Tam ekranı aç veya kapat",
    "Full screen is unavailable in this browser.": "Bu tarayıcıda tam ekran kullanılamıyor.",
    "Full screen was refused by the browser.": "Tarayıcı tam ekranı reddetti.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Tarayıcı bu pencereyi engelledi. Velmora için açılır pencerelere izin verin.",
    "Could not open the view; it remains in the main window.": "Görünüm açılamadı; ana pencerede kalıyor.",
  },
  ru: {
    "Open in a separate window": "Открыть в отдельном окне",
    "Dock view": "Вернуть вид",
    "Focus detached view": "Перейти к отдельному виду",
    "Return this view to the main window": "Вернуть этот вид в главное окно",
    "Keep the main window open.": "Не закрывайте главное окно.",
    "View open in a separate window. Keep the main window open.":
      "Вид открыт в отдельном окне. Не закрывайте главное окно.",
    "Full screen": "Во весь экран",
    "Exit full screen": "Выйти из полноэкранного режима",
    "Toggle full screen": "Включить или выключить полноэкранный режим",
    "Full screen is unavailable in this browser.": "Полноэкранный режим недоступен в этом браузере.",
    "Full screen was refused by the browser.": "Браузер отклонил полноэкранный режим.",
    "The browser blocked this window. Allow popups for Velmora.":
      "Браузер заблокировал окно. Разрешите всплывающие окна для Velmora.",
    "Could not open the view; it remains in the main window.":
      "Не удалось открыть вид; он остаётся в главном окне.",
  },
  zh: {
    "Open in a separate window": "在单独窗口中打开",
    "Dock view": "收回视图",
    "Focus detached view": "转到分离的视图",
    "Return this view to the main window": "将此视图放回主窗口",
    "Keep the main window open.": "请保持主窗口打开。",
    "View open in a separate window. Keep the main window open.":
      "视图已在单独窗口中打开。请保持主窗口打开。",
    "Full screen": "全屏",
    "Exit full screen": "退出全屏",
    "Toggle full screen": "切换全屏",
    "Full screen is unavailable in this browser.": "此浏览器不支持全屏。",
    "Full screen was refused by the browser.": "浏览器拒绝了全屏。",
    "The browser blocked this window. Allow popups for Velmora.":
      "浏览器阻止了此窗口。请允许 Velmora 弹出窗口。",
    "Could not open the view; it remains in the main window.": "无法打开视图；它仍在主窗口中。",
  },
  ja: {
    "Open in a separate window": "別ウィンドウで開く",
    "Dock view": "ビューを戻す",
    "Focus detached view": "切り離したビューへ移動",
    "Return this view to the main window": "このビューをメインウィンドウに戻す",
    "Keep the main window open.": "メインウィンドウは開いたままにしてください。",
    "View open in a separate window. Keep the main window open.":
      "ビューは別ウィンドウで開いています。メインウィンドウは開いたままにしてください。",
    "Full screen": "全画面表示",
    "Exit full screen": "全画面表示を終了",
    "Toggle full screen": "全画面表示を切り替え",
    "Full screen is unavailable in this browser.": "このブラウザーでは全画面表示を利用できません。",
    "Full screen was refused by the browser.": "ブラウザーが全画面表示を拒否しました。",
    "The browser blocked this window. Allow popups for Velmora.":
      "ブラウザーがウィンドウをブロックしました。Velmoraのポップアップを許可してください。",
    "Could not open the view; it remains in the main window.":
      "ビューを開けませんでした。メインウィンドウに残っています。",
  },
  ko: {
    "Open in a separate window": "별도 창에서 열기",
    "Dock view": "보기 되돌리기",
    "Focus detached view": "분리된 보기로 이동",
    "Return this view to the main window": "이 보기를 기본 창으로 되돌리기",
    "Keep the main window open.": "기본 창을 열어 두세요.",
    "View open in a separate window. Keep the main window open.":
      "보기가 별도 창에서 열려 있습니다. 기본 창을 열어 두세요.",
    "Full screen": "전체 화면",
    "Exit full screen": "전체 화면 종료",
    "Toggle full screen": "전체 화면 전환",
    "Full screen is unavailable in this browser.": "이 브라우저에서는 전체 화면을 사용할 수 없습니다.",
    "Full screen was refused by the browser.": "브라우저가 전체 화면을 거부했습니다.",
    "The browser blocked this window. Allow popups for Velmora.":
      "브라우저가 창을 차단했습니다. Velmora의 팝업을 허용하세요.",
    "Could not open the view; it remains in the main window.": "보기를 열 수 없어 기본 창에 남아 있습니다.",
  },
  ar: {
    "Open in a separate window": "فتح في نافذة منفصلة",
    "Dock view": "إرجاع العرض",
    "Focus detached view": "الانتقال إلى العرض المنفصل",
    "Return this view to the main window": "إرجاع هذا العرض إلى النافذة الرئيسية",
    "Keep the main window open.": "أبقِ النافذة الرئيسية مفتوحة.",
    "View open in a separate window. Keep the main window open.":
      "العرض مفتوح في نافذة منفصلة. أبقِ النافذة الرئيسية مفتوحة.",
    "Full screen": "ملء الشاشة",
    "Exit full screen": "إنهاء ملء الشاشة",
    "Toggle full screen": "تشغيل ملء الشاشة أو إيقافه",
    "Full screen is unavailable in this browser.": "ملء الشاشة غير متاح في هذا المتصفح.",
    "Full screen was refused by the browser.": "رفض المتصفح ملء الشاشة.",
    "The browser blocked this window. Allow popups for Velmora.":
      "حظر المتصفح هذه النافذة. اسمح بالنوافذ المنبثقة لـ Velmora.",
    "Could not open the view; it remains in the main window.": "تعذّر فتح العرض؛ وهو باقٍ في النافذة الرئيسية.",
  },
  he: {
    "Open in a separate window": "פתיחה בחלון נפרד",
    "Dock view": "החזרת התצוגה",
    "Focus detached view": "מעבר לתצוגה המנותקת",
    "Return this view to the main window": "החזרת התצוגה הזו לחלון הראשי",
    "Keep the main window open.": "השאירו את החלון הראשי פתוח.",
    "View open in a separate window. Keep the main window open.":
      "התצוגה פתוחה בחלון נפרד. השאירו את החלון הראשי פתוח.",
    "Full screen": "מסך מלא",
    "Exit full screen": "יציאה ממסך מלא",
    "Toggle full screen": "הפעלה או יציאה ממסך מלא",
    "Full screen is unavailable in this browser.": "מסך מלא אינו זמין בדפדפן הזה.",
    "Full screen was refused by the browser.": "הדפדפן סירב למסך מלא.",
    "The browser blocked this window. Allow popups for Velmora.":
      "הדפדפן חסם את החלון. אפשרו חלונות קופצים עבור Velmora.",
    "Could not open the view; it remains in the main window.":
      "לא ניתן לפתוח את התצוגה; היא נשארת בחלון הראשי.",
  },
});
