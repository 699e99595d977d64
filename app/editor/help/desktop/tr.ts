/*
 * Contains the Turkish help on the desktop edition as fixed strings, one passage to a topic.
 * Turkish marks case with endings, so the sentences put a noun after a literal name and inflect
 * that noun: “mcp-config.json dosyasına”, “Velmora-Data klasörü”. The name itself thus stays
 * exactly as the reader finds it on the disk, and new sentences should be built in the same way.
 */
import type { DesktopTexts } from "./index";

/**
 * The comma after Help → Create MCP client configuration in mcp is needed: the menu label is the
 * subject and the file name follows at once, so without it the two would run together as one long
 * name. In install, “ikisini birlikte” refers to the portable program and its Velmora-Data folder,
 * which have to be named earlier in the same sentence for the phrase to be clear.
 */
export const texts: DesktopTexts = {
  title: "Windows masaüstü sürümü",
  install:
    "Bu sürüm 64 bit Windows içindir. Setup onu geçerli kullanıcı için kurar; Portable kurulum olmadan çalışır. Taşınabilir program dosyasını yazılabilir bir klasörde tutun: yanındaki Velmora-Data klasörü tercihleri, dışa aktarılanları ve MCP ayarlarını içerir, bu yüzden ikisini birlikte taşıyın. Kurulan sürüm verilerini Windows kullanıcı profilinizde tutar; kaldırma işlemi bu verileri silmez.",
  files:
    "File → Open desteklenen müzik, ses ve ses bankası dosyalarını düzenleyicinin olağan denetimleriyle içe aktarır. Dışa aktarma her zamanki gibidir; hedefi Windows kaydetme penceresinde seçersiniz. Help → Application data ayarlar klasörünü açar. Kapatmadan önce projenin bir yedeğini kaydedin. Dışa aktarılan HTML dersi tarayıcı için bağımsız bir dosya olarak kalır.",
  mcp: "MCP uygulamayla birlikte başlar ve durur, ayrı bir kurulum istemez; masaüstü düzenleyicisini açık tutun. Help → Create MCP client configuration, mcp-config.json dosyasına bir kayıt yazar: onu MCP istemcinize aktarın. Kayıtta adı geçen stdio vekili, istemciyi açık olan bu düzenleyiciye bağlar ve asla ikincisini başlatmaz. Tarayıcının yardımcı programı ile masaüstününki ayrı kalır.",
  permissions:
    "MIDI veya mikrofon erişimine yalnızca gerektiğinde izin verin. Düzenleme ve çalma, yerleşik kaynaklarla bu bilgisayarda çalışır; dış bağlantılar ve isteğe bağlı notaya dökme hizmetleri internet ister. Ayrılan pencereler ana pencerenin durumunu paylaşır. Uygulama pencere boyutunu hatırlar. F11 tam ekranı açar ve kapatır; dışa aktarma penceresi tam ekrandan kendisi çıkar.",
  limits:
    "Masaüstü menüleri yalnızca İngilizcedir; düzenleyici ve bu bölüm yirmi dilin hepsinde vardır. Otomatik güncelleme yoktur ve program dosyaları dijital imza taşımaz. MIDI donanımı, mikrofon girişi ve ses gecikmesi aygıtlarınıza bağlıdır: bunları kullanacağınız bilgisayarda deneyin.",
};
