/** What the export as a ProTracker module says. */
import { addTexts, defineTexts, inEveryLanguage, type LanguageCode, textOf } from "../../../platform";
import { addStageTexts, STAGES } from "../../messages/stages";

const TABLE = "ABCMOD";

const LABELS = {
  en: {
    menu: "Export MOD (ProTracker)",
    title: "ProTracker MOD export",
    native: "Editable patterns + instrument samples",
    rendered: "Rendered stereo mix",
    nativeHelp:
      "Keeps notes and the selected bank samples. Four simultaneous sample voices maximum. SF2 filters, chorus and reverb are not reproduced; volume envelopes use a 10 ms grid. Released tails can be shortened, with a report.",
    renderedHelp:
      "Samples the actual stereo output, including effects and all parts. Patterns trigger blocks of the mix, not individual editable notes. Sample rate adapts to the 31-slot capacity; overly long audio is refused.",
    start: "Create MOD",
    cancel: "Cancel",
    ack: "I have reviewed the conversion and accept the MOD limitations.",
    report: "Conversion report",
    spec: "4 channels · 31 sample slots · signed 8-bit PCM · 64 rows/pattern · 100 patterns maximum · 65,534 bytes/sample · no extensions. The sound is not lossless.",
    error:
      "Conversion refused; no notes or samples have been silently removed. Choose the rendered mode for complex polyphony, or export a shorter A/B loop.",
    modSamples: "Sample conversion",
    modPatterns: "Pattern construction",
    modValidate: "MOD read-back validation",
  },
  fr: {
    menu: "Exporter MOD (ProTracker)",
    title: "Export MOD ProTracker",
    native: "Patterns modifiables + échantillons des instruments",
    rendered: "Mix stéréo rendu",
    nativeHelp:
      "Conserve les notes et les échantillons de la banque choisie. Quatre voix d’échantillons simultanées au plus. Les filtres SF2, le chorus et la réverbération ne sont pas reproduits ; les enveloppes de volume suivent une grille de 10 ms. Les fins de notes relâchées peuvent être raccourcies ; le bilan le signale.",
    renderedHelp:
      "Échantillonne la sortie stéréo réelle, avec les effets et toutes les parties. Les patterns déclenchent des blocs du mix et non des notes modifiables. La fréquence d’échantillonnage s’adapte aux 31 emplacements ; un son trop long est refusé.",
    start: "Créer le MOD",
    cancel: "Annuler",
    ack: "J’ai vérifié le bilan et j’accepte les limites de conversion du MOD.",
    report: "Bilan de conversion",
    spec: "4 canaux · 31 échantillons · PCM signé 8 bits · 64 lignes/pattern · 100 patterns au plus · 65 534 octets/échantillon · aucune extension. Le son n’est pas conservé sans perte.",
    error:
      "Conversion refusée ; aucune note ni aucun échantillon n’a été supprimé en silence. Choisissez le mix rendu pour une polyphonie complexe, ou exportez une boucle A/B plus courte.",
    modSamples: "Conversion des échantillons",
    modPatterns: "Construction des patterns",
    modValidate: "Relecture et validation du MOD",
  },
  de: {
    menu: "MOD exportieren (ProTracker)",
    title: "ProTracker-MOD-Export",
    native: "Bearbeitbare Patterns + Instrumentensamples",
    rendered: "Fertiger Stereomix",
    nativeHelp:
      "Behält die Noten und die Samples der gewählten Bank. Höchstens vier Samplestimmen zugleich. Filter, Chorus und Hall der SF2-Bank werden nicht nachgebildet; Lautstärkehüllkurven folgen einem Raster von 10 ms. Ausklingende Töne können gekürzt werden, was der Bericht nennt.",
    renderedHelp:
      "Nimmt den tatsächlichen Stereoklang auf, mit Effekten und allen Stimmen. Die Patterns starten Abschnitte des Mixes, keine einzeln bearbeitbaren Noten. Die Abtastrate richtet sich nach den 31 Sampleplätzen; zu lange Stücke werden abgelehnt.",
    start: "MOD erstellen",
    cancel: "Abbrechen",
    ack: "Ich habe die Umwandlung geprüft und nehme die Grenzen des MOD-Formats an.",
    report: "Bericht der Umwandlung",
    spec: "4 Kanäle · 31 Sampleplätze · PCM mit 8 Bit und Vorzeichen · 64 Zeilen/Pattern · höchstens 100 Patterns · 65.534 Byte/Sample · keine Erweiterungen. Der Klang bleibt nicht verlustfrei.",
    error:
      "Umwandlung abgelehnt; keine Note und kein Sample wurde stillschweigend entfernt. Wählen Sie bei vielen Stimmen den fertigen Mix, oder exportieren Sie eine kürzere A/B-Schleife.",
    modSamples: "Samples werden umgewandelt",
    modPatterns: "Patterns werden aufgebaut",
    modValidate: "MOD wird zurückgelesen und geprüft",
  },
  it: {
    menu: "Esporta MOD (ProTracker)",
    title: "Esportazione MOD ProTracker",
    native: "Pattern modificabili + campioni degli strumenti",
    rendered: "Mix stereo renderizzato",
    nativeHelp:
      "Mantiene le note e i campioni della banca scelta. Al massimo quattro voci campionate insieme. Filtri SF2, chorus e riverbero non vengono riprodotti; gli inviluppi di volume seguono una griglia di 10 ms. Le code delle note rilasciate possono essere accorciate: il rapporto lo indica.",
    renderedHelp:
      "Campiona l’uscita stereo reale, con gli effetti e tutte le parti. I pattern avviano blocchi del mix, non singole note modificabili. La frequenza di campionamento si adatta ai 31 spazi; un audio troppo lungo viene rifiutato.",
    start: "Crea MOD",
    cancel: "Annulla",
    ack: "Ho controllato la conversione e accetto i limiti del formato MOD.",
    report: "Rapporto di conversione",
    spec: "4 canali · 31 spazi per campioni · PCM a 8 bit con segno · 64 righe/pattern · al massimo 100 pattern · 65.534 byte/campione · nessuna estensione. Il suono non è conservato senza perdite.",
    error:
      "Conversione rifiutata; nessuna nota e nessun campione è stato tolto in silenzio. Scegli il mix renderizzato per una polifonia complessa, oppure esporta un loop A/B più breve.",
    modSamples: "Conversione dei campioni",
    modPatterns: "Costruzione dei pattern",
    modValidate: "Rilettura e verifica del MOD",
  },
  es: {
    menu: "Exportar MOD (ProTracker)",
    title: "Exportación MOD de ProTracker",
    native: "Patrones editables + muestras de los instrumentos",
    rendered: "Mezcla estéreo generada",
    nativeHelp:
      "Conserva las notas y las muestras del banco elegido. Cuatro voces de muestra simultáneas como máximo. Los filtros SF2, el chorus y la reverberación no se reproducen; las envolventes de volumen siguen una cuadrícula de 10 ms. Las colas de las notas soltadas pueden acortarse; el informe lo indica.",
    renderedHelp:
      "Muestrea la salida estéreo real, con los efectos y todas las partes. Los patrones disparan bloques de la mezcla, no notas editables por separado. La frecuencia de muestreo se adapta a los 31 espacios; un audio demasiado largo se rechaza.",
    start: "Crear MOD",
    cancel: "Cancelar",
    ack: "He revisado la conversión y acepto las limitaciones del formato MOD.",
    report: "Informe de conversión",
    spec: "4 canales · 31 espacios de muestra · PCM de 8 bits con signo · 64 filas/patrón · 100 patrones como máximo · 65.534 bytes/muestra · sin extensiones. El sonido no se conserva sin pérdidas.",
    error:
      "Conversión rechazada; no se ha quitado ninguna nota ni muestra sin avisar. Elige la mezcla generada para una polifonía compleja o exporta un bucle A/B más corto.",
    modSamples: "Conversión de las muestras",
    modPatterns: "Construcción de los patrones",
    modValidate: "Relectura y validación del MOD",
  },
  pt: {
    menu: "Exportar MOD (ProTracker)",
    title: "Exportação MOD do ProTracker",
    native: "Padrões editáveis + amostras dos instrumentos",
    rendered: "Mistura estéreo gerada",
    nativeHelp:
      "Mantém as notas e as amostras do banco escolhido. No máximo quatro vozes de amostra em simultâneo. Os filtros SF2, o chorus e a reverberação não são reproduzidos; as envolventes de volume seguem uma grelha de 10 ms. As caudas das notas largadas podem ser encurtadas; o relatório indica-o.",
    renderedHelp:
      "Grava em amostras a saída estéreo real, com os efeitos e todas as partes. Os padrões disparam blocos da mistura, não notas editáveis uma a uma. A frequência de amostragem adapta-se aos 31 espaços; um áudio demasiado longo é recusado.",
    start: "Criar MOD",
    cancel: "Cancelar",
    ack: "Verifiquei a conversão e aceito as limitações do formato MOD.",
    report: "Relatório da conversão",
    spec: "4 canais · 31 espaços de amostra · PCM de 8 bits com sinal · 64 linhas/padrão · no máximo 100 padrões · 65 534 bytes/amostra · sem extensões. O som não é conservado sem perdas.",
    error:
      "Conversão recusada; nenhuma nota ou amostra foi retirada sem aviso. Escolha a mistura gerada para uma polifonia complexa, ou exporte um ciclo A/B mais curto.",
    modSamples: "Conversão das amostras",
    modPatterns: "Construção dos padrões",
    modValidate: "Releitura e validação do MOD",
  },
  nl: {
    menu: "MOD exporteren (ProTracker)",
    title: "ProTracker MOD-export",
    native: "Bewerkbare patronen + instrumentsamples",
    rendered: "Kant-en-klare stereomix",
    nativeHelp:
      "Behoudt de noten en de samples van de gekozen bank. Hooguit vier samplestemmen tegelijk. SF2-filters, chorus en galm worden niet nagebootst; volume-omhullenden volgen een raster van 10 ms. De uitklank van losgelaten noten kan worden ingekort; het verslag meldt dat.",
    renderedHelp:
      "Neemt de werkelijke stereo-uitvoer op, met effecten en alle partijen. Patronen starten blokken van de mix, geen afzonderlijk bewerkbare noten. De samplefrequentie past zich aan de 31 plaatsen aan; te lange audio wordt geweigerd.",
    start: "MOD maken",
    cancel: "Annuleren",
    ack: "Ik heb de omzetting bekeken en aanvaard de beperkingen van MOD.",
    report: "Verslag van de omzetting",
    spec: "4 kanalen · 31 sampleplaatsen · 8-bits PCM met teken · 64 rijen/patroon · hooguit 100 patronen · 65.534 bytes/sample · geen uitbreidingen. Het geluid blijft niet zonder verlies bewaard.",
    error:
      "Omzetting geweigerd; er zijn geen noten of samples stilletjes weggelaten. Kies bij ingewikkelde meerstemmigheid de kant-en-klare mix, of exporteer een kortere A/B-lus.",
    modSamples: "Samples omzetten",
    modPatterns: "Patronen opbouwen",
    modValidate: "MOD teruglezen en controleren",
  },
  da: {
    menu: "Eksportér MOD (ProTracker)",
    title: "ProTracker MOD-eksport",
    native: "Redigerbare mønstre + instrumentsamples",
    rendered: "Færdigt stereomix",
    nativeHelp:
      "Bevarer noderne og den valgte banks samples. Højst fire samplestemmer ad gangen. SF2-filtre, chorus og rumklang gengives ikke; lydstyrkens forløb følger et gitter på 10 ms. Toner, der klinger ud, kan blive afkortet; rapporten fortæller det.",
    renderedHelp:
      "Optager den faktiske stereolyd med effekter og alle stemmer. Mønstrene starter blokke af mixet, ikke enkelte redigerbare noder. Samplingsfrekvensen tilpasses de 31 pladser; for lang lyd afvises.",
    start: "Opret MOD",
    cancel: "Annuller",
    ack: "Jeg har gennemgået konverteringen og accepterer MOD-formatets begrænsninger.",
    report: "Konverteringsrapport",
    spec: "4 kanaler · 31 samplepladser · 8-bit PCM med fortegn · 64 rækker/mønster · højst 100 mønstre · 65.534 byte/sample · ingen udvidelser. Lyden bevares ikke uden tab.",
    error:
      "Konverteringen blev afvist; ingen noder eller samples er fjernet i stilhed. Vælg det færdige mix til kompleks flerstemmighed, eller eksportér et kortere A/B-loop.",
    modSamples: "Konverterer samples",
    modPatterns: "Opbygger mønstre",
    modValidate: "Læser MOD tilbage og kontrollerer",
  },
  fi: {
    menu: "Vie MOD (ProTracker)",
    title: "ProTracker MOD -vienti",
    native: "Muokattavat patternit + soitinnäytteet",
    rendered: "Valmis stereomiksaus",
    nativeHelp:
      "Säilyttää nuotit ja valitun pankin näytteet. Enintään neljä näyteääntä yhtä aikaa. SF2-suotimia, chorusta ja kaikua ei toisteta; äänenvoimakkuuden verhokäyrät seuraavat 10 ms:n ruudukkoa. Sammuvat äänet voivat lyhentyä, ja raportti kertoo siitä.",
    renderedHelp:
      "Tallentaa todellisen stereoäänen tehosteineen ja kaikkine stemmoineen. Patternit käynnistävät miksauksen lohkoja, eivät yksittäin muokattavia nuotteja. Näytetaajuus sovitetaan 31 paikkaan; liian pitkä ääni hylätään.",
    start: "Luo MOD",
    cancel: "Peruuta",
    ack: "Olen tarkistanut muunnoksen ja hyväksyn MOD-muodon rajoitukset.",
    report: "Muunnosraportti",
    spec: "4 kanavaa · 31 näytepaikkaa · etumerkillinen 8-bittinen PCM · 64 riviä/pattern · enintään 100 patternia · 65 534 tavua/näyte · ei laajennuksia. Ääni ei säily häviöttömänä.",
    error:
      "Muunnos hylättiin; yhtään nuottia tai näytettä ei ole poistettu huomaamatta. Valitse monimutkaiseen moniäänisyyteen valmis miksaus tai vie lyhyempi A/B-silmukka.",
    modSamples: "Muunnetaan näytteitä",
    modPatterns: "Rakennetaan patterneja",
    modValidate: "Luetaan MOD takaisin ja tarkistetaan",
  },
  sv: {
    menu: "Exportera MOD (ProTracker)",
    title: "ProTracker MOD-export",
    native: "Redigerbara mönster + instrumentsamplingar",
    rendered: "Färdig stereomix",
    nativeHelp:
      "Behåller noterna och den valda bankens samplingar. Högst fyra samplade röster samtidigt. SF2-filter, chorus och rumsklang återges inte; volymkurvorna följer ett rutnät på 10 ms. Toner som klingar ut kan kortas, vilket rapporten anger.",
    renderedHelp:
      "Samplar det verkliga stereoljudet med effekter och alla stämmor. Mönstren startar block av mixen, inte enskilda redigerbara noter. Samplingsfrekvensen anpassas till de 31 platserna; för långt ljud avvisas.",
    start: "Skapa MOD",
    cancel: "Avbryt",
    ack: "Jag har granskat konverteringen och godtar MOD-formatets begränsningar.",
    report: "Konverteringsrapport",
    spec: "4 kanaler · 31 samplingsplatser · 8-bitars PCM med tecken · 64 rader/mönster · högst 100 mönster · 65 534 byte/sampling · inga tillägg. Ljudet bevaras inte förlustfritt.",
    error:
      "Konverteringen avvisades; inga noter eller samplingar har tagits bort i tysthet. Välj den färdiga mixen för komplex flerstämmighet, eller exportera en kortare A/B-slinga.",
    modSamples: "Konverterar samplingar",
    modPatterns: "Bygger mönster",
    modValidate: "Läser tillbaka och kontrollerar MOD",
  },
  no: {
    menu: "Eksporter MOD (ProTracker)",
    title: "ProTracker MOD-eksport",
    native: "Redigerbare mønstre + instrumentsamplinger",
    rendered: "Ferdig stereomiks",
    nativeHelp:
      "Beholder notene og samplingene i den valgte banken. Høyst fire samplede stemmer samtidig. SF2-filtre, chorus og romklang gjengis ikke; volumforløpene følger et rutenett på 10 ms. Toner som klinger ut, kan bli kortet, og rapporten sier fra.",
    renderedHelp:
      "Sampler den virkelige stereolyden med effekter og alle stemmer. Mønstrene starter blokker av miksen, ikke enkeltnoter som kan redigeres. Samplingsfrekvensen tilpasses de 31 plassene; for lang lyd avvises.",
    start: "Lag MOD",
    cancel: "Avbryt",
    ack: "Jeg har gått gjennom konverteringen og godtar begrensningene i MOD-formatet.",
    report: "Konverteringsrapport",
    spec: "4 kanaler · 31 samplingsplasser · 8-bits PCM med fortegn · 64 rader/mønster · høyst 100 mønstre · 65 534 byte/sampling · ingen utvidelser. Lyden bevares ikke tapsfritt.",
    error:
      "Konverteringen ble avvist; ingen noter eller samplinger er fjernet i stillhet. Velg den ferdige miksen for kompleks flerstemmighet, eller eksporter en kortere A/B-sløyfe.",
    modSamples: "Konverterer samplinger",
    modPatterns: "Bygger mønstre",
    modValidate: "Leser tilbake og kontrollerer MOD",
  },
  is: {
    menu: "Flytja út MOD (ProTracker)",
    title: "ProTracker MOD-útflutningur",
    native: "Breytanleg mynstur + hljóðsýni hljóðfæra",
    rendered: "Tilbúin víðómsblanda",
    nativeHelp:
      "Heldur nótunum og hljóðsýnum valins banka. Mest fjórar sýnaraddir í einu. SF2-síur, chorus og endurómur fylgja ekki; styrkferlar fylgja 10 ms neti. Tónar sem deyja út geta styst og skýrslan segir frá því.",
    renderedHelp:
      "Tekur upp raunverulegan víðómshljóm með brellum og öllum röddum. Mynstrin ræsa búta úr blöndunni, ekki stakar breytanlegar nótur. Sýnatökutíðnin lagar sig að 31 plássi; of löngu hljóði er hafnað.",
    start: "Búa til MOD",
    cancel: "Hætta við",
    ack: "Ég hef farið yfir umbreytinguna og sætti mig við takmarkanir MOD.",
    report: "Skýrsla um umbreytingu",
    spec: "4 rásir · 31 sýnapláss · 8 bita PCM með formerki · 64 línur/mynstur · mest 100 mynstur · 65.534 bæti/sýni · engar viðbætur. Hljóðið varðveitist ekki án taps.",
    error:
      "Umbreytingu hafnað; engar nótur eða hljóðsýni voru fjarlægð í hljóði. Veldu tilbúnu blönduna fyrir flókna fjölröddun eða flyttu út styttri A/B-lykkju.",
    modSamples: "Umbreyti hljóðsýnum",
    modPatterns: "Byggi mynstur",
    modValidate: "Les MOD til baka og sannreyni",
  },
  el: {
    menu: "Εξαγωγή MOD (ProTracker)",
    title: "Εξαγωγή MOD για ProTracker",
    native: "Επεξεργάσιμα μοτίβα + δείγματα οργάνων",
    rendered: "Έτοιμη στερεοφωνική μίξη",
    nativeHelp:
      "Κρατά τις νότες και τα δείγματα της επιλεγμένης τράπεζας. Το πολύ τέσσερις φωνές δειγμάτων ταυτόχρονα. Τα φίλτρα SF2, το chorus και η αντήχηση δεν αναπαράγονται· οι περιβάλλουσες έντασης ακολουθούν πλέγμα 10 ms. Οι ουρές των νοτών που αφέθηκαν μπορεί να κοπούν· η αναφορά το δηλώνει.",
    renderedHelp:
      "Δειγματοληπτεί την πραγματική στερεοφωνική έξοδο, με τα εφέ και όλα τα μέρη. Τα μοτίβα ξεκινούν τμήματα της μίξης, όχι μεμονωμένες επεξεργάσιμες νότες. Ο ρυθμός δειγματοληψίας προσαρμόζεται στις 31 θέσεις· ο υπερβολικά μεγάλος ήχος απορρίπτεται.",
    start: "Δημιουργία MOD",
    cancel: "Άκυρο",
    ack: "Έλεγξα τη μετατροπή και δέχομαι τους περιορισμούς του MOD.",
    report: "Αναφορά μετατροπής",
    spec: "4 κανάλια · 31 θέσεις δειγμάτων · PCM 8 bit με πρόσημο · 64 γραμμές/μοτίβο · έως 100 μοτίβα · 65.534 byte/δείγμα · χωρίς επεκτάσεις. Ο ήχος δεν διατηρείται χωρίς απώλειες.",
    error:
      "Η μετατροπή απορρίφθηκε· καμία νότα και κανένα δείγμα δεν αφαιρέθηκε σιωπηλά. Επιλέξτε την έτοιμη μίξη για σύνθετη πολυφωνία ή εξαγάγετε έναν πιο σύντομο βρόχο A/B.",
    modSamples: "Μετατροπή δειγμάτων",
    modPatterns: "Κατασκευή μοτίβων",
    modValidate: "Ανάγνωση και έλεγχος του MOD",
  },
  tr: {
    menu: "MOD dışa aktar (ProTracker)",
    title: "ProTracker MOD dışa aktarımı",
    native: "Düzenlenebilir desenler + çalgı örnekleri",
    rendered: "Hazır stereo miks",
    nativeHelp:
      "Notaları ve seçilen bankanın örneklerini korur. Aynı anda en çok dört örnek sesi çalar. SF2 filtreleri, chorus ve yankı aktarılmaz; ses düzeyi zarfları 10 ms’lik bir ızgarayı izler. Bırakılan notaların sönüşü kısalabilir; rapor bunu bildirir.",
    renderedHelp:
      "Gerçek stereo çıkışı, efektler ve tüm partilerle birlikte örnekler. Desenler tek tek düzenlenebilir notaları değil, miksin bloklarını başlatır. Örnekleme hızı 31 yuvaya uyarlanır; çok uzun ses reddedilir.",
    start: "MOD oluştur",
    cancel: "İptal",
    ack: "Dönüştürmeyi inceledim ve MOD sınırlamalarını kabul ediyorum.",
    report: "Dönüştürme raporu",
    spec: "4 kanal · 31 örnek yuvası · işaretli 8 bit PCM · 64 satır/desen · en çok 100 desen · 65.534 bayt/örnek · uzantı yok. Ses kayıpsız korunmaz.",
    error:
      "Dönüştürme reddedildi; hiçbir nota veya örnek sessizce çıkarılmadı. Karmaşık çokseslilik için hazır miksi seçin ya da daha kısa bir A/B döngüsü aktarın.",
    modSamples: "Örnekler dönüştürülüyor",
    modPatterns: "Desenler kuruluyor",
    modValidate: "MOD geri okunup denetleniyor",
  },
  ru: {
    menu: "Экспорт MOD (ProTracker)",
    title: "Экспорт MOD для ProTracker",
    native: "Редактируемые паттерны + сэмплы инструментов",
    rendered: "Готовый стереомикс",
    nativeHelp:
      "Сохраняет ноты и сэмплы выбранного банка. Не более четырёх голосов одновременно. Фильтры SF2, хорус и реверберация не воспроизводятся; огибающие громкости идут по сетке 10 мс. Затухание отпущенных нот может быть укорочено, отчёт это покажет.",
    renderedHelp:
      "Записывает в сэмплы настоящий стереозвук с эффектами и всеми партиями. Паттерны запускают куски микса, а не отдельные редактируемые ноты. Частота дискретизации подстраивается под 31 ячейку; слишком длинный звук отклоняется.",
    start: "Создать MOD",
    cancel: "Отмена",
    ack: "Отчёт о преобразовании просмотрен, ограничения MOD принимаю.",
    report: "Отчёт о преобразовании",
    spec: "4 канала · 31 ячейка сэмплов · 8-битный PCM со знаком · 64 строки/паттерн · не более 100 паттернов · 65 534 байта/сэмпл · без расширений. Звук сохраняется с потерями.",
    error:
      "Преобразование отклонено; ни одна нота и ни один сэмпл не убраны молча. Для сложной полифонии выберите готовый микс или экспортируйте более короткий цикл A/B.",
    modSamples: "Преобразование сэмплов",
    modPatterns: "Построение паттернов",
    modValidate: "Обратное чтение и проверка MOD",
  },
  zh: {
    menu: "导出 MOD (ProTracker)",
    title: "ProTracker MOD 导出",
    native: "可编辑的乐段 + 乐器采样",
    rendered: "渲染好的立体声混音",
    nativeHelp:
      "保留音符和所选音色库的采样。最多同时发出四个采样声部。不还原 SF2 滤波器、合唱和混响；音量包络按 10 ms 网格变化。松开后的余音可能被缩短，报告中会注明。",
    renderedHelp:
      "采样实际的立体声输出，包括效果和所有声部。乐段触发的是混音片段，而不是可单独编辑的音符。采样率会适应 31 个采样槽；过长的音频会被拒绝。",
    start: "创建 MOD",
    cancel: "取消",
    ack: "我已查看转换结果，并接受 MOD 的限制。",
    report: "转换报告",
    spec: "4 个通道 · 31 个采样槽 · 带符号 8 位 PCM · 每乐段 64 行 · 最多 100 个乐段 · 每个采样 65,534 字节 · 无扩展。声音并非无损。",
    error: "转换被拒绝；没有悄悄删除任何音符或采样。复调较复杂时请选择渲染混音，或导出更短的 A/B 循环。",
    modSamples: "正在转换采样",
    modPatterns: "正在构建乐段",
    modValidate: "正在回读并校验 MOD",
  },
  ja: {
    menu: "MOD を書き出す (ProTracker)",
    title: "ProTracker MOD の書き出し",
    native: "編集できるパターン + 楽器サンプル",
    rendered: "レンダリング済みステレオミックス",
    nativeHelp:
      "音符と、選んだバンクのサンプルを残します。同時に鳴るサンプルは最大 4 つです。SF2 のフィルター、コーラス、リバーブは再現されず、音量エンベロープは 10 ms 単位になります。離した音の余韻は短くなることがあり、レポートに示されます。",
    renderedHelp:
      "エフェクトとすべてのパートを含む実際のステレオ出力をサンプルにします。パターンが鳴らすのはミックスの区切りで、個別に編集できる音符ではありません。サンプルレートは 31 スロットに合わせて決まり、長すぎる音声は受け付けません。",
    start: "MOD を作成",
    cancel: "キャンセル",
    ack: "変換結果を確認し、MOD の制限を了承します。",
    report: "変換レポート",
    spec: "4 チャンネル · 31 サンプルスロット · 符号付き 8 ビット PCM · 64 行/パターン · 最大 100 パターン · 65,534 バイト/サンプル · 拡張なし。音は完全には保存されません。",
    error:
      "変換できませんでした。音符やサンプルを黙って取り除くことはしていません。複雑な和音にはレンダリング済みミックスを選ぶか、より短い A/B ループを書き出してください。",
    modSamples: "サンプルを変換しています",
    modPatterns: "パターンを作成しています",
    modValidate: "MOD を読み戻して検証しています",
  },
  ko: {
    menu: "MOD 내보내기 (ProTracker)",
    title: "ProTracker MOD 내보내기",
    native: "편집 가능한 패턴 + 악기 샘플",
    rendered: "렌더링된 스테레오 믹스",
    nativeHelp:
      "음표와 선택한 뱅크의 샘플을 유지합니다. 동시에 울리는 샘플은 최대 네 개입니다. SF2 필터, 코러스, 리버브는 재현되지 않으며 음량 엔벨로프는 10 ms 간격을 따릅니다. 놓은 음의 여운은 짧아질 수 있고 보고서에 표시됩니다.",
    renderedHelp:
      "효과와 모든 성부를 포함한 실제 스테레오 출력을 샘플로 담습니다. 패턴은 개별로 편집할 수 있는 음표가 아니라 믹스의 구간을 재생합니다. 샘플레이트는 31개 슬롯에 맞춰지며 너무 긴 오디오는 거부됩니다.",
    start: "MOD 만들기",
    cancel: "취소",
    ack: "변환 결과를 확인했으며 MOD의 한계를 받아들입니다.",
    report: "변환 보고서",
    spec: "4채널 · 샘플 슬롯 31개 · 부호 있는 8비트 PCM · 패턴당 64행 · 최대 100패턴 · 샘플당 65,534바이트 · 확장 없음. 소리는 무손실이 아닙니다.",
    error:
      "변환이 거부되었습니다. 음표나 샘플을 몰래 없애지 않았습니다. 복잡한 다성 음악에는 렌더링된 믹스를 고르거나 더 짧은 A/B 구간을 내보내세요.",
    modSamples: "샘플 변환 중",
    modPatterns: "패턴 만드는 중",
    modValidate: "MOD를 다시 읽어 검증하는 중",
  },
  ar: {
    menu: "تصدير MOD \u200f(ProTracker)",
    title: "تصدير MOD لبرنامج ProTracker",
    native: "أنماط قابلة للتحرير + عينات الآلات",
    rendered: "مزيج ستيريو جاهز",
    nativeHelp:
      "يحفظ النغمات وعينات المصرف المختار. أربعة أصوات متزامنة على الأكثر. لا تُعاد مرشحات SF2 ولا الكورس ولا الصدى؛ وتتبع أغلفة الشدة شبكة من 10 ms. قد تُقصَّر ذيول النغمات بعد تركها، ويذكر التقرير ذلك.",
    renderedHelp:
      "يسجل خرج الستيريو الفعلي بمؤثراته وكل أصواته. تُشغّل الأنماط مقاطع من المزيج، لا نغمات مفردة قابلة للتحرير. يتكيف معدل العينات مع 31 موضعًا؛ ويُرفض الصوت المفرط الطول.",
    start: "إنشاء MOD",
    cancel: "إلغاء",
    ack: "راجعتُ التحويل وأقبل حدود صيغة MOD.",
    report: "تقرير التحويل",
    spec: "4 قنوات · 31 موضعًا للعينات · PCM بعمق 8 بت مع إشارة · 64 سطرًا لكل نمط · 100 نمط على الأكثر · 65,534 بايت لكل عينة · بلا امتدادات. لا يُحفظ الصوت دون فقد.",
    error:
      "رُفض التحويل؛ لم تُحذف أي نغمة أو عينة خفية. اختر المزيج الجاهز لتعدد الأصوات المعقد، أو صدّر مقطع A/B أقصر.",
    modSamples: "جارٍ تحويل العينات",
    modPatterns: "جارٍ بناء الأنماط",
    modValidate: "جارٍ قراءة MOD من جديد والتحقق منه",
  },
  he: {
    menu: "ייצוא MOD \u200f(ProTracker)",
    title: "ייצוא MOD ל־ProTracker",
    native: "תבניות הניתנות לעריכה + דגימות כלים",
    rendered: "מיקס סטריאו מוכן",
    nativeHelp:
      "שומר את התווים ואת הדגימות של הבנק הנבחר. לכל היותר ארבעה קולות דגימה בו־זמנית. מסנני SF2, כורוס והדהוד אינם משוחזרים; מעטפות העוצמה נעות ברשת של 10 ms. זנבות של תווים ששוחררו עשויים להתקצר, והדוח מציין זאת.",
    renderedHelp:
      "דוגם את פלט הסטריאו הממשי, עם האפקטים וכל התפקידים. התבניות מפעילות קטעים מהמיקס ולא תווים בודדים הניתנים לעריכה. קצב הדגימה מותאם ל־31 המקומות; שמע ארוך מדי נדחה.",
    start: "יצירת MOD",
    cancel: "ביטול",
    ack: "עברתי על ההמרה ומקובלות עליי מגבלות MOD.",
    report: "דוח המרה",
    spec: "4 ערוצים · 31 מקומות לדגימות · PCM של 8 סיביות עם סימן · 64 שורות לתבנית · עד 100 תבניות · 65,534 בתים לדגימה · ללא הרחבות. הצליל אינו נשמר ללא אובדן.",
    error:
      "ההמרה נדחתה; שום תו או דגימה לא הוסרו בשתיקה. לרב־קוליות מורכבת בחרו במיקס המוכן, או ייצאו לולאת A/B קצרה יותר.",
    modSamples: "הדגימות בהמרה",
    modPatterns: "התבניות בבנייה",
    modValidate: "קובץ ה־MOD בקריאה חוזרת ובבדיקה",
  },
};

const MODES = {
  en: {
    auto: "Automatic — editable patterns when possible",
    autoHelp:
      "Tries editable patterns first. If the four ProTracker voices or sample limits are exceeded, exports the complete rendered stereo mix instead. The report identifies this conversion; its patterns contain audio blocks, not individual notes.",
    fallback:
      "Automatic conversion used the rendered stereo mix because the editable ProTracker limits were exceeded. All parts are mixed into the audio; individual notes are not editable in this MOD.",
    simplified: "Simplified editable notes (4 voices)",
    reduced: "Simplified notes + reduction to 4 voices",
    simplifiedHelp:
      "One base sample per note, flat envelopes, no sustain pedal or release tails. Keeps note velocities and MIDI volume. Still refuses more than four simultaneous notes; effects and pitch bends are ignored.",
    reducedHelp:
      "Keeps one base sample and every note trigger, but shortens occupied notes and staggers extra chord notes in 10 ms steps to fit four voices. Rhythm and harmony can change. The report gives counts and the largest delay.",
    simpleReport:
      "Simplified editable notes: extra layers, envelopes, sustain pedal, release tails, effects and pitch bends are ignored.",
    techniques: "Tracker techniques — composites and effects",
    techniquesHelp:
      "Recurrent simultaneous sounds can share a composite sample. Four voices, six ticks per row. Drum and bass attacks have priority; ED5 is reserved for pads and slow attacks. Arpeggios and quieter restarts remain available. Rhythm and articulation can change. Samples and volume variants share the 31-slot limit.",
    simpleCounts:
      "{0} triggers retained · {1} layers ignored · {2} shortened notes · {3} delayed starts · maximum delay {4} ms",
  },
  fr: {
    auto: "Automatique — patterns modifiables si possible",
    autoHelp:
      "Essaie d’abord des patterns modifiables. Si les quatre voix de ProTracker ou les limites des échantillons sont dépassées, exporte à la place le mix stéréo complet. Le bilan signale cette conversion ; ses patterns contiennent des blocs audio et non des notes séparées.",
    fallback:
      "La conversion automatique a utilisé le mix stéréo rendu, car les limites modifiables de ProTracker étaient dépassées. Toutes les parties sont mélangées dans le son ; les notes ne sont pas modifiables une à une dans ce MOD.",
    simplified: "Notes modifiables simplifiées (4 voix)",
    reduced: "Notes simplifiées + réduction à 4 voix",
    simplifiedHelp:
      "Un seul échantillon de base par note, enveloppes plates, sans pédale ni résonance. Conserve la vélocité des notes et le volume MIDI. Refuse toujours plus de quatre notes simultanées ; effets et pitch bends sont ignorés.",
    reducedHelp:
      "Conserve un échantillon de base et chaque attaque, mais raccourcit les notes en cours et décale les notes d’accord en trop par pas de 10 ms pour tenir en quatre voix. Le rythme et l’harmonie peuvent changer. Le bilan donne les nombres et le plus grand retard.",
    simpleReport:
      "Notes modifiables simplifiées : les couches supplémentaires, les enveloppes, la pédale, les résonances, les effets et les pitch bends sont ignorés.",
    techniques: "Techniques de tracker — composites et effets",
    techniquesHelp:
      "Les sons simultanés récurrents peuvent partager un échantillon composite. Quatre voix, six ticks par ligne. Les attaques de batterie et de basse sont prioritaires ; ED5 est réservé aux nappes et aux attaques lentes. Arpèges et reprises plus douces restent possibles. Le rythme et l’articulation peuvent changer. Les échantillons et leurs variantes de volume se partagent les 31 emplacements.",
    simpleCounts:
      "{0} attaques conservées · {1} couches ignorées · {2} notes raccourcies · {3} départs retardés · retard maximal {4} ms",
  },
};

defineTexts(TABLE, LABELS);
addTexts(TABLE, MODES);

const FALLBACK = "Full polyphony: preparing the MOD stereo mix";

/** Stages of an export, named as in the labels. */
const stagesIn = (code: LanguageCode) => {
  const { modSamples, modPatterns, modValidate } = LABELS[code === "nb" ? "no" : code];
  const modFallback = code === "fr" ? "Polyphonie complète : préparation du mix stéréo MOD" : FALLBACK;
  return { modAnalysis: STAGES[code].analysis, modSamples, modPatterns, modValidate, modFallback };
};
addStageTexts(inEveryLanguage(stagesIn));

export type ModText = keyof typeof LABELS.en | keyof typeof MODES.en;

/** In the interface language, else in English. */
export const modText = (key: ModText): string => textOf(TABLE, key);

/** Those of the labels. */
export const MOD_LANGUAGES: readonly string[] = Object.keys(LABELS);
