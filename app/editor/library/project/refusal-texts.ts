/** Why a project can't be opened, in all languages. */
import { defineMessages } from "../../platform";

defineMessages({
  fr: {
    "Project must be an object": "Ce fichier n’est pas un projet.",
    "Newer project format; not opened to avoid data loss":
      "Ce projet vient d’une version plus récente. Il n’a pas été ouvert, pour ne rien en perdre.",
    "Invalid or oversized encoded file":
      "Un fichier contenu dans le projet est endommagé ou trop volumineux.",
    "Invalid original asset": "Le fichier importé que contient le projet est endommagé.",
    "Invalid mixer": "Les volumes des voix enregistrés dans le projet sont incorrects.",
    "Invalid active tune": "Le projet indique un morceau qui ne peut pas exister.",
  },
  it: {
    "Project must be an object": "Questo file non è un progetto.",
    "Newer project format; not opened to avoid data loss":
      "Questo progetto viene da una versione più recente. Non è stato aperto, per non perderne nulla.",
    "Invalid or oversized encoded file": "Un file contenuto nel progetto è danneggiato o troppo grande.",
    "Invalid original asset": "Il file importato contenuto nel progetto è danneggiato.",
    "Invalid mixer": "I volumi delle voci salvati nel progetto non sono validi.",
    "Invalid active tune": "Il progetto indica un brano che non può esistere.",
  },
  de: {
    "Project must be an object": "Diese Datei ist kein Projekt.",
    "Newer project format; not opened to avoid data loss":
      "Dieses Projekt stammt aus einer neueren Version. Es wurde nicht geöffnet, damit nichts davon verloren geht.",
    "Invalid or oversized encoded file": "Eine Datei im Projekt ist beschädigt oder zu groß.",
    "Invalid original asset": "Die importierte Datei im Projekt ist beschädigt.",
    "Invalid mixer": "Die im Projekt gespeicherten Lautstärken der Stimmen sind ungültig.",
    "Invalid active tune": "Das Projekt nennt ein Stück, das es nicht geben kann.",
  },
  es: {
    "Project must be an object": "Este archivo no es un proyecto.",
    "Newer project format; not opened to avoid data loss":
      "Este proyecto procede de una versión más reciente. No se ha abierto para no perder nada de él.",
    "Invalid or oversized encoded file": "Un archivo del proyecto está dañado o es demasiado grande.",
    "Invalid original asset": "El archivo importado que contiene el proyecto está dañado.",
    "Invalid mixer": "Los volúmenes de las voces guardados en el proyecto no son válidos.",
    "Invalid active tune": "El proyecto indica una pieza que no puede existir.",
  },
  pt: {
    "Project must be an object": "Este ficheiro não é um projeto.",
    "Newer project format; not opened to avoid data loss":
      "Este projeto vem de uma versão mais recente. Não foi aberto, para que nada se perca.",
    "Invalid or oversized encoded file": "Um ficheiro do projeto está danificado ou é demasiado grande.",
    "Invalid original asset": "O ficheiro importado que o projeto contém está danificado.",
    "Invalid mixer": "Os volumes das vozes guardados no projeto não são válidos.",
    "Invalid active tune": "O projeto indica uma peça que não pode existir.",
  },
  nl: {
    "Project must be an object": "Dit bestand is geen project.",
    "Newer project format; not opened to avoid data loss":
      "Dit project komt uit een nieuwere versie. Het is niet geopend, zodat er niets van verloren gaat.",
    "Invalid or oversized encoded file": "Een bestand in het project is beschadigd of te groot.",
    "Invalid original asset": "Het geïmporteerde bestand in het project is beschadigd.",
    "Invalid mixer": "De volumes van de stemmen in het project zijn ongeldig.",
    "Invalid active tune": "Het project noemt een stuk dat niet kan bestaan.",
  },
  da: {
    "Project must be an object": "Denne fil er ikke et projekt.",
    "Newer project format; not opened to avoid data loss":
      "Projektet kommer fra en nyere version. Det blev ikke åbnet, så intet af det går tabt.",
    "Invalid or oversized encoded file": "En fil i projektet er beskadiget eller for stor.",
    "Invalid original asset": "Den importerede fil i projektet er beskadiget.",
    "Invalid mixer": "Stemmernes lydstyrker i projektet er ugyldige.",
    "Invalid active tune": "Projektet nævner et stykke, der ikke kan findes.",
  },
  fi: {
    "Project must be an object": "Tämä tiedosto ei ole projekti.",
    "Newer project format; not opened to avoid data loss":
      "Projekti on peräisin uudemmasta versiosta. Sitä ei avattu, jotta siitä ei katoa mitään.",
    "Invalid or oversized encoded file": "Projektiin sisältyvä tiedosto on vioittunut tai liian suuri.",
    "Invalid original asset": "Projektiin sisältyvä tuotu tiedosto on vioittunut.",
    "Invalid mixer": "Projektiin tallennetut äänten voimakkuudet ovat virheelliset.",
    "Invalid active tune": "Projekti viittaa kappaleeseen, jota ei voi olla.",
  },
  sv: {
    "Project must be an object": "Den här filen är inget projekt.",
    "Newer project format; not opened to avoid data loss":
      "Projektet kommer från en nyare version. Det öppnades inte, så att inget av det går förlorat.",
    "Invalid or oversized encoded file": "En fil i projektet är skadad eller för stor.",
    "Invalid original asset": "Den importerade filen i projektet är skadad.",
    "Invalid mixer": "Stämmornas volymer i projektet är ogiltiga.",
    "Invalid active tune": "Projektet anger ett stycke som inte kan finnas.",
  },
  nb: {
    "Project must be an object": "Denne filen er ikke et prosjekt.",
    "Newer project format; not opened to avoid data loss":
      "Prosjektet kommer fra en nyere versjon. Det ble ikke åpnet, slik at ingenting av det går tapt.",
    "Invalid or oversized encoded file": "En fil i prosjektet er skadet eller for stor.",
    "Invalid original asset": "Den importerte filen i prosjektet er skadet.",
    "Invalid mixer": "Stemmenes lydstyrker i prosjektet er ugyldige.",
    "Invalid active tune": "Prosjektet viser til et stykke som ikke kan finnes.",
  },
  is: {
    "Project must be an object": "Þessi skrá er ekki verkefni.",
    "Newer project format; not opened to avoid data loss":
      "Verkefnið kemur úr nýrri útgáfu. Það var ekki opnað svo að ekkert úr því glatist.",
    "Invalid or oversized encoded file": "Skrá í verkefninu er skemmd eða of stór.",
    "Invalid original asset": "Innflutta skráin í verkefninu er skemmd.",
    "Invalid mixer": "Hljóðstyrkur raddanna í verkefninu er ógildur.",
    "Invalid active tune": "Verkefnið vísar í lag sem getur ekki verið til.",
  },
  el: {
    "Project must be an object": "Αυτό το αρχείο δεν είναι έργο.",
    "Newer project format; not opened to avoid data loss":
      "Το έργο προέρχεται από νεότερη έκδοση. Δεν άνοιξε, ώστε να μη χαθεί τίποτα από αυτό.",
    "Invalid or oversized encoded file": "Ένα αρχείο μέσα στο έργο είναι κατεστραμμένο ή πολύ μεγάλο.",
    "Invalid original asset": "Το αρχείο που εισήχθη στο έργο είναι κατεστραμμένο.",
    "Invalid mixer": "Οι εντάσεις των φωνών στο έργο δεν είναι έγκυρες.",
    "Invalid active tune": "Το έργο αναφέρει ένα κομμάτι που δεν μπορεί να υπάρχει.",
  },
  tr: {
    "Project must be an object": "Bu dosya bir proje değil.",
    "Newer project format; not opened to avoid data loss":
      "Bu proje daha yeni bir sürümden geliyor. İçinden hiçbir şey kaybolmasın diye açılmadı.",
    "Invalid or oversized encoded file": "Projedeki bir dosya bozuk veya çok büyük.",
    "Invalid original asset": "Projedeki içe aktarılan dosya bozuk.",
    "Invalid mixer": "Projede kayıtlı ses düzeyleri geçersiz.",
    "Invalid active tune": "Proje, var olamayacak bir parçayı gösteriyor.",
  },
  ru: {
    "Project must be an object": "Этот файл не является проектом.",
    "Newer project format; not opened to avoid data loss":
      "Проект создан в более новой версии. Он не открыт, чтобы ничего в нём не потерять.",
    "Invalid or oversized encoded file": "Файл внутри проекта повреждён или слишком велик.",
    "Invalid original asset": "Импортированный файл внутри проекта повреждён.",
    "Invalid mixer": "Сохранённая в проекте громкость голосов неверна.",
    "Invalid active tune": "Проект указывает на пьесу, которой не может быть.",
  },
  zh: {
    "Project must be an object": "此文件不是项目。",
    "Newer project format; not opened to avoid data loss":
      "此项目来自较新的版本。为避免丢失内容，未将其打开。",
    "Invalid or oversized encoded file": "项目中的某个文件已损坏或过大。",
    "Invalid original asset": "项目中导入的原文件已损坏。",
    "Invalid mixer": "项目中保存的声部音量无效。",
    "Invalid active tune": "项目指向不可能存在的乐曲。",
  },
  ja: {
    "Project must be an object": "このファイルはプロジェクトではありません。",
    "Newer project format; not opened to avoid data loss":
      "このプロジェクトは新しいバージョンで作られています。内容が失われないよう、開きませんでした。",
    "Invalid or oversized encoded file": "プロジェクト内のファイルが壊れているか、大きすぎます。",
    "Invalid original asset": "プロジェクト内の読み込んだファイルが壊れています。",
    "Invalid mixer": "プロジェクトに保存された声部の音量が無効です。",
    "Invalid active tune": "プロジェクトが、ありえない曲を指しています。",
  },
  ko: {
    "Project must be an object": "이 파일은 프로젝트가 아닙니다.",
    "Newer project format; not opened to avoid data loss":
      "이 프로젝트는 더 새로운 버전에서 만들었습니다. 내용을 잃지 않도록 열지 않았습니다.",
    "Invalid or oversized encoded file": "프로젝트에 든 파일이 손상되었거나 너무 큽니다.",
    "Invalid original asset": "프로젝트에 든 가져온 파일이 손상되었습니다.",
    "Invalid mixer": "프로젝트에 저장된 성부 음량이 올바르지 않습니다.",
    "Invalid active tune": "프로젝트가 있을 수 없는 곡을 가리킵니다.",
  },
  ar: {
    "Project must be an object": "هذا الملف ليس مشروعًا.",
    "Newer project format; not opened to avoid data loss":
      "هذا المشروع من إصدار أحدث. لم يُفتح كي لا يضيع منه شيء.",
    "Invalid or oversized encoded file": "في المشروع ملف تالف أو كبير جدًا.",
    "Invalid original asset": "الملف المستورد داخل المشروع تالف.",
    "Invalid mixer": "مستويات الأصوات المحفوظة في المشروع غير صالحة.",
    "Invalid active tune": "يشير المشروع إلى لحن لا يمكن أن يوجد.",
  },
  he: {
    "Project must be an object": "הקובץ הזה אינו פרויקט.",
    "Newer project format; not opened to avoid data loss":
      "הפרויקט נוצר בגרסה חדשה יותר. הוא לא נפתח, כדי ששום דבר ממנו לא יאבד.",
    "Invalid or oversized encoded file": "קובץ בתוך הפרויקט פגום או גדול מדי.",
    "Invalid original asset": "הקובץ שיובא לפרויקט פגום.",
    "Invalid mixer": "עוצמות הקולות השמורות בפרויקט אינן תקינות.",
    "Invalid active tune": "הפרויקט מצביע על לחן שאינו יכול להתקיים.",
  },
});
