/** Why a start failed, for the activity log in all languages. Some are followed by what was asked for. */
import { defineMessages } from "../platform";

defineMessages({
  fr: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Seules les adresses HTTP(S) sont acceptées. Choisissez vous-même les fichiers locaux.",
    "Credentials are not accepted in startup URLs.":
      "Une adresse de démarrage ne peut contenir ni nom d’utilisateur ni mot de passe.",
    "Startup file exceeds 32 MiB.": "Le fichier dépasse 32 Mio.",
    "Startup file must contain 1 byte to 32 MiB.": "Le fichier est vide ou dépasse 32 Mio.",
    "Invalid compressed ABC.": "Ce lien de partage est incomplet ou endommagé.",
    "Local library unavailable.": "La bibliothèque locale n’est pas disponible.",
    "Unknown library project": "Projet absent de la bibliothèque",
    "Invalid tab-tuning": "Cet accordage ne convient pas à l’instrument",
    "Requested tune does not exist": "Le recueil n’a pas de morceau de ce numéro",
    "MIDI source requested, but this document has no working MIDI.": "Ce document n’a pas de MIDI à jouer.",
    "Unknown follow voice": "Le morceau n’a pas cette voix",
    "Start position is beyond the document duration.": "Le début demandé est après la fin du morceau.",
    "Another MIDI import is running.": "Une autre importation MIDI est en cours.",
  },
  it: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Sono accettati solo indirizzi HTTP(S). I file locali vanno scelti a mano.",
    "Credentials are not accepted in startup URLs.":
      "Un indirizzo di avvio non può contenere nome utente o password.",
    "Startup file exceeds 32 MiB.": "Il file supera 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Il file è vuoto o supera 32 MiB.",
    "Invalid compressed ABC.": "Questo link di condivisione è incompleto o danneggiato.",
    "Local library unavailable.": "La libreria locale non è disponibile.",
    "Unknown library project": "Progetto assente dalla libreria",
    "Invalid tab-tuning": "Questa accordatura non è adatta allo strumento",
    "Requested tune does not exist": "La raccolta non ha un brano con questo numero",
    "MIDI source requested, but this document has no working MIDI.":
      "Questo documento non ha un MIDI da suonare.",
    "Unknown follow voice": "Il brano non ha questa voce",
    "Start position is beyond the document duration.": "L’inizio richiesto è oltre la fine del brano.",
    "Another MIDI import is running.": "È in corso un’altra importazione MIDI.",
  },
  de: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Nur HTTP(S)-Adressen werden geladen. Lokale Dateien wählen Sie bitte selbst aus.",
    "Credentials are not accepted in startup URLs.":
      "Eine Startadresse darf weder Benutzernamen noch Passwort enthalten.",
    "Startup file exceeds 32 MiB.": "Die Datei ist größer als 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Die Datei ist leer oder größer als 32 MiB.",
    "Invalid compressed ABC.": "Dieser Link zum Teilen ist unvollständig oder beschädigt.",
    "Local library unavailable.": "Die lokale Bibliothek ist nicht verfügbar.",
    "Unknown library project": "Kein solches Projekt in der Bibliothek",
    "Invalid tab-tuning": "Diese Stimmung passt nicht zum Instrument",
    "Requested tune does not exist": "Die Sammlung hat kein Stück mit dieser Nummer",
    "MIDI source requested, but this document has no working MIDI.":
      "Zu diesem Dokument gibt es kein MIDI, das gespielt werden könnte.",
    "Unknown follow voice": "Das Stück hat diese Stimme nicht",
    "Start position is beyond the document duration.":
      "Der gewünschte Anfang liegt hinter dem Ende des Stücks.",
    "Another MIDI import is running.": "Es läuft bereits ein MIDI-Import.",
  },
  es: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Solo se admiten direcciones HTTP(S). Elija usted mismo los archivos locales.",
    "Credentials are not accepted in startup URLs.":
      "Una dirección de inicio no puede llevar nombre de usuario ni contraseña.",
    "Startup file exceeds 32 MiB.": "El archivo supera los 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "El archivo está vacío o supera los 32 MiB.",
    "Invalid compressed ABC.": "Este enlace para compartir está incompleto o dañado.",
    "Local library unavailable.": "La biblioteca local no está disponible.",
    "Unknown library project": "No hay tal proyecto en la biblioteca",
    "Invalid tab-tuning": "Esta afinación no corresponde al instrumento",
    "Requested tune does not exist": "La colección no tiene una pieza con ese número",
    "MIDI source requested, but this document has no working MIDI.":
      "Este documento no tiene un MIDI que reproducir.",
    "Unknown follow voice": "La pieza no tiene esa voz",
    "Start position is beyond the document duration.":
      "El comienzo pedido queda después del final de la pieza.",
    "Another MIDI import is running.": "Ya hay otra importación MIDI en curso.",
  },
  pt: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Só são aceites endereços HTTP(S). Escolha você mesmo os ficheiros locais.",
    "Credentials are not accepted in startup URLs.":
      "Um endereço de arranque não pode conter nome de utilizador nem palavra-passe.",
    "Startup file exceeds 32 MiB.": "O ficheiro excede 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "O ficheiro está vazio ou excede 32 MiB.",
    "Invalid compressed ABC.": "Esta ligação de partilha está incompleta ou danificada.",
    "Local library unavailable.": "A biblioteca local não está disponível.",
    "Unknown library project": "Esse projeto não está na biblioteca",
    "Invalid tab-tuning": "Esta afinação não serve para o instrumento",
    "Requested tune does not exist": "A coletânea não tem uma peça com esse número",
    "MIDI source requested, but this document has no working MIDI.":
      "Este documento não tem um MIDI para tocar.",
    "Unknown follow voice": "A peça não tem essa voz",
    "Start position is beyond the document duration.": "O início pedido fica depois do fim da peça.",
    "Another MIDI import is running.": "Já há outra importação MIDI em curso.",
  },
  nl: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Alleen HTTP(S)-adressen worden geladen. Kies lokale bestanden zelf.",
    "Credentials are not accepted in startup URLs.":
      "Een startadres mag geen gebruikersnaam of wachtwoord bevatten.",
    "Startup file exceeds 32 MiB.": "Het bestand is groter dan 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Het bestand is leeg of groter dan 32 MiB.",
    "Invalid compressed ABC.": "Deze deellink is onvolledig of beschadigd.",
    "Local library unavailable.": "De lokale bibliotheek is niet beschikbaar.",
    "Unknown library project": "Dit project staat niet in de bibliotheek",
    "Invalid tab-tuning": "Deze stemming past niet bij het instrument",
    "Requested tune does not exist": "De bundel heeft geen stuk met dit nummer",
    "MIDI source requested, but this document has no working MIDI.":
      "Bij dit document hoort geen MIDI om af te spelen.",
    "Unknown follow voice": "Het stuk heeft deze stem niet",
    "Start position is beyond the document duration.": "Het gevraagde begin ligt na het einde van het stuk.",
    "Another MIDI import is running.": "Er loopt al een andere MIDI-import.",
  },
  da: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Kun HTTP(S)-adresser hentes. Vælg selv lokale filer.",
    "Credentials are not accepted in startup URLs.":
      "En startadresse må ikke indeholde brugernavn eller adgangskode.",
    "Startup file exceeds 32 MiB.": "Filen er større end 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Filen er tom eller større end 32 MiB.",
    "Invalid compressed ABC.": "Dette delingslink er ufuldstændigt eller beskadiget.",
    "Local library unavailable.": "Det lokale bibliotek er ikke tilgængeligt.",
    "Unknown library project": "Projektet findes ikke i biblioteket",
    "Invalid tab-tuning": "Denne stemning passer ikke til instrumentet",
    "Requested tune does not exist": "Samlingen har intet stykke med dette nummer",
    "MIDI source requested, but this document has no working MIDI.":
      "Dokumentet har ingen MIDI, der kan afspilles.",
    "Unknown follow voice": "Stykket har ikke denne stemme",
    "Start position is beyond the document duration.":
      "Den ønskede begyndelse ligger efter stykkets slutning.",
    "Another MIDI import is running.": "En anden MIDI-import er allerede i gang.",
  },
  fi: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Vain HTTP(S)-osoitteet haetaan. Valitse paikalliset tiedostot itse.",
    "Credentials are not accepted in startup URLs.":
      "Käynnistysosoitteessa ei saa olla käyttäjätunnusta eikä salasanaa.",
    "Startup file exceeds 32 MiB.": "Tiedosto on suurempi kuin 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Tiedosto on tyhjä tai suurempi kuin 32 MiB.",
    "Invalid compressed ABC.": "Jakolinkki on vajaa tai vioittunut.",
    "Local library unavailable.": "Paikallinen kirjasto ei ole käytettävissä.",
    "Unknown library project": "Projektia ei ole kirjastossa",
    "Invalid tab-tuning": "Viritys ei sovi soittimeen",
    "Requested tune does not exist": "Kokoelmassa ei ole tämän numeron kappaletta",
    "MIDI source requested, but this document has no working MIDI.": "Asiakirjalla ei ole soitettavaa MIDIä.",
    "Unknown follow voice": "Kappaleessa ei ole tätä ääntä",
    "Start position is beyond the document duration.": "Pyydetty alku on kappaleen lopun jälkeen.",
    "Another MIDI import is running.": "Toinen MIDI-tuonti on kesken.",
  },
  sv: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Endast HTTP(S)-adresser hämtas. Välj lokala filer själv.",
    "Credentials are not accepted in startup URLs.":
      "En startadress får inte innehålla användarnamn eller lösenord.",
    "Startup file exceeds 32 MiB.": "Filen är större än 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Filen är tom eller större än 32 MiB.",
    "Invalid compressed ABC.": "Delningslänken är ofullständig eller skadad.",
    "Local library unavailable.": "Det lokala biblioteket är inte tillgängligt.",
    "Unknown library project": "Projektet finns inte i biblioteket",
    "Invalid tab-tuning": "Stämningen passar inte instrumentet",
    "Requested tune does not exist": "Samlingen har inget stycke med detta nummer",
    "MIDI source requested, but this document has no working MIDI.": "Dokumentet har ingen MIDI att spela.",
    "Unknown follow voice": "Stycket har inte denna stämma",
    "Start position is beyond the document duration.": "Den begärda början ligger efter styckets slut.",
    "Another MIDI import is running.": "En annan MIDI-import pågår redan.",
  },
  nb: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Bare HTTP(S)-adresser hentes. Velg lokale filer selv.",
    "Credentials are not accepted in startup URLs.":
      "En startadresse kan ikke inneholde brukernavn eller passord.",
    "Startup file exceeds 32 MiB.": "Filen er større enn 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Filen er tom eller større enn 32 MiB.",
    "Invalid compressed ABC.": "Delingslenken er ufullstendig eller skadet.",
    "Local library unavailable.": "Det lokale biblioteket er ikke tilgjengelig.",
    "Unknown library project": "Prosjektet finnes ikke i biblioteket",
    "Invalid tab-tuning": "Stemmingen passer ikke til instrumentet",
    "Requested tune does not exist": "Samlingen har ikke noe stykke med dette nummeret",
    "MIDI source requested, but this document has no working MIDI.":
      "Dokumentet har ingen MIDI som kan spilles.",
    "Unknown follow voice": "Stykket har ikke denne stemmen",
    "Start position is beyond the document duration.": "Den ønskede begynnelsen er etter slutten av stykket.",
    "Another MIDI import is running.": "En annen MIDI-import pågår allerede.",
  },
  is: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Aðeins HTTP(S)-vistföng eru sótt. Veldu staðbundnar skrár sjálf(ur).",
    "Credentials are not accepted in startup URLs.":
      "Ræsivistfang má hvorki innihalda notandanafn né lykilorð.",
    "Startup file exceeds 32 MiB.": "Skráin er stærri en 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Skráin er tóm eða stærri en 32 MiB.",
    "Invalid compressed ABC.": "Þessi deilingartengill er ófullkominn eða skemmdur.",
    "Local library unavailable.": "Staðbundna safnið er ekki tiltækt.",
    "Unknown library project": "Verkefnið er ekki í safninu",
    "Invalid tab-tuning": "Þessi stilling passar ekki hljóðfærinu",
    "Requested tune does not exist": "Ekkert lag í bókinni hefur þetta númer",
    "MIDI source requested, but this document has no working MIDI.":
      "Skjalið hefur ekkert MIDI til að spila.",
    "Unknown follow voice": "Lagið hefur ekki þessa rödd",
    "Start position is beyond the document duration.": "Umbeðið upphaf er eftir lok lagsins.",
    "Another MIDI import is running.": "Annar MIDI-innflutningur er í gangi.",
  },
  el: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Υποστηρίζονται μόνο διευθύνσεις HTTP(S). Επιλέξτε εσείς τα τοπικά αρχεία.",
    "Credentials are not accepted in startup URLs.":
      "Μια διεύθυνση εκκίνησης δεν μπορεί να περιέχει όνομα χρήστη ή κωδικό.",
    "Startup file exceeds 32 MiB.": "Το αρχείο ξεπερνά τα 32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "Το αρχείο είναι κενό ή ξεπερνά τα 32 MiB.",
    "Invalid compressed ABC.": "Ο σύνδεσμος κοινοποίησης είναι ελλιπής ή κατεστραμμένος.",
    "Local library unavailable.": "Η τοπική βιβλιοθήκη δεν είναι διαθέσιμη.",
    "Unknown library project": "Το έργο δεν υπάρχει στη βιβλιοθήκη",
    "Invalid tab-tuning": "Αυτό το κούρδισμα δεν ταιριάζει στο όργανο",
    "Requested tune does not exist": "Η συλλογή δεν έχει κομμάτι με αυτόν τον αριθμό",
    "MIDI source requested, but this document has no working MIDI.":
      "Το έγγραφο δεν έχει MIDI για αναπαραγωγή.",
    "Unknown follow voice": "Το κομμάτι δεν έχει αυτή τη φωνή",
    "Start position is beyond the document duration.":
      "Η ζητούμενη αρχή βρίσκεται μετά το τέλος του κομματιού.",
    "Another MIDI import is running.": "Εκτελείται ήδη άλλη εισαγωγή MIDI.",
  },
  tr: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Yalnızca HTTP(S) adresleri yüklenir. Yerel dosyaları kendiniz seçin.",
    "Credentials are not accepted in startup URLs.":
      "Başlangıç adresinde kullanıcı adı veya parola bulunamaz.",
    "Startup file exceeds 32 MiB.": "Dosya 32 MiB’den büyük.",
    "Startup file must contain 1 byte to 32 MiB.": "Dosya boş ya da 32 MiB’den büyük.",
    "Invalid compressed ABC.": "Bu paylaşım bağlantısı eksik veya bozuk.",
    "Local library unavailable.": "Yerel kitaplık kullanılamıyor.",
    "Unknown library project": "Kitaplıkta böyle bir proje yok",
    "Invalid tab-tuning": "Bu akort çalgıya uymuyor",
    "Requested tune does not exist": "Derlemede bu numaralı parça yok",
    "MIDI source requested, but this document has no working MIDI.": "Bu belgenin çalınacak bir MIDI’si yok.",
    "Unknown follow voice": "Parçada bu ses yok",
    "Start position is beyond the document duration.": "İstenen başlangıç parçanın sonundan sonra.",
    "Another MIDI import is running.": "Başka bir MIDI içe aktarma işlemi sürüyor.",
  },
  ru: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "Загружаются только адреса HTTP(S). Локальные файлы выберите сами.",
    "Credentials are not accepted in startup URLs.":
      "Адрес запуска не может содержать имя пользователя или пароль.",
    "Startup file exceeds 32 MiB.": "Файл больше 32 МиБ.",
    "Startup file must contain 1 byte to 32 MiB.": "Файл пуст или больше 32 МиБ.",
    "Invalid compressed ABC.": "Эта ссылка неполна или повреждена.",
    "Local library unavailable.": "Локальная библиотека недоступна.",
    "Unknown library project": "Такого проекта нет в библиотеке",
    "Invalid tab-tuning": "Этот строй не подходит инструменту",
    "Requested tune does not exist": "В сборнике нет пьесы с таким номером",
    "MIDI source requested, but this document has no working MIDI.":
      "У этого документа нет MIDI для воспроизведения.",
    "Unknown follow voice": "В пьесе нет такого голоса",
    "Start position is beyond the document duration.": "Указанное начало находится после конца пьесы.",
    "Another MIDI import is running.": "Уже идёт другой импорт MIDI.",
  },
  zh: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "只能载入 HTTP(S) 地址。本地文件请自行选择。",
    "Credentials are not accepted in startup URLs.": "启动地址不得包含用户名或密码。",
    "Startup file exceeds 32 MiB.": "文件超过 32 MiB。",
    "Startup file must contain 1 byte to 32 MiB.": "文件为空或超过 32 MiB。",
    "Invalid compressed ABC.": "此分享链接不完整或已损坏。",
    "Local library unavailable.": "本地曲库不可用。",
    "Unknown library project": "曲库中没有此项目",
    "Invalid tab-tuning": "此定弦不适合该乐器",
    "Requested tune does not exist": "曲集中没有此编号的乐曲",
    "MIDI source requested, but this document has no working MIDI.": "此文档没有可播放的 MIDI。",
    "Unknown follow voice": "乐曲没有此声部",
    "Start position is beyond the document duration.": "所要求的起点在乐曲结束之后。",
    "Another MIDI import is running.": "另一个 MIDI 导入正在进行。",
  },
  ja: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "読み込めるのは HTTP(S) のアドレスだけです。ローカルファイルはご自分で選んでください。",
    "Credentials are not accepted in startup URLs.":
      "起動アドレスにユーザー名やパスワードを含めることはできません。",
    "Startup file exceeds 32 MiB.": "ファイルが 32 MiB を超えています。",
    "Startup file must contain 1 byte to 32 MiB.": "ファイルが空か、32 MiB を超えています。",
    "Invalid compressed ABC.": "この共有リンクは不完全か、壊れています。",
    "Local library unavailable.": "ローカルライブラリを利用できません。",
    "Unknown library project": "ライブラリにこのプロジェクトはありません",
    "Invalid tab-tuning": "この調弦は楽器に合いません",
    "Requested tune does not exist": "曲集にこの番号の曲はありません",
    "MIDI source requested, but this document has no working MIDI.":
      "この文書には再生できる MIDI がありません。",
    "Unknown follow voice": "この曲にその声部はありません",
    "Start position is beyond the document duration.": "指定された開始位置は曲の終わりより後です。",
    "Another MIDI import is running.": "別の MIDI の読み込みが進行中です。",
  },
  ko: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "HTTP(S) 주소만 불러올 수 있습니다. 로컬 파일은 직접 선택하세요.",
    "Credentials are not accepted in startup URLs.":
      "시작 주소에는 사용자 이름이나 비밀번호를 넣을 수 없습니다.",
    "Startup file exceeds 32 MiB.": "파일이 32 MiB를 넘습니다.",
    "Startup file must contain 1 byte to 32 MiB.": "파일이 비어 있거나 32 MiB를 넘습니다.",
    "Invalid compressed ABC.": "이 공유 링크는 불완전하거나 손상되었습니다.",
    "Local library unavailable.": "로컬 보관함을 사용할 수 없습니다.",
    "Unknown library project": "보관함에 이 프로젝트가 없습니다",
    "Invalid tab-tuning": "이 조율은 악기에 맞지 않습니다",
    "Requested tune does not exist": "곡집에 이 번호의 곡이 없습니다",
    "MIDI source requested, but this document has no working MIDI.": "이 문서에는 재생할 MIDI가 없습니다.",
    "Unknown follow voice": "곡에 이 성부가 없습니다",
    "Start position is beyond the document duration.": "요청한 시작 위치가 곡의 끝보다 뒤입니다.",
    "Another MIDI import is running.": "다른 MIDI 가져오기가 진행 중입니다.",
  },
  ar: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "تُحمَّل عناوين HTTP(S) فقط. اختر الملفات المحلية بنفسك.",
    "Credentials are not accepted in startup URLs.": "لا يجوز أن يحوي عنوان البدء اسم مستخدم أو كلمة مرور.",
    "Startup file exceeds 32 MiB.": "يتجاوز الملف 32 ميبيبايت.",
    "Startup file must contain 1 byte to 32 MiB.": "الملف فارغ أو يتجاوز 32 ميبيبايت.",
    "Invalid compressed ABC.": "رابط المشاركة هذا ناقص أو تالف.",
    "Local library unavailable.": "المكتبة المحلية غير متاحة.",
    "Unknown library project": "لا يوجد هذا المشروع في المكتبة",
    "Invalid tab-tuning": "لا يناسب هذا الدوزان الآلة",
    "Requested tune does not exist": "لا يوجد في المجموعة لحن بهذا الرقم",
    "MIDI source requested, but this document has no working MIDI.": "ليس لهذا المستند ملف MIDI يمكن تشغيله.",
    "Unknown follow voice": "ليس في اللحن هذا الصوت",
    "Start position is beyond the document duration.": "البداية المطلوبة تقع بعد نهاية اللحن.",
    "Another MIDI import is running.": "هناك استيراد MIDI آخر قيد التنفيذ.",
  },
  he: {
    "Only HTTP(S) file URLs are supported. Use a local picker for local files.":
      "נטענות רק כתובות HTTP(S). קבצים מקומיים יש לבחור בעצמכם.",
    "Credentials are not accepted in startup URLs.": "כתובת הפעלה אינה יכולה לכלול שם משתמש או סיסמה.",
    "Startup file exceeds 32 MiB.": "הקובץ גדול מ־32 MiB.",
    "Startup file must contain 1 byte to 32 MiB.": "הקובץ ריק או גדול מ־32 MiB.",
    "Invalid compressed ABC.": "קישור השיתוף הזה חלקי או פגום.",
    "Local library unavailable.": "הספרייה המקומית אינה זמינה.",
    "Unknown library project": "אין פרויקט כזה בספרייה",
    "Invalid tab-tuning": "הכוונון הזה אינו מתאים לכלי",
    "Requested tune does not exist": "אין באוסף לחן שזה מספרו",
    "MIDI source requested, but this document has no working MIDI.": "למסמך הזה אין MIDI לנגינה.",
    "Unknown follow voice": "אין בלחן הקול הזה",
    "Start position is beyond the document duration.": "ההתחלה המבוקשת היא אחרי סוף הלחן.",
    "Another MIDI import is running.": "ייבוא MIDI אחר כבר מתבצע.",
  },
});
