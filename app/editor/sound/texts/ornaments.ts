/** What the editor and its lessons say about played ornaments. */
import type { LanguageCode } from "../../platform/localization/languages";

export interface OrnamentTexts {
  readonly title: string;
  readonly label: string;
  readonly help: string;
}

export const OrnamentLocales: Readonly<Record<LanguageCode, OrnamentTexts>> = {
  en: {
    title: "Ornament playback",
    label: "Play ornaments",
    help: "Select ABC as the playback source; raw imported MIDI has no ornament signs. Play ornaments enables the same interpretation in the editor and HTML Lesson. ~ and !roll! play main–upper–main–lower–main, with short cuts. T / !trill! and extended trills alternate with the upper neighbour; mordents and turns use the appropriate neighbours. Key signatures, current accidentals and transposition determine auxiliary pitches. Arpeggios spread chords upwards. Ornaments fit inside the written duration, including tuplets and ties: repeats, A/B loops and score following keep their timing. Exercises require the written notes, not generated auxiliaries. Disable the option to hear the plain melody. Fermatas and bowing marks remain engraved without automatic tempo holds. Interpretation varies by instrument and tradition; write explicit notes for a different realization. Re-export older lessons. Startup: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  fr: {
    title: "Lecture des ornements",
    label: "Jouer les ornements",
    help: "Choisissez ABC comme source de lecture ; un MIDI importé tel quel n’a pas de signes d’ornement. « Jouer les ornements » donne la même interprétation dans l’éditeur et dans la leçon HTML. ~ et !roll! jouent principale–supérieure–principale–inférieure–principale, avec de brèves coupures. T / !trill! et les trilles prolongés alternent avec la note supérieure ; mordants et gruppettos prennent les notes voisines qui conviennent. L’armure, les altérations en vigueur et la transposition déterminent les notes auxiliaires. Les arpèges déploient les accords vers le haut. Les ornements tiennent dans la durée écrite, n-olets et liaisons compris : reprises, boucles A/B et suivi de la partition gardent leur minutage. Les exercices demandent les notes écrites, non les auxiliaires ajoutées. Désactivez l’option pour entendre la mélodie simple. Points d’orgue et coups d’archet restent gravés, sans suspension automatique du tempo. L’interprétation varie selon l’instrument et la tradition ; écrivez les notes pour une autre réalisation. Réexportez les leçons plus anciennes. Démarrage : ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  it: {
    title: "Riproduzione degli abbellimenti",
    label: "Suona gli abbellimenti",
    help: "Scegli ABC come sorgente di riproduzione; un MIDI importato così com’è non ha segni di abbellimento. «Suona gli abbellimenti» dà la stessa interpretazione nell’editor e nella lezione HTML. ~ e !roll! suonano principale–superiore–principale–inferiore–principale, con brevi tagli. T / !trill! e i trilli prolungati alternano con la nota superiore; mordenti e gruppetti usano le note vicine adatte. Armatura, alterazioni in vigore e trasposizione determinano le note ausiliarie. Gli arpeggi aprono gli accordi verso l’alto. Gli abbellimenti stanno nella durata scritta, compresi gruppi irregolari e legature: ritornelli, loop A/B e inseguimento dello spartito mantengono i tempi. Gli esercizi chiedono le note scritte, non le ausiliarie generate. Disattiva l’opzione per sentire la melodia semplice. Corone e arcate restano nello spartito senza sospensioni automatiche del tempo. L’interpretazione varia secondo lo strumento e la tradizione; scrivi le note per un’altra realizzazione. Riesporta le lezioni più vecchie. Avvio: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  de: {
    title: "Wiedergabe der Verzierungen",
    label: "Verzierungen",
    help: "Wähle ABC als Quelle der Wiedergabe; unverändert importiertes MIDI hat keine Verzierungszeichen. „Verzierungen“ gilt im Editor und in der HTML-Lektion gleich. ~ und !roll! spielen Haupt–obere–Haupt–untere–Hauptnote mit kurzen Schnitten. T / !trill! und längere Triller wechseln mit der oberen Nebennote; Mordente und Doppelschläge nehmen die passenden Nebennoten. Vorzeichnung, geltende Vorzeichen und Transposition bestimmen deren Höhe. Arpeggien öffnen Akkorde nach oben. Verzierungen bleiben in der notierten Dauer, auch bei Triolen und Haltebögen: Wiederholungen, A/B-Schleifen und das Mitlaufen der Noten behalten ihre Zeiten. Übungen verlangen die geschriebenen Noten, nicht die erzeugten Nebennoten. Ausgeschaltet erklingt die schlichte Melodie. Fermaten und Strichzeichen bleiben im Notenbild, ohne das Tempo anzuhalten. Die Ausführung hängt von Instrument und Tradition ab; für eine andere schreibe die Noten aus. Exportiere ältere Lektionen neu. Start: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  es: {
    title: "Reproducción de adornos",
    label: "Tocar adornos",
    help: "Elige ABC como fuente de reproducción; un MIDI importado tal cual no tiene signos de adorno. «Tocar adornos» da la misma interpretación en el editor y en la lección HTML. ~ y !roll! tocan principal–superior–principal–inferior–principal, con cortes breves. T / !trill! y los trinos prolongados alternan con la nota superior; mordentes y grupetos usan las notas vecinas adecuadas. La armadura, las alteraciones vigentes y el transporte determinan las notas auxiliares. Los arpegios despliegan los acordes hacia arriba. Los adornos caben en la duración escrita, incluidos grupos irregulares y ligaduras: repeticiones, bucles A/B y seguimiento de la partitura conservan sus tiempos. Los ejercicios piden las notas escritas, no las auxiliares generadas. Desactiva la opción para oír la melodía sola. Calderones y arcos siguen impresos sin detener el tempo. La interpretación varía según el instrumento y la tradición; escribe las notas para otra realización. Vuelve a exportar las lecciones antiguas. Inicio: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  pt: {
    title: "Reprodução de ornamentos",
    label: "Tocar ornamentos",
    help: "Escolha ABC como fonte de reprodução; um MIDI importado tal como está não tem sinais de ornamento. «Tocar ornamentos» dá a mesma interpretação no editor e na lição HTML. ~ e !roll! tocam principal–superior–principal–inferior–principal, com cortes curtos. T / !trill! e os trilos prolongados alternam com a nota superior; mordentes e grupetos usam as notas vizinhas adequadas. A armação de clave, os acidentes em vigor e a transposição determinam as notas auxiliares. Os arpejos abrem os acordes para cima. Os ornamentos cabem na duração escrita, incluindo quiálteras e ligaduras: repetições, ciclos A/B e acompanhamento da partitura mantêm os tempos. Os exercícios pedem as notas escritas, não as auxiliares geradas. Desative a opção para ouvir a melodia simples. Fermatas e arcadas continuam na partitura sem suspender o andamento. A interpretação varia com o instrumento e a tradição; escreva as notas para outra realização. Exporte de novo as lições mais antigas. Arranque: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  nl: {
    title: "Versieringen afspelen",
    label: "Versieringen",
    help: "Kies ABC als bron; onbewerkt geïmporteerde MIDI heeft geen versieringstekens. ‘Versieringen’ geeft dezelfde uitvoering in de editor en in de HTML-les. ~ en !roll! spelen hoofd–boven–hoofd–onder–hoofdnoot, met korte onderbrekingen. T / !trill! en lange trillers wisselen af met de bovennoot; mordenten en dubbelslagen gebruiken de passende nevennoten. Voortekening, geldende voortekens en transpositie bepalen de nevennoten. Arpeggio’s spreiden akkoorden omhoog. Versieringen passen in de genoteerde duur, ook bij antimetrische figuren en overbindingen: herhalingen, A/B-lussen en het volgen van de partituur houden hun tijden. Oefeningen vragen de geschreven noten, niet de toegevoegde nevennoten. Zet de optie uit om de kale melodie te horen. Fermates en streektekens blijven staan zonder het tempo op te houden. De uitvoering verschilt per instrument en traditie; schrijf de noten uit voor een andere. Exporteer oudere lessen opnieuw. Start: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  da: {
    title: "Afspilning af ornamenter",
    label: "Spil ornamenter",
    help: "Vælg ABC som kilde; uændret importeret MIDI har ingen ornamenttegn. “Spil ornamenter” giver samme udførelse i editoren og i HTML-lektionen. ~ og !roll! spiller hoved–over–hoved–under–hovednode med korte afbrydelser. T / !trill! og lange triller veksler med overnoden; mordenter og dobbeltslag bruger de passende nabonoder. Faste fortegn, gældende fortegn og transponering bestemmer nabotonerne. Arpeggioer breder akkorder ud opad. Ornamenter holder sig inden for den skrevne varighed, også ved trioler og bindebuer: gentagelser, A/B-loops og følgning af partituret beholder deres tider. Øvelser kræver de skrevne noder, ikke de tilføjede. Slå valget fra for at høre den rene melodi. Fermater og buestrøg står i noden uden at holde tempoet tilbage. Udførelsen varierer med instrument og tradition; skriv noderne ud for en anden. Eksportér ældre lektioner igen. Start: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  fi: {
    title: "Koristeiden toisto",
    label: "Soita koristeet",
    help: "Valitse toiston lähteeksi ABC; sellaisenaan tuodussa MIDI-tiedostossa ei ole koristemerkkejä. ”Soita koristeet” antaa saman tulkinnan editorissa ja HTML-oppitunnissa. ~ ja !roll! soittavat pää–ylä–pää–ala–päänuotin lyhyin katkoin. T / !trill! ja pitkät trillit vuorottelevat ylemmän sivunuotin kanssa; mordentit ja gruppetot käyttävät sopivia sivunuotteja. Sävellajin etumerkit, voimassa olevat tilapäiset merkit ja transponointi määräävät sivunuotit. Arpeggiot levittävät soinnut ylöspäin. Koristeet mahtuvat kirjoitettuun kestoon, myös trioleissa ja sidekaarissa: kertaukset, A/B-silmukat ja nuottien seuraaminen pitävät aikansa. Harjoitukset vaativat kirjoitetut nuotit, eivät lisättyjä sivunuotteja. Poista valinta kuullaksesi pelkän melodian. Fermaatit ja jousitusmerkit jäävät nuottikuvaan pysäyttämättä tempoa. Tulkinta vaihtelee soittimen ja perinteen mukaan; kirjoita nuotit auki, jos haluat toisen. Vie vanhemmat oppitunnit uudelleen. Käynnistys: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  sv: {
    title: "Uppspelning av ornament",
    label: "Spela ornament",
    help: "Välj ABC som källa; oförändrad importerad MIDI har inga ornamenttecken. ”Spela ornament” ger samma utförande i editorn och i HTML-lektionen. ~ och !roll! spelar huvud–övre–huvud–undre–huvudton med korta avbrott. T / !trill! och långa drillar växlar med övre grannton; mordenter och dubbelslag använder passande granntoner. Tonart, gällande förtecken och transponering bestämmer granntonerna. Arpeggion bryter ackord uppåt. Ornamenten ryms i den skrivna längden, även i trioler och med bindebågar: repriser, A/B-slingor och partiturföljning behåller sina tider. Övningar kräver de skrivna noterna, inte de tillagda. Stäng av valet för att höra den rena melodin. Fermater och stråktecken står kvar utan att hålla upp tempot. Utförandet varierar med instrument och tradition; skriv ut noterna för ett annat. Exportera äldre lektioner på nytt. Start: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  nb: {
    title: "Avspilling av ornamenter",
    label: "Spill ornamenter",
    help: "Velg ABC som kilde; uendret importert MIDI har ingen ornamenttegn. «Spill ornamenter» gir samme utførelse i editoren og i HTML-leksjonen. ~ og !roll! spiller hoved–over–hoved–under–hovednote med korte avbrudd. T / !trill! og lange triller veksler med overnoten; mordenter og dobbeltslag bruker passende nabonoter. Faste fortegn, gjeldende fortegn og transponering bestemmer nabotonene. Arpeggioer bryter akkorder oppover. Ornamentene holder seg innenfor skrevet varighet, også i trioler og med bindebuer: repetisjoner, A/B-sløyfer og følging av partituret beholder tidene sine. Øvelser krever de skrevne notene, ikke de tilføyde. Slå av valget for å høre den rene melodien. Fermater og buestrøk står i noten uten å holde tempoet tilbake. Utførelsen varierer med instrument og tradisjon; skriv ut notene for en annen. Eksporter eldre leksjoner på nytt. Oppstart: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  is: {
    title: "Spilun skrauts",
    label: "Spila skraut",
    help: "Veldu ABC sem uppruna spilunar; MIDI sem flutt er inn óbreytt hefur engin skrauttákn. „Spila skraut“ gefur sömu túlkun í ritlinum og í HTML-kennslustund. ~ og !roll! spila aðal–efri–aðal–neðri–aðalnótu með stuttum skilum. T / !trill! og langar trillur skiptast á við efri grannnótu; mordentar og tvíslög nota viðeigandi grannnótur. Föst formerki, gildandi formerki og tónflutningur ráða grannnótunum. Arpeggíó opna hljóma upp á við. Skrautið rúmast í ritaðri lengd, líka í þríólum og með tengibogum: endurtekningar, A/B-lykkjur og eftirfylgd nótna halda tíma sínum. Æfingar krefjast rituðu nótnanna, ekki þeirra sem bætast við. Slökktu á valinu til að heyra laglínuna eina. Fermötur og bogastrok standa áfram án þess að stöðva hraðann. Túlkun fer eftir hljóðfæri og hefð; skrifaðu nóturnar út fyrir aðra. Flyttu eldri kennslustundir út aftur. Ræsing: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  el: {
    title: "Αναπαραγωγή στολιδιών",
    label: "Στολίδια",
    help: "Επιλέξτε ABC ως πηγή αναπαραγωγής· το MIDI που εισάγεται ως έχει δεν έχει σημεία στολιδιών. Τα «Στολίδια» δίνουν την ίδια ερμηνεία στον επεξεργαστή και στο μάθημα HTML. Τα ~ και !roll! παίζουν κύρια–πάνω–κύρια–κάτω–κύρια, με σύντομες διακοπές. Το T / !trill! και οι μακριές τρίλιες εναλλάσσονται με την πάνω γειτονική νότα· μορντέντα και γκρουπέτα παίρνουν τις κατάλληλες γειτονικές. Ο οπλισμός, οι ισχύουσες αλλοιώσεις και η μεταφορά ορίζουν τις βοηθητικές νότες. Τα αρπίσματα ανοίγουν τις συγχορδίες προς τα πάνω. Τα στολίδια χωρούν στη γραμμένη διάρκεια, μαζί με τρίηχα και συζεύξεις: επαναλήψεις, βρόχοι A/B και παρακολούθηση της παρτιτούρας κρατούν τους χρόνους τους. Οι ασκήσεις ζητούν τις γραμμένες νότες, όχι τις πρόσθετες. Απενεργοποιήστε την επιλογή για να ακούσετε τη σκέτη μελωδία. Κορώνες και δοξαριές μένουν στην παρτιτούρα χωρίς να σταματούν το τέμπο. Η ερμηνεία διαφέρει ανά όργανο και παράδοση· γράψτε τις νότες για μια άλλη. Εξαγάγετε ξανά παλαιότερα μαθήματα. Εκκίνηση: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  tr: {
    title: "Süslemelerin çalınması",
    label: "Süslemeler",
    help: "Çalma kaynağı olarak ABC’yi seçin; olduğu gibi içe aktarılan MIDI’de süsleme işareti yoktur. “Süslemeler” düzenleyicide ve HTML dersinde aynı yorumu verir. ~ ve !roll! ana–üst–ana–alt–ana notayı kısa kesintilerle çalar. T / !trill! ve uzun triller üst komşu notayla değişir; mordan ve grupetto uygun komşu notaları kullanır. Donanım, geçerli arızalar ve transpoze yardımcı notaları belirler. Arpejler akorları yukarı doğru açar. Süslemeler, üçlemeler ve bağlar dahil, yazılı sürenin içinde kalır: tekrarlar, A/B döngüleri ve partisyon takibi zamanını korur. Alıştırmalar eklenen notaları değil, yazılı notaları ister. Yalın ezgiyi duymak için seçeneği kapatın. Puandorglar ve yay işaretleri tempoyu durdurmadan yerinde kalır. Yorum çalgıya ve geleneğe göre değişir; başka bir yorum için notaları açık yazın. Eski dersleri yeniden dışa aktarın. Başlangıç: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  ru: {
    title: "Исполнение украшений",
    label: "Украшения",
    help: "Выберите ABC источником воспроизведения; в исходном импортированном MIDI нет знаков украшений. «Украшения» дают одинаковое исполнение в редакторе и в HTML-уроке. ~ и !roll! играют главную–верхнюю–главную–нижнюю–главную ноту с короткими цезурами. T / !trill! и длинные трели чередуются с верхней соседней нотой; морденты и группетто берут подходящие соседние. Ключевые знаки, действующие случайные знаки и транспозиция определяют вспомогательные ноты. Арпеджио раскрывают аккорды вверх. Украшения укладываются в записанную длительность, включая триоли и лиги: повторы, циклы A/B и слежение за нотами сохраняют время. Упражнения требуют записанных нот, а не добавленных. Отключите параметр, чтобы услышать простую мелодию. Ферматы и штрихи смычка остаются в нотах, не задерживая темп. Исполнение зависит от инструмента и традиции; для иного выпишите ноты. Старые уроки экспортируйте заново. Запуск: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  zh: {
    title: "装饰音播放",
    label: "播放装饰音",
    help: "请选择 ABC 作为播放源；原样导入的 MIDI 没有装饰音记号。“播放装饰音”在编辑器和 HTML 课程中采用同样的演奏方式。~ 和 !roll! 演奏主音–上邻音–主音–下邻音–主音，中间有短促的断开。T / !trill! 和延长颤音与上邻音交替；波音和回音使用相应的邻音。调号、当前临时记号和移调决定辅助音高。琶音自下而上展开和弦。装饰音保持在所写时值之内，包括连音和延音线：反复、A/B 循环和乐谱跟随的时间不变。练习要求弹奏写出的音符，而不是生成的辅助音。关闭此选项可听到单纯的旋律。延长记号和弓法记号保留在谱面上，不会自动停顿。演奏方式因乐器和传统而异；如需其他奏法，请写出具体音符。较早的课程请重新导出。启动参数：ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  ja: {
    title: "装飾音の再生",
    label: "装飾音を鳴らす",
    help: "再生元に ABC を選んでください。そのまま取り込んだ MIDI には装飾記号がありません。「装飾音を鳴らす」はエディターと HTML レッスンで同じ奏法になります。~ と !roll! は主音–上–主音–下–主音を短い切れ目を入れて演奏します。T / !trill! と長いトリルは上の隣接音と交替し、モルデントとターンは適切な隣接音を使います。調号、有効な臨時記号、移調が補助音の高さを決めます。アルペジオは和音を下から上へ広げます。装飾音は連符やタイも含め書かれた長さに収まるので、反復、A/B ループ、楽譜の追従のタイミングは変わりません。練習では生成された補助音ではなく書かれた音符が求められます。オフにすると素の旋律が聞こえます。フェルマータと運弓記号は表示されますが、テンポは自動では止まりません。奏法は楽器や伝統によって異なります。別の奏法には音符を書き出してください。古いレッスンは書き出し直してください。起動：ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  ko: {
    title: "꾸밈음 재생",
    label: "꾸밈음 연주",
    help: "재생 원본으로 ABC를 선택하세요. 그대로 가져온 MIDI에는 꾸밈음 기호가 없습니다. “꾸밈음 연주”는 편집기와 HTML 레슨에서 같은 해석을 들려줍니다. ~와 !roll!은 본음–윗음–본음–아랫음–본음을 짧게 끊어 연주합니다. T / !trill!과 긴 트릴은 윗이웃음과 번갈아 나오고, 모르덴트와 턴은 알맞은 이웃음을 씁니다. 조표, 현재 임시표, 조옮김이 보조음의 높이를 정합니다. 아르페지오는 화음을 위로 펼칩니다. 꾸밈음은 잇단음표와 붙임줄을 포함해 적힌 길이 안에 들어가므로 반복, A/B 반복 구간, 악보 따라가기의 시간이 유지됩니다. 연습은 만들어진 보조음이 아니라 적힌 음표를 요구합니다. 꾸밈없는 선율을 들으려면 이 옵션을 끄세요. 늘임표와 활 기호는 표시되지만 빠르기를 멈추지 않습니다. 해석은 악기와 전통에 따라 다릅니다. 다른 연주를 원하면 음표를 직접 적으세요. 오래된 레슨은 다시 내보내세요. 시작: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  ar: {
    title: "عزف الزخارف",
    label: "عزف الزخارف",
    help: "اختر ABC مصدرًا للتشغيل؛ فملف MIDI المستورد كما هو لا يحمل علامات زخرفة. يعطي «عزف الزخارف» الأداء نفسه في المحرر وفي درس HTML. تعزف ~ و!roll! الأساسية–العليا–الأساسية–السفلى–الأساسية بقطعات قصيرة. تتناوب T / !trill! والترعيدات الطويلة مع النغمة المجاورة العليا؛ وتستخدم الموردنت والغروبيتو النغمات المجاورة المناسبة. يحدد دليل المقام وعلامات التحويل السارية والتصوير النغمات المساعدة. تنشر الأربيجيو التآلفات صعودًا. تبقى الزخارف ضمن المدة المكتوبة، بما فيها الثلثيات والروابط الزمنية: فتحافظ الإعادات ومقاطع A/B وتتبع النوتة على توقيتها. تتطلب التمارين النغمات المكتوبة لا المساعدة المضافة. عطّل الخيار لسماع اللحن البسيط. تبقى علامات الإطالة والقوس مرسومة دون إيقاف السرعة. يختلف الأداء باختلاف الآلة والتقليد؛ اكتب النغمات صراحة لأداء آخر. أعد تصدير الدروس القديمة. بدء التشغيل: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
  he: {
    title: "ניגון קישוטים",
    label: "ניגון קישוטים",
    help: "יש לבחור ב־ABC כמקור הניגון; ב־MIDI שיובא כמות שהוא אין סימני קישוט. ״ניגון קישוטים״ נותן אותו ביצוע בעורך ובשיעור HTML. ~ ו־!roll! מנגנים ראשי–עליון–ראשי–תחתון–ראשי, עם הפסקות קצרות. T / !trill! וטרילים ארוכים מתחלפים עם השכן העליון; מורדנטים וגרופטו משתמשים בצלילים השכנים המתאימים. סימני המפתח, סימני ההיתק התקפים והטרנספוזיציה קובעים את צלילי העזר. ארפג׳ו פורש אקורדים כלפי מעלה. הקישוטים נכנסים במשך הכתוב, כולל טריולות וקשתות משך: חזרות, לולאות A/B ומעקב אחר הפרטיטורה שומרים על זמניהם. התרגילים דורשים את התווים הכתובים, לא את צלילי העזר. כיבוי האפשרות משמיע את המנגינה הפשוטה. פרמטות וסימני קשת נשארים בתווים בלי לעצור את המפעם. הביצוע משתנה לפי הכלי והמסורת; לביצוע אחר יש לכתוב את התווים במפורש. יש לייצא מחדש שיעורים ישנים. הפעלה: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
  },
};
