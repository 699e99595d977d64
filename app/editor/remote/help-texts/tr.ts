/*
 * Provides the Turkish side of the same help, from the connection words to the notice shown where
 * the local launcher is needed. The strings are finished sentences without placeholders, so they
 * can be shown as they are and nothing has to be filled in. Which language is used is decided
 * outside, from the language of the page.
 */
import type { HelpTexts } from "./index";

/**
 * Turkish puts endings on words, so identifiers are kept apart from them: the text says
 * "companion.mjs dosyasını" and "artifactId değeriyle", which leaves the name itself intact for
 * copying. Keep that when rewording. The letters İ, ı and ş are written directly, so the file has
 * to stay in UTF-8.
 */
export const texts: HelpTexts = [
  "MCP — uzaktan kumanda",
  "Bağlan",
  "Bağlantıyı kes",
  "Birlikte gelen yerel başlatıcıyı çalıştırın ya da istemcinizde companion.mjs dosyasını stdio MCP sunucusu olarak ayarlayıp abc_launch çağrısını yapın. Node.js 22 veya üstü gerekir. Tarayıcı sayfasını açık tutun: bağlantı düğmesi kumandanın etkin olup olmadığını gösterir.",
  "İstemci önce örnekleri, yetenekleri ve belgenin sürümünü okur. Notasyonu, notaları, sesleri, açıklamaları, tınıyı, görünümleri ve ayarları inceleyebilir. Değişiklikler için geçerli sürüm ve benzersiz bir istek kimliği gerekir. Varsa önizlemeyi kullanın; Geri al önceki müziği geri getirir.",
  "İnce ayarlar ve dönüştürme pencereleri için denetim listesini kullanın. Çalıştırılan bir denetim başarının kanıtı değildir: ardından durumu ve tanılamayı okuyun. Onay ya da metin gerekirse istemci sorunun tam metnini alır. Tarayıcı izinlerini yine siz verirsiniz.",
  "Dışa aktarma bilinen ilerleme penceresini ve reklam bandını kullanır. Dışa aktarmayı başlatın, işini izleyin, dönüştürme raporunu okuyun ve geri sayımdan sonra dosyayı alın. Kayıplı XM/MOD dönüşümünü açıkça onaylayın. İptalden sonra dosya gelmez.",
  "Program yalnızca bu bilgisayarda dinler ve geçici bir erişim anahtarı kullanır. Diske ya da sisteme serbest erişim vermez. Ses, MIDI, mikrofon, yeni pencereler ve tam ekran tarayıcı kurallarına bağlıdır. Bağlantıyı kesmek yeni komutları durdurur; süren bir dışa aktarma kendi penceresinde iptal edilebilir.",
  "HTML dersi — bağımsız alıştırma oynatıcısı",
  "Nota, sesler, katkıda bulunanlar ve öğretmenin açıklamalarıyla tek bir HTML dosyası dışa aktarın. Kipler: çalma, boşluk tuşuyla adım adım, bilgisayar klavyesiyle ya da Web MIDI ile alıştırma. İzleyeceğiniz sesi tam olarak seçin. Akorlarda her ses doğru oktavda olmalıdır; yanlış nota konumu korur ve kırmızı bir hata işareti ekler. Klavyenin oktavını −/+ ile seçin.",
  "Ders 20 dilin tümünü, 17 temayı, grafik efektlerini, yakınlaştırmayı, A/B döngülerini ve başlangıç seçeneklerini sunar. Konsol yardımının tamamı için ?help=1 ekleyin. MCP kumandası için dışa aktarılan dersi artifactId değeriyle abc_launch üzerinden açın. MCP yanıtları ayrı kaydedilir ve hiçbir zaman öğrencinin çalışı sayılmaz.",
  "Yerel başlatıcı gerekli. Bu sayfayı birlikte gelen başlatıcıyla ya da abc_launch ile açın.",
];
