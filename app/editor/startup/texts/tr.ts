/*
 * Provides the startup console in Turkish through two exported constants. One maps English
 * interface phrases to Turkish, the other maps option names to a sentence on what the option does
 * and where it stops. Nothing is computed and no state is kept, so a change here alters wording
 * alone. `const` fixes the bindings but not the contents: the tables are shared by whoever imports
 * them, and a value assigned at run time would be seen by all of them.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Turkish renders both "arguments" and "options" as "seçenek", so the two English terms meet in
 * one word here. Entries that look alike stay separate because they serve different phrases:
 * "Cancel" is the bare "İptal", "Cancel startup" is a full command, and "Startup cancelled."
 * reports the result. Product and command names remain in their original spelling, since a
 * translated `url --options` couldn't be typed as shown. Dotted İ and dotless ı are different
 * letters, so automatic case conversion without the Turkish locale would spoil these labels.
 */
export const texts: StartupTexts = {
  "Startup console": "Başlangıç konsolu",
  "Local file": "Yerel dosya",
  Cancel: "İptal",
  Continue: "Devam",
  Close: "Kapat",
  Command: "Komut",
  Run: "Çalıştır",
  Help: "Yardım",
  Themes: "Temalar",
  Languages: "Diller",
  Status: "Durum",
  "Cancel startup": "Başlatmayı iptal et",
  "Startup options": "Başlangıç seçenekleri",
  "Choose file": "Dosya seç",
  Start: "Başlat",
  "Unknown option": "Bilinmeyen seçenek",
  "Startup error": "Başlangıç hatası",
  "Document loaded.": "Belge yüklendi.",
  "Playback started.": "Çalma başladı.",
  "Startup cancelled.": "Başlatma iptal edildi.",
  "Document changed; startup cancelled.": "Belge değişti; başlatma iptal edildi.",
  "Show startup arguments and examples": "Başlangıç seçeneklerini ve örnekleri göster",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Logo menüsü veya #help=1 tüm başlangıç seçeneklerini listeler.",
  "This is an application console, not a Windows PowerShell process.":
    "Bu, uygulamanın konsoludur; bir Windows PowerShell işlemi değildir.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Yerel yollar sessizce okunmaz. Verilen başlatıcıyı kullanın ya da dosyayı kendiniz seçin.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Otomatik çalma ve tam ekran bir tıklama isteyebilir. Tarayıcının F11 tam ekranını sayfa yönetmez.",
  "Choose the requested local file, or use the supplied launcher.":
    "İstenen yerel dosyayı seçin ya da verilen başlatıcıyı kullanın.",
  "The browser requires a click to enable audio or full screen.":
    "Tarayıcı, ses veya tam ekran için bir tıklama istiyor.",
  "Exit full screen before accessing a local file.": "Yerel bir dosyaya erişmeden önce tam ekrandan çıkın.",
  "Full screen closed. Continue to choose the local file.":
    "Tam ekran kapandı. Yerel dosyayı seçmek için devam edin.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Seçenekler bu oturum için geçerlidir; kayıtlı tercihlerin yerine geçmez.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Öncelik: URL parçası > URL sorgusu > başlatıcı seçenekleri > kayıtlı tercihler.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Yeniden kullanılabilir başlangıç adresi için url --options kullanın. Kabuk kodu çalıştırılmaz.",
  "Full screen was refused by the browser.": "Tarayıcı tam ekranı reddetti.",
  "MusicXML conversion has documented limitations.": "MusicXML dönüştürmesinin belgelenmiş sınırları vardır.",
};

/**
 * Turkish endings are joined to names with a typographic apostrophe, as in Studio’da, which leaves
 * the name itself recognisable and needs no escaping in the quoted string. `tune` counts from 1,
 * so the first tune of a book is 1 and not 0. `voice` wants the exact identifier: a voice written
 * V:T1 is named T1, not by its place in the score. `keyboard` means the computer's keys, hence no
 * request for MIDI access, and `stepplay` sounds the tracker row by row, unlike the continuous
 * playback that `autoplay` asks for.
 */
export const descriptions: StartupDescriptions = {
  help: "Bu konsolu ve tüm seçenekleri gösterir; dosya yüklemez ve çalmaz.",
  console: "Diğer seçenekler uygulandıktan sonra başlangıç konsolunu gösterir.",
  lang: "Arayüz dili (fr-FR gibi bölge kodları da geçerlidir).",
  layout: "İki bölmeli klasik ya da dört bölmeli Studio çalışma alanı.",
  view: "Etkin müzik görünümü; Studio’da odaktaki müzik görünümü.",
  theme: "Arayüz temasının adı. themes komutu hepsini listeler.",
  zoom: "Yüzde olarak arayüz boyutu. Kayıtlı seçim yoksa 90; sıfırlama yine 100.",
  file: "ABC, MIDI, MusicXML veya proje URL’si/yolu; yerel yollar açık seçim ya da başlatıcı ister.",
  type: "Önceden yüklenen belgenin biçimi; auto uzantıyı veya imzayı tanır.",
  "abc-text": "Adres içinde URL kodlu ABC metni. file, abc, template ve library ile birlikte olmaz.",
  abc: "Var olan LZ sıkıştırmalı ABC paylaşım parametresi (düz ABC metni değil).",
  template: "Son belge yerine hazır bir şablon yükler.",
  library: "Kitaplıktaki bir projeyi numarasıyla, aynı tarayıcı adresinde açar.",
  restore: "Son oturumu yalnızca belge verilmediğinde geri yükler (varsayılan: true).",
  source: "Çalmanın veri kaynağı, ses bankası değil; midi, çalışma MIDI’si olan belge ister.",
  autoplay: "Yüklemeden sonra çalma ister; tarayıcı sesi engellerse tıklama ister.",
  start: "Kaynak saniyesiyle başlangıç konumu; çalma buradan başlar.",
  tempo: "BPM olarak çalma temposu; Q: alanlarını değiştirmez.",
  volume: "Yüzde olarak genel ses düzeyi; ortak GM ses motoru için geçerlidir.",
  tune: "ABC kitabındaki ezginin numarası, 1’den başlar.",
  follow: "Tüm müzik görünümlerinde kilitli izlemeyi açar veya kapatır.",
  voice: "Notanın ve kaynağın izlediği ABC sesinin tam V: adı.",
  keyboard: "Tracker’a bilgisayar klavyesiyle giriş kipi; MIDI donanımı izni istemez.",
  step: "Tracker satır çözünürlüğü: 4=dörtlük, 16=on altılık, 12=üçleme ızgarası.",
  stepplay: "Tracker’ı satır satır dinleme; sürekli çalma değil.",
  metronome: "Çalma metronomunu açar veya kapatır.",
  fullscreen: "Uygulama için tam ekran ister; izin gerekiyorsa bir tıklamadan sonra.",
};
