/** The switch of the economy mode and its help. */
import { defineMessages } from "../../platform/localization/messages";

/** English; keys of the dictionaries. */
export const EFFICIENCY_MESSAGES = {
  title: "Economy mode",
  hint: "Disable decorative flicker, sweeping reflections and breathing LEDs. Sound quality and playback follow stay unchanged.",
  detail:
    "Tracker rows are reused. Geometry is read before drawing changes. Log batches wait while playback starts. This display preference is saved separately from the music.",
} as const;

const { title, hint, detail } = EFFICIENCY_MESSAGES;

defineMessages<(typeof EFFICIENCY_MESSAGES)[keyof typeof EFFICIENCY_MESSAGES]>({
  fr: {
    [title]: "Mode économie",
    [hint]:
      "Désactive les scintillements, les reflets mobiles et les voyants qui respirent. La qualité du son et le suivi de la lecture ne changent pas.",
    [detail]:
      "Les lignes du tracker sont réutilisées. Les mesures de la page sont lues avant tout changement du dessin. Le journal attend pendant le démarrage de la lecture. Cette préférence d’affichage est enregistrée à part de la musique.",
  },
  it: {
    [title]: "Modalità risparmio",
    [hint]:
      "Disattiva sfarfallii decorativi, riflessi in movimento e spie pulsanti. La qualità del suono e l’inseguimento della riproduzione restano invariati.",
    [detail]:
      "Le righe del tracker vengono riutilizzate. Le misure della pagina sono lette prima di cambiare il disegno. Il registro attende l’avvio della riproduzione. Questa preferenza di visualizzazione è salvata separatamente dalla musica.",
  },
  de: {
    [title]: "Sparmodus",
    [hint]:
      "Schaltet schmückendes Flackern, wandernde Spiegelungen und atmende Lämpchen ab. Klang und Mitlaufen bei der Wiedergabe bleiben gleich.",
    [detail]:
      "Zeilen des Trackers werden wiederverwendet. Maße werden gelesen, bevor sich die Zeichnung ändert. Das Protokoll wartet, während die Wiedergabe beginnt. Diese Einstellung der Anzeige wird getrennt von der Musik gespeichert.",
  },
  es: {
    [title]: "Modo de ahorro",
    [hint]:
      "Desactiva parpadeos decorativos, reflejos en movimiento y luces que laten. La calidad del sonido y el seguimiento de la reproducción no cambian.",
    [detail]:
      "Las filas del tracker se reutilizan. Las medidas de la página se leen antes de cambiar el dibujo. El registro espera mientras empieza la reproducción. Esta preferencia de pantalla se guarda aparte de la música.",
  },
  pt: {
    [title]: "Modo de economia",
    [hint]:
      "Desativa cintilações decorativas, reflexos em movimento e luzes pulsantes. A qualidade do som e o acompanhamento da reprodução não mudam.",
    [detail]:
      "As linhas do tracker são reutilizadas. As medidas da página são lidas antes de mudar o desenho. O registro espera enquanto a reprodução começa. Esta preferência de exibição é salva à parte da música.",
  },
  nl: {
    [title]: "Spaarstand",
    [hint]:
      "Schakelt sierflikkering, bewegende weerspiegelingen en ademende lampjes uit. De geluidskwaliteit en het meelopen met de weergave blijven gelijk.",
    [detail]:
      "Rijen van de tracker worden hergebruikt. Maten worden gelezen voordat de tekening verandert. Het logboek wacht terwijl de weergave begint. Deze weergavevoorkeur wordt los van de muziek bewaard.",
  },
  da: {
    [title]: "Sparetilstand",
    [hint]:
      "Slår dekorativ flimmer, vandrende spejlinger og åndende lamper fra. Lydkvaliteten og følgningen af afspilningen er uændret.",
    [detail]:
      "Trackerens rækker genbruges. Mål læses, før tegningen ændres. Loggen venter, mens afspilningen begynder. Denne visningsindstilling gemmes adskilt fra musikken.",
  },
  fi: {
    [title]: "Säästötila",
    [hint]:
      "Poistaa käytöstä koristeellisen välkkeen, liikkuvat heijastukset ja sykkivät merkkivalot. Äänenlaatu ja toiston seuranta pysyvät ennallaan.",
    [detail]:
      "Trackerin rivejä käytetään uudelleen. Mitat luetaan ennen kuin piirros muuttuu. Loki odottaa toiston alkaessa. Tämä näyttöasetus tallennetaan erillään musiikista.",
  },
  sv: {
    [title]: "Sparläge",
    [hint]:
      "Stänger av dekorativt flimmer, svepande reflexer och andande lampor. Ljudkvaliteten och följningen av uppspelningen är oförändrade.",
    [detail]:
      "Trackerns rader återanvänds. Mått läses innan teckningen ändras. Loggen väntar medan uppspelningen börjar. Den här visningsinställningen sparas skilt från musiken.",
  },
  nb: {
    [title]: "Sparemodus",
    [hint]:
      "Slår av dekorativ flimring, glidende speilinger og pustende lamper. Lydkvaliteten og følgingen av avspillingen er uendret.",
    [detail]:
      "Radene i trackeren brukes om igjen. Mål leses før tegningen endres. Loggen venter mens avspillingen begynner. Denne visningsinnstillingen lagres atskilt fra musikken.",
  },
  is: {
    [title]: "Sparnaðarhamur",
    [hint]:
      "Slekkur á skrautflökti, speglunum sem líða hjá og ljósum sem anda. Hljómgæði og eftirfylgni við spilun haldast óbreytt.",
    [detail]:
      "Raðir í tracker eru endurnýttar. Mál eru lesin áður en teikningin breytist. Atburðaskráin bíður meðan spilun hefst. Þessi birtingarstilling er vistuð aðskilin frá tónlistinni.",
  },
  el: {
    [title]: "Λειτουργία οικονομίας",
    [hint]:
      "Απενεργοποιεί το διακοσμητικό τρεμόπαιγμα, τις κινούμενες αντανακλάσεις και τις λυχνίες που πάλλονται. Η ποιότητα του ήχου και η παρακολούθηση της αναπαραγωγής δεν αλλάζουν.",
    [detail]:
      "Οι σειρές του tracker επαναχρησιμοποιούνται. Οι διαστάσεις διαβάζονται πριν αλλάξει το σχέδιο. Το ημερολόγιο περιμένει όσο ξεκινά η αναπαραγωγή. Αυτή η προτίμηση εμφάνισης αποθηκεύεται χωριστά από τη μουσική.",
  },
  tr: {
    [title]: "Tasarruf modu",
    [hint]:
      "Süsleyici titreşimleri, kayan yansımaları ve nefes alan ışıkları kapatır. Ses kalitesi ve çalmayı izleme değişmez.",
    [detail]:
      "Tracker satırları yeniden kullanılır. Ölçüler, çizim değişmeden önce okunur. Çalma başlarken günlük bekler. Bu görünüm tercihi müzikten ayrı kaydedilir.",
  },
  ru: {
    [title]: "Экономный режим",
    [hint]:
      "Отключает декоративное мерцание, скользящие отблески и пульсирующие лампочки. Качество звука и слежение за воспроизведением не меняются.",
    [detail]:
      "Строки Tracker используются повторно. Размеры читаются до изменения рисунка. Журнал ждёт, пока начинается воспроизведение. Эта настройка вида хранится отдельно от музыки.",
  },
  zh: {
    [title]: "节能模式",
    [hint]: "关闭装饰性的闪烁、流动反光和呼吸灯。音质和播放跟随保持不变。",
    [detail]:
      "Tracker 的行会重复使用。先读取尺寸，再更改画面。播放开始时日志会等待。此显示偏好与音乐分开保存。",
  },
  ja: {
    [title]: "省エネモード",
    [hint]: "装飾のちらつき、流れる反射、明滅するランプを止めます。音質と再生の追従は変わりません。",
    [detail]:
      "Tracker の行は再利用されます。寸法は描画を変える前に読み取られます。再生の開始中、ログは待ちます。この表示設定は音楽とは別に保存されます。",
  },
  ko: {
    [title]: "절약 모드",
    [hint]: "장식용 깜박임, 흐르는 반사광, 숨 쉬는 표시등을 끕니다. 음질과 재생 따라가기는 그대로입니다.",
    [detail]:
      "Tracker의 행은 다시 사용됩니다. 크기는 그림을 바꾸기 전에 읽습니다. 재생이 시작되는 동안 로그는 기다립니다. 이 표시 설정은 음악과 따로 저장됩니다.",
  },
  ar: {
    [title]: "وضع الاقتصاد",
    [hint]:
      "يوقف الوميض الزخرفي والانعكاسات المتحركة والأضواء النابضة. تبقى جودة الصوت ومتابعة التشغيل كما هي.",
    [detail]:
      "يعاد استخدام صفوف Tracker. تُقرأ القياسات قبل تغيير الرسم. ينتظر السجل أثناء بدء التشغيل. يُحفظ هذا التفضيل للعرض منفصلًا عن الموسيقى.",
  },
  he: {
    [title]: "מצב חיסכון",
    [hint]: "מכבה הבהוב קישוטי, השתקפויות נעות ונורות נושמות. איכות הצליל והמעקב אחר הנגינה אינם משתנים.",
    [detail]:
      "שורות ה‑Tracker נמצאות בשימוש חוזר. המידות נקראות לפני שהציור משתנה. היומן ממתין בזמן שהנגינה מתחילה. העדפת התצוגה הזאת נשמרת בנפרד מן המוזיקה.",
  },
});
