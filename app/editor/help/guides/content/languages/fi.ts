/*
 * Supplies the Finnish wording of a user guide as one constant object, with no logic and no state.
 * Short structural parts, the hero lines and the lesson captions, sit under fixed names, while the
 * running text sits in a flat map whose keys are the English wording and whose values are the
 * Finnish. That map serves several guides at once: the user guide, then the desktop, instrument
 * and MCP guides, and the technical reference, so a word such as "Piano" has one entry for them
 * all. The import is type-only and disappears at compile time, leaving the module without runtime
 * dependencies.
 */
import type { CompleteTranslation } from "../types";

/**
 * The annotation makes the compiler check this literal against the shared type. Keys under texts
 * must match the English character for character, including curly quotes, the ellipsis and ”×”;
 * rewording a key makes it a different entry, and repeating one is a compile error. Values are
 * inflected for their place: "säädintä" is the partitive that follows a number, as in "5
 * säädintä", and "haulle" means "for the search", so neither works as a standalone label. Counts
 * are spelled out within sentences, such as seventeen palettes as "seitsemästätoista", so a
 * changed count means editing key and value together. The first two hero strings read as one
 * sentence, so their order matters.
 */
export const fi: CompleteTranslation = {
  hero: ["Ensimmäisestä nuotista", "valmiiseen kappaleeseen.", "Windows 64-bittinen · Asennusohjelma ↓"],
  lesson: {
    language: "Harjoituksia käsittelevän luvun kieli",
    title: "HTML-oppitunti: opi nuottien avulla",
    startup: "Avaa sopivilla asetuksilla",
    captions: {
      focus: "Nuotit · kaksi riviä kerrallaan",
      recorder: "Barokkinokkahuilu · C · Piano",
      tab: "Tabulatuuri · Kitara",
      drums: "Lyömäsoittimet",
      console: "Käynnistyskonsoli",
      status: "Toiston tila",
    },
  },
  texts: {
    Language: "Kieli",
    "Current palette:": "Valittu paletti:",
    controls: "säädintä",
    matching: "haulle",
    "Try a shorter term.": "Kokeile lyhyempää sanaa.",
    "Velmora user guide": "Velmoran käyttöopas",
    Velmora: "Velmora",
    "Open the editor": "Avaa editori",
    Appearance: "Ulkoasu",
    Workspace: "Työtila",
    "Writing ABC": "ABC:n kirjoittaminen",
    Annotations: "Merkinnät",
    "Importing files and recordings": "Tiedostojen ja äänitteiden tuonti",
    Exporting: "Vienti",
    "Tracker modules": "Tracker-moduulit",
    "Library and recovery": "Kirjasto ja palautus",
    "Find a control": "Etsi säädin",
    "Remote control": "Etäohjaus",
    "Desktop edition": "Työpöytäversio",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora muuttaa ABC-tekstin nuoteiksi, soittaa ne ja antaa sinun muokata niitä siinä näkymässä, jossa työskentelet mieluiten. Kaikki toimii omalla tietokoneellasi.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "Editori: ABC-teksti vasemmalla, nuotit oikealla, toiston painikkeet ylhäällä",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Valitse yksi seitsemästätoista paletista. Alla olevat painikkeet näyttävät ne tällä sivulla; editorissa ne ovat logon takana kohdassa ”Käyttöliittymän tyyli”.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "Samasta valikosta säädetään käyttöliittymän koko. Oikean yläkulman kielivalikossa on kaksikymmentä kieltä, ja valinta vaihtaa koko editorin kielen kerralla.",
    "The editor in a dark palette": "Editori tummassa paletissa",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "Perinteisessä asettelussa on kaksi paneelia: ABC-teksti ja sen vieressä nuotit, pianorulla tai tracker. Studioasettelu näyttää kaikki neljä yhtä aikaa. Valitse asettelu logon takana olevasta valikosta.",
    "The studio layout: text, score, piano roll and tracker together":
      "Studioasettelu: teksti, nuotit, pianorulla ja tracker yhdessä",
    "Drag the boundary between two panes to change their sizes.":
      "Muuta paneelien kokoa vetämällä niiden välistä rajaa.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "Paneelin ikkunapainike avaa sen omaan ikkunaan, vaikka toiselle näytölle, jos sinulla on sellainen.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "Logon takana olevassa valikossa ovat myös koko näyttö, pienet ikkunat ja oletusasettelu.",
    "When the editor is slow": "Kun editori on hidas",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "Säästötila keventää työtä musiikin soidessa. Jos haluat tietää, mihin aika kuluu, tallenna suorituskykyprofiili: työskentele hetki tavalliseen tapaan, lopeta tallennus ja lue neuvot.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Kirjoita tai liitä ABC:tä tekstipaneeliin. Nuotit päivittyvät kirjoittaessasi, ja nuotin napsautus löytää sen paikan tekstistä.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "”Mallit” aloittaa kappaleen: asteikon, laulun, reelin, duon tai trion.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "”Paletti” kirjoittaa puolestasi nuotit, etumerkit, kestot ja tahtiviivat.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "”Sanat” pitää säkeistöt riveittäin melodian alla.",
    "“Transpose” moves the whole tune by semitones.":
      "”Transponoi” siirtää koko kappaletta puolisävelaskelin.",
    "“Harmonize” proposes chord symbols above the melody.":
      "”Soinnuta” ehdottaa sointumerkkejä melodian yläpuolelle.",
    "“Validate” checks the text without rewriting it.": "”Tarkista” tutkii tekstin muuttamatta sitä.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Tiedostossa voi olla monta kappaletta. Tekstin yläpuolella olevasta luettelosta valitset sen, jonka näet ja kuulet.",
    "In the score": "Nuottikuvassa",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Valitse nuotti ja nosta tai laske sitä ylennys- ja alennuspainikkeilla tai Alt- ja nuolinäppäimillä. ”Asetukset” säätää nuottien kokoa, swingiä ja sointukaaviota.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Valitse kohtaan ”Notaatio” tabulatuuri ja sitten kitara tai basso. Editori ehdottaa jokaiselle nuotille kielen ja nauhan, myös omassa virityksessäsi.",
    "Tablature of the followed voice": "Seurattavan stemman tabulatuuri",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "”Merkitse” avaa paletin, jossa on sormituksia, dynamiikkaa, artikulaatiota, hengityksiä, koristeita, tempomerkintöjä, nuolia ja vapaata tekstiä. Valitse merkki ja napsauta paikkaa, johon se kuuluu.",
    "The palette of annotations beside the score": "Merkintöjen paletti nuottien vieressä",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Merkintä on kiinni nuotissaan ja liikkuu sen mukana. Vedä se toiseen paikkaan. Napsauta sitä hiiren oikealla painikkeella, kun haluat muuttaa sen tekstiä, monistaa sen tai poistaa sen.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "”Automerkinnät” ehdottaa jaksojen kirjaimia, fraaseja, dynamiikkaa, huippukohtaa, hengityksiä ja sormituksia. ”Automaattiset pois” poistaa ne ja jättää omasi.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Jokainen palkki on nuotti: paikka on aika ja korkeus sävelkorkeus. Täällä tekemäsi muutokset kirjoitetaan takaisin ABC-tekstiin.",
    "The piano roll": "Pianorulla",
    "Click a note": "Napsauta nuottia",
    "Selects it; with Shift, adds it to the selection.":
      "Valitsee sen; Shift-näppäimen kanssa lisää sen valintaan.",
    "Drag a note": "Vedä nuottia",
    "Moves it in time and pitch.": "Siirtää sitä ajassa ja sävelkorkeudessa.",
    "Drag its right edge": "Vedä sen oikeaa reunaa",
    "Changes its length.": "Muuttaa sen pituutta.",
    "Double-click an empty place": "Kaksoisnapsauta tyhjää kohtaa",
    "Adds a note.": "Lisää nuotin.",
    "Right-click a note": "Napsauta nuottia oikealla painikkeella",
    "Deletes it.": "Poistaa sen.",
    "Shift and drag": "Shift ja veto",
    "Selects everything in a rectangle.": "Valitsee kaiken suorakulmion sisältä.",
    "Ctrl and wheel": "Ctrl ja hiiren rulla",
    "Zooms.": "Zoomaa.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Jokainen sarake on stemma ja jokainen rivi askel ajassa. Valitse askel neljäsosan ja kolmaskymmeneskahdesosan väliltä.",
    "The tracker": "Tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Valitse kohtaan ”Näppäimistösyöttö” vaihtoehto ”Kirjoita nuotteja”, kun haluat syöttää musiikkia tietokoneen näppäimistöllä. Näppäinasettelu on QWERTY, AZERTY tai QWERTZ; oktaavi, iskuvoima ja askel ovat sen vieressä.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "Valitut nuotit voi leikata, kopioida, liittää toiseen stemmaan ja transponoida puolisävelaskelin tai oktaavein. Napsauta iskuvoimaa tai pyöritä rullaa sen päällä, kun haluat nuotin soivan voimakkaammin tai hiljemmin.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "Suuri painike soittaa alusta, sen vieressä oleva kohdistimesta. Näyttö kertoo ajan, tahdin ja tempon, jota muutetaan sen kahdella painikkeella.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "”Stemmat” avaa mikserin: äänenvoimakkuus, mykistys ja soolo jokaiselle stemmalle.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Tuotua MIDI-tiedostoa voi kuunnella alkuperäisenä tai ABC-tekstin mukaisena: valitse lähteeksi MIDI tai ABC.",
    "The metronome clicks along, or alone when nothing plays.":
      "Metronomi lyö mukana, tai yksin, kun mikään ei soi.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "Paneelin stemman vieressä oleva lukko pitää musiikin näkyvissä toiston aikana.",
    "The mixer": "Mikseri",
    "Repeat a passage": "Toista jaksoa",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Aseta A jakson alkuun ja B sen loppuun; itse B:tä ei soiteta. Alt ja napsautus asettaa A:n missä tahansa näkymässä, Alt, Shift ja napsautus B:n. Silmukan voi viedä erikseen.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "”Tuo”-valikko avaa ABC-, MIDI- ja MusicXML-tiedostoja. Valintaikkuna näyttää löytyneet stemmat, ennen kuin mitään korvataan. Alkuperäinen tiedosto pysyy projektissa, ja sen voi viedä muuttamattomana.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "”Tuo äänite” tekee äänitteestä luonnoksen: editori etsii siitä melodian ja kirjoittaa sen ABC:ksi. Tarkista luonnos ja ota se käyttöön tai hylkää se. Yksi selkeä soitin antaa parhaan tuloksen.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Stemmat, joissa ei ole lainkaan musiikkia, voi poistaa tuonnin jälkeen. Editori tarkistaa ensin, ettei mitään katoa.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "Mukana olevassa äänipankissa ovat General MIDI -standardin 128 soitinta ja lyömäsoittimet. Se ei tarvitse verkkoyhteyttä.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "Logon takana oleva ”Ääniasetukset” säätää tason, tilakaiun ja choruksen. Siitä lataat myös oman SoundFont 2 -pankin, joka soi, kunnes suljet editorin.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Jokainen vienti näyttää edistymisensä ja sen, mitä ei voitu ottaa mukaan. Lue raportti ja tallenna tiedosto, kun lähtölaskenta on päättynyt.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Kaikki: teksti, merkinnät, ääniasetukset ja tuotu tiedosto.",
    "The text as it stands, for any other ABC program.":
      "Teksti sellaisenaan mille tahansa muulle ABC-ohjelmalle.",
    "Pages to print.": "Tulostettavat sivut.",
    "A drawing that stays sharp at every size.": "Piirros, joka pysyy terävänä joka koossa.",
    "The notes, for a sequencer or another notation program.":
      "Nuotit sekvensseriä tai toista nuotinnusohjelmaa varten.",
    "What you hear, with the sound bank and its effects.":
      "Se, mitä kuulet, äänipankin ja sen tehosteiden kanssa.",
    "One file in which a student can practise the piece.":
      "Yksi tiedosto, jonka avulla oppilas voi harjoitella kappaletta.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD- ja XM-tiedostoissa ovat nuotit ja ne soittavat näytteet yhdessä. MOD-tiedostossa on neljä kanavaa, XM-tiedostossa enintään kolmekymmentäkaksi.",
    "The choices for an XM module": "XM-moduulin valinnat",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "Automaattinen tila säilyttää muokattavat kuviot siellä, missä se on mahdollista, ja muuntaa loput ääneksi. Kun moduulissa on vähemmän kanavia kuin musiikissa säveliä, yhdistetyt näytteet, nopeat arpeggiot ja vapaat kanavat säilyttävät siitä enemmän. Raportti kertoo, mitä katoaa; hyväksyt sen, ennen kuin tiedosto kirjoitetaan.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "”Tallenna” panee projektin tämän selaimen tai sovelluksen kirjastoon. Siellä voit hakea projekteja nimellä, avata ja monistaa niitä, nimetä niitä uudelleen ja poistaa niitä.",
    "The library": "Kirjasto",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Kumoa ja tee uudelleen kulkevat enintään viisi askelta taakse ja eteen, tehtiinpä muutos missä näkymässä tahansa. Jos editori sulkeutuu odottamatta, se tarjoaa seuraavalla kerralla viimeisintä tilaa.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "Kirjasto on vain yhdellä tietokoneella. Vie projekti silloin tällöin tiedostoon ja pidä tiedosto turvallisessa paikassa.",
    "Save the project": "Tallenna projekti",
    "Close a dialog": "Sulje valintaikkuna",
    "Cut, copy and paste notes in the tracker": "Leikkaa, kopioi ja liitä nuotteja trackerissa",
    "Transpose the tracker’s selection by a semitone": "Transponoi trackerin valintaa puolisävelaskel",
    "Transpose it by an octave": "Transponoi sitä oktaavi",
    "Select all notes of the tracker": "Valitse kaikki trackerin nuotit",
    "Duplicate the selected notes": "Monista valitut nuotit",
    "Type a part of its name, as it stands in the editor.":
      "Kirjoita osa nimestä sellaisena kuin se on editorissa.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Ohjelmat, jotka osaavat Model Context Protocolin, voivat lukea avoinna olevan musiikin, muuttaa sitä kumottavin askelin, soittaa sitä sekä tuoda ja viedä tiedostoja. Ne ulottuvat vain tähän tietokoneeseen, ja vasta kun olet yhdistänyt ne.",
    "Read the MCP guide": "Lue MCP-opas",
    "Look it up in the technical reference": "Katso teknisestä hakuteoksesta",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Musiikkimerkit ovat SIL Open Font License 1.1 -lisenssin alaisia. Äänipankin lisenssi on editorin ohjeessa, samoin editorin sisältämien kirjastojen lisenssit.",
    "Close ×": "Sulje ×",
    Chapters: "Luvut",
    "Enlarged application screenshot": "Suurennettu kuvakaappaus sovelluksesta",
    "Try velocity, annotation, loop, export…": "Kokeile: iskuvoima, merkitse, silmukka, vie…",
    "Velmora desktop guide": "Velmoran työpöytäopas",
    "Back to the user guide": "Takaisin käyttöoppaaseen",
    "Desktop guide": "Työpöytäopas",
    "What the Windows edition adds to the editor.": "Mitä Windows-versio lisää editoriin.",
    "Velmora instrument guide": "Velmoran soitinopas",
    Piano: "Piano",
    "Guitar and bass": "Kitara ja basso",
    "Recorder and whistles": "Nokkahuilu ja pillit",
    Tuner: "Viritin",
    "MIDI instruments": "MIDI-soittimet",
    "Transposition and tunings": "Transponointi ja viritykset",
    "Instrument guide": "Soitinopas",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Oppitunti näyttää, missä kukin nuotti on soittimessasi, ja kuuntelee, kun harjoittelet.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "Koskettimisto sytyttää valittujen stemmojen nuotit. Harjoituksessa se näyttää seuraavaksi soitettavat koskettimet.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "Kaavio ehdottaa jokaiselle nuotille kielen ja nauhan. Kitaroissa on kuudesta yhdeksään kieltä tai kaksitoista, bassoissa neljästä seitsemään.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Täytetyt reiät ovat kiinni. Nuotista, jota soittimella ei voi soittaa, ilmoitetaan; sitä ei koskaan arvata.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Näppää yhtä kieltä ja anna sen soida. Viritin näyttää, paljonko se on pielessä ja pitääkö sitä virittää ylemmäs vai alemmas. Se tarvitsee mikrofonin, jonka se vapauttaa, kun suljet sen.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Liitä soitin, paina oppitunnissa ”Yhdistä MIDI” ja valitse soittimen portti. Oikea sointu vie eteenpäin; väärä nuotti jättää sinut paikallesi.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "Näytön transponointi siirtää vain kaavioita, transponoivia soittimia tai capoa varten. Oma viritys luettelee avointen kielten MIDI-sävelkorkeudet matalasta korkeaan.",
    "Velmora MCP guide": "Velmoran MCP-opas",
    "Lesson chapter language": "Oppitunteja käsittelevän luvun kieli",
    "Connect a program": "Yhdistä ohjelma",
    "The first five calls": "Viisi ensimmäistä kutsua",
    "Read and edit": "Lukeminen ja muokkaaminen",
    "Questions and confirmations": "Kysymykset ja vahvistukset",
    Files: "Tiedostot",
    "HTML Lesson": "HTML-oppitunti",
    YuE2: "YuE2",
    "Technical reference": "Tekninen hakuteos",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Anna ohjelman lukea, muuttaa, soittaa ja viedä musiikkia, joka on avoinna editorissasi.",
    "In your client, add a server that runs this command over standard input and output.":
      "Lisää asiakasohjelmaasi palvelin, joka suorittaa tämän komennon vakiosyötteen ja vakiotulosteen kautta.",
    "The desktop edition writes this entry for you.": "Työpöytäversio kirjoittaa tämän kohdan puolestasi.",
    "Opens the editor in the browser.": "Avaa editorin selaimeen.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nimeää avoinna olevat editorit ja oppitunnit sekä kunkin asiakirjan revision.",
    "Tells which operations there are and what they take.":
      "Kertoo, mitä toimintoja on ja mitä ne ottavat vastaan.",
    "Reads the text, the notes, the mix, the score and more.":
      "Lukee tekstin, nuotit, miksauksen, nuottikuvan ja muuta.",
    "Changes the music.": "Muuttaa musiikkia.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Tämä kutsu nostaa valittuja nuotteja oktaavin. Jos joku on sillä välin muuttanut asiakirjaa, kutsu hylätään: lue uudelleen ja toista se uudella revisiolla.",
    "Starts an export.": "Aloittaa viennin.",
    "Tells how far it is, and collects the file.": "Kertoo, miten pitkällä se on, ja noutaa tiedoston.",
    "Hands files over in both directions.": "Siirtää tiedostoja kumpaankin suuntaan.",
    "Opens a file that was handed over.": "Avaa tiedoston, joka on siirretty.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Avaa vain oppitunteja, joihin luotat: avattu HTML-tiedosto toimii editorin osoitteessa ja voi lukea kirjastoa.",
    "Velmora technical reference": "Velmoran tekninen hakuteos",
    "Lesson parameters": "Oppitunnin parametrit",
    Operations: "Toiminnot",
    "File formats": "Tiedostomuodot",
    "Names and values, for links, launchers and programs.":
      "Nimet ja arvot linkkejä, käynnistimiä ja ohjelmia varten.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Ne ovat editorin osoitteen perässä merkillä ”&” yhdistettyinä tai sen käynnistyskonsolissa.",
    Option: "Asetus",
    Values: "Arvot",
    "What it does": "Mitä se tekee",
    "Play ABC ornaments.": "Soita ABC:n koristeet.",
    "They stand behind the address of an exported lesson.": "Ne ovat viedyn oppitunnin osoitteen perässä.",
    Parameter: "Parametri",
    "At first": "Aluksi",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Ohjelmat kutsuvat niitä avoinna olevassa editorissa. Sen ilmoittamat ominaisuudet kuvaavat niiden parametrit.",
    "What the editor reads and writes.": "Mitä editori lukee ja kirjoittaa.",
    Format: "Muoto",
    Audio: "Ääni",
  },
};
