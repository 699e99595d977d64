/**
 * Contains the Turkish text for the performance panel, covering its controls, states, result
 * columns, explanations and advice. "Eşzamanlı" is the term for synchronous work in `scope` and
 * `longTip`; `lateTip` says "aynı andaki" for drawing that happens at the same time, and the two
 * should stay apart because they describe different things. Suffixes are written into the
 * sentences, as in "Worker’ına" and "Tracker’ın", so a term cannot be swapped without adjusting
 * its ending. Case conversion also needs the Turkish locale: the plain `toUpperCase()` turns the
 * "i" of "İşlev"-style words into "I" instead of "İ", which is a different letter.
 */
export const texts = {
  title: "Performans profili",
  close: "Kapat",
  duration: "En uzun kayıt süresi",
  start: "Kaydet",
  stop: "Kaydı durdur",
  reset: "Temizle",
  export: "JSON dışa aktar",
  ready: "Hazır",
  recording: "Kaydediliyor",
  stopped: "Kayıt durduruldu",
  elapsed: "Geçen süre",
  work: "Ölçülen betik ve sayfa işi",
  longTasks: "Uzun görevler: sayı · en uzun",
  forcedLayout: "Uzun karelerde zorunlu yerleşim",
  lag: "En büyük zamanlayıcı gecikmesi",
  frames: "Kare aralığı, P95 sınırı",
  audioLate: "Atılan geç notalar",
  function: "İşlev",
  calls: "Çağrı",
  self: "Kendi ms",
  total: "Toplam ms",
  maximum: "En çok ms",
  noData: "Henüz ölçülen çağrı yok.",
  insights: "Öncelikli iyileştirmeler",
  latency: "İşlemlerde geçen süre, CPU süresi değil",
  importLatency: "MIDI içe aktarma",
  playLatency: "Çalma hazırlığı",
  unavailable: "Kullanılamıyor",
  guide:
    "Paneli logodan veya günlüğün yanındaki göstergeden açın. Kaydı başlatın, paneli kapatın, uygulamayı her zamanki gibi kullanın, sonra yeniden açıp durdurun. Kayıt, seçilen sürenin sonunda biter (en çok beş dakika).",
  scope:
    "Bunlar betiklerin ve sayfanın eşzamanlı işinde geçen sürelerdir, sistemin CPU yüzdesi değildir. Ses, dosya veya worker bekleme süresi toplama eklenmez.",
  selfNote:
    "Kendi süresi, ölçülen diğer işlevleri içermez; toplam süre içerir. Ölçülmeden çağrılan işlevler kendi süresinde kalır. P95, bir histogramın üst sınırıdır. Ölçmenin kendisi de biraz zaman alır.",
  apiNote:
    "Uzun görevler ve uzun kareler yalnızca ana pencerede gözlenir ve her tarayıcıda bulunmaz. Ayrılan görünümlerden uygulamaya yapılan çağrılar ölçülür. Arka planda geçen süre, zamanlayıcı ve kare gecikmelerine katılmaz.",
  privacy:
    "Rapor süreleri, sayıları ve görünüm ayarlarını içerir; müzik, dosya adı veya dosya yolu içermez. Hiçbir şey yüklenmez. Dışa aktarma her zamanki onayı ister.",
  cpuNote:
    "Sesin kendisi, grafik, worker’lar ve örneklenmiş çağrı ağacı için tarayıcının performans araçlarını kullanın. Bu panel işletim sisteminin CPU yükünü okuyamaz.",
  shortTip: "Sonuçları yorumlamadan önce tipik bir içe aktarma, görünüm değişikliği veya çalma kaydedin.",
  modelTip:
    "Metni okumak ve modeli kurmak çok zaman alıyor: önbellekleri koruyun ve daha çok saf çözümlemeyi içe aktarma Worker’ına taşıyın.",
  scoreTip:
    "Notaların çizimi çok zaman alıyor: sayfalı görünümü koruyun ve her boyut değişikliğinde veya karede yeniden çizmekten kaçının.",
  pianoTip:
    "Piyano rulosunun çizimi çok zaman alıyor: arka planı önbellekte tutun ve yalnızca görünen notaları çizin.",
  trackerTip:
    "Tracker’ın çizimi çok zaman alıyor: satır ve sütunları yeniden kullanın ve yalnızca değişen hücreleri güncelleyin.",
  followTip:
    "İzleme vurgusu çok zaman alıyor: metin ve nota dizinlerini yeniden kullanın ve kaydırmaları birleştirin.",
  localeTip:
    "Çeviri ve günlük çok zaman alıyor: iletileri birleştirin ve müziğin DOM bölümünü çevirinin dışında tutun.",
  audioTip:
    "Sesin zamanlanması çok zaman alıyor: örnekleri önceden hazırlayın ve her adımın işini sınırlayın; denerken ses kalitesini değiştirmeyin.",
  layoutTip:
    "Zorunlu yerleşim gözlendi: DOM değiştirilmeden önce ölçüleri topluca okuyun ve tarayıcının performans kaydını inceleyin.",
  lateTip:
    "Zamanlayıcı gecikmeleri veya atılan notalar gözlendi: zamanlama payını ve aynı andaki çizimleri denetleyin. Bu tek başına duyulur bir kesinti olduğunu kanıtlamaz.",
  longTip:
    "Ana pencerede uzun görevler gözlendi: en büyük eşzamanlı işlemleri bölün ve kaynaklarını tarayıcının performans kaydında doğrulayın.",
  quietTip: "Bu kayıtta belirgin bir darboğaz bulunmadı; bu, her işlemin hızlı olduğunu kanıtlamaz.",
  compareTip:
    "Bu panel kapalıyken aynı parçayı aynı kaynak, görünüm, yakınlaştırma ve süreyle karşılaştırın. Her seferinde tek bir ayarı değiştirin ve ölçümleri yineleyin.",
};
