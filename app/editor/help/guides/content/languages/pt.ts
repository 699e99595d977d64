/*
 * Supplies the European Portuguese wording of the editor's help guides as one constant object,
 * with no functions and no state that changes. Short headline and lesson strings sit under fixed
 * field names, while the bulk of the prose is a flat map from an English phrase to its Portuguese
 * counterpart. Because the English text itself is the key, a reader of the map needs the exact
 * source phrase to reach a translation. The imported type is used only for checking and leaves
 * nothing behind at run time, so loading the module just builds the object.
 */
import type { CompleteTranslation } from "../types";

/**
 * The annotation makes the compiler check this literal against the shared shape. Keys under texts
 * must keep the English wording character for character, including curly quotes, the ’ apostrophe
 * and final full stops: "Piano" and "Piano." would be two different properties. Values are free to
 * change, and quote control names in «»: the key beginning “Save” gives «Guardar». Some values
 * equal their key, such as Velmora and YuE2, so identical text is not a gap. Counts like
 * "dezassete paletas" are plain prose, not computed. The chapter language label appears twice, in
 * lesson.language and under "Lesson chapter language", so reword both together.
 */
export const pt: CompleteTranslation = {
  hero: ["Da primeira nota", "à peça acabada.", "Windows de 64 bits · Instalador ↓"],
  lesson: {
    language: "Idioma do capítulo sobre as lições",
    title: "Lição HTML: aprender com a partitura",
    startup: "Abrir com as opções certas",
    captions: {
      focus: "Partitura · duas linhas de cada vez",
      recorder: "Flauta de bisel barroca · dó · Piano",
      tab: "Tablatura · Guitarra",
      drums: "Percussão",
      console: "Consola de arranque",
      status: "Estado da reprodução",
    },
  },
  texts: {
    Language: "Idioma",
    "Current palette:": "Paleta atual:",
    controls: "controlos",
    matching: "para",
    "Try a shorter term.": "Experimente uma palavra mais curta.",
    "Velmora user guide": "Guia do utilizador do Velmora",
    Velmora: "Velmora",
    "Open the editor": "Abrir o editor",
    Appearance: "Aspeto",
    Workspace: "Espaço de trabalho",
    "Writing ABC": "Escrever em ABC",
    Annotations: "Anotações",
    "Importing files and recordings": "Importar ficheiros e gravações",
    Exporting: "Exportar",
    "Tracker modules": "Módulos de tracker",
    "Library and recovery": "Biblioteca e recuperação",
    "Find a control": "Encontrar um controlo",
    "Remote control": "Controlo remoto",
    "Desktop edition": "Edição desktop",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "O Velmora transforma o texto ABC numa partitura, toca-a e deixa-o editá-la onde mais gostar de trabalhar. Tudo funciona no seu próprio computador.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "O editor: o texto ABC à esquerda, a partitura à direita, os controlos de reprodução em cima",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "Escolha uma das dezassete paletas. Os botões abaixo mostram-nas nesta página; no editor estão atrás do logótipo, em «Estilo da interface».",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "O mesmo menu define o tamanho da interface. O menu dos idiomas, em cima à direita, oferece vinte e muda logo todo o editor.",
    "The editor in a dark palette": "O editor com uma paleta escura",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "A disposição clássica tem dois painéis: o texto ABC e, ao lado, a partitura, o piano roll ou o tracker. A disposição estúdio mostra os quatro ao mesmo tempo. Escolha a disposição no menu atrás do logótipo.",
    "The studio layout: text, score, piano roll and tracker together":
      "A disposição estúdio: texto, partitura, piano roll e tracker juntos",
    "Drag the boundary between two panes to change their sizes.":
      "Arraste o limite entre dois painéis para mudar o seu tamanho.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "O botão de janela de um painel abre-o numa janela própria, também num segundo ecrã, se o tiver.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "O menu atrás do logótipo tem ainda o ecrã inteiro, as janelas compactas e a disposição predefinida.",
    "When the editor is slow": "Quando o editor está lento",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "O modo de economia reduz o trabalho enquanto a música toca. Para descobrir o que demora, grave um perfil de desempenho: trabalhe um pouco como de costume, pare a gravação e leia os conselhos.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "Escreva ou cole ABC no painel de texto. A partitura acompanha o que escreve, e um clique numa nota encontra o seu lugar no texto.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "«Modelos» começa uma peça: uma escala, uma canção, um reel, um duo ou um trio.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "«Paleta» escreve por si notas, alterações, durações e barras de compasso.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "«Letra» mantém as estrofes linha a linha por baixo da melodia.",
    "“Transpose” moves the whole tune by semitones.": "«Transpor» move toda a peça por meios-tons.",
    "“Harmonize” proposes chord symbols above the melody.":
      "«Harmonizar» propõe acordes por cima da melodia.",
    "“Validate” checks the text without rewriting it.": "«Verificar» examina o texto sem o reescrever.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "Um ficheiro pode conter muitas peças. A lista por cima do texto escolhe a que vê e ouve.",
    "In the score": "Na partitura",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "Selecione uma nota e suba-a ou baixe-a com os botões de sustenido e bemol, ou com Alt e as setas. «Opções» define o tamanho da partitura, o swing e a grelha de acordes.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "Ponha «Notação» em tablatura e escolha uma guitarra ou um baixo. O editor sugere corda e trasto para cada nota, também numa afinação própria.",
    "Tablature of the followed voice": "Tablatura da voz seguida",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "«Anotar» abre uma paleta de dedilhações, dinâmicas, articulações, respirações, ornamentos, indicações de andamento, setas e textos livres. Escolha um sinal e clique onde ele deve ficar.",
    "The palette of annotations beside the score": "A paleta de anotações ao lado da partitura",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "Uma anotação fica presa à sua nota e move-se com ela. Arraste-a para outro lugar. Com o botão direito pode mudar o texto, duplicá-la ou eliminá-la.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "«Anotar auto» propõe letras de secção, frases, dinâmicas, o clímax, respirações e dedilhações. «Limpar auto» retira-as e conserva as suas.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "Cada barra é uma nota: o lugar indica o momento, o nível a altura. O que mudar aqui volta a ser escrito no texto ABC.",
    "The piano roll": "O piano roll",
    "Click a note": "Clicar numa nota",
    "Selects it; with Shift, adds it to the selection.": "Seleciona-a; com Shift, junta-a à seleção.",
    "Drag a note": "Arrastar uma nota",
    "Moves it in time and pitch.": "Move-a no tempo e em altura.",
    "Drag its right edge": "Arrastar o seu limite direito",
    "Changes its length.": "Muda a sua duração.",
    "Double-click an empty place": "Duplo clique num lugar vazio",
    "Adds a note.": "Acrescenta uma nota.",
    "Right-click a note": "Clicar numa nota com o botão direito",
    "Deletes it.": "Elimina-a.",
    "Shift and drag": "Shift e arrastar",
    "Selects everything in a rectangle.": "Seleciona tudo o que está num retângulo.",
    "Ctrl and wheel": "Ctrl e roda",
    "Zooms.": "Amplia ou reduz.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "Cada coluna é uma voz, cada linha um passo no tempo. Escolha o passo, da semínima à fusa.",
    "The tracker": "O tracker",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "Ponha «Entrada pelo teclado» em «Escrever notas» para introduzir música com o teclado do computador. A disposição segue QWERTY, AZERTY ou QWERTZ; ao lado estão a oitava, a velocidade e o avanço.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "As notas selecionadas podem ser cortadas, copiadas, coladas noutra voz e transpostas por meios-tons ou oitavas. Clique numa velocidade, ou gire a roda sobre ela, para a nota soar mais forte ou mais suave.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "A tecla grande toca desde o início, a do lado desde o cursor. O mostrador indica o tempo, o compasso e o andamento, que os seus dois botões mudam.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "«Vozes» abre o misturador: volume, silêncio e solo para cada voz.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "Um ficheiro MIDI importado pode ouvir-se tal como era ou como o texto ABC o escreve: escolha MIDI ou ABC como fonte.",
    "The metronome clicks along, or alone when nothing plays.":
      "O metrónomo marca a pulsação com a música, ou sozinho quando nada toca.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "O cadeado ao lado da voz de um painel mantém a música à vista enquanto toca.",
    "The mixer": "O misturador",
    "Repeat a passage": "Repetir uma passagem",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "Defina A onde a passagem começa e B onde termina; o próprio B não é tocado. Alt e clique define A em qualquer vista; Alt, Shift e clique define B. O ciclo pode ser exportado sozinho.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "O menu «Importar» abre ficheiros ABC, MIDI e MusicXML. Uma janela mostra as vozes encontradas antes de substituir seja o que for. O ficheiro original fica no projeto e pode ser exportado sem alterações.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "«Importar áudio» transforma uma gravação num esboço: o editor procura uma melodia e escreve-a em ABC. Verifique o esboço e aplique-o ou deixe-o. Um só instrumento bem audível dá o melhor resultado.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "Depois de importar, pode retirar as vozes sem música. O editor verifica primeiro que nada se perde.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "O banco de sons integrado tem os 128 instrumentos General MIDI e a bateria. Não precisa de ligação.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "«Definições de som», atrás do logótipo, regula o nível, a reverberação e o chorus. Também carrega um banco SoundFont 2 seu, que toca até fechar o editor.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "Cada exportação mostra o seu progresso e o que não foi possível conservar. Leia o relatório e guarde o ficheiro quando a contagem decrescente terminar.",
    "Everything: text, annotations, sound settings and the imported file.":
      "Tudo: texto, anotações, definições de som e o ficheiro importado.",
    "The text as it stands, for any other ABC program.":
      "O texto tal como está, para qualquer outro programa de ABC.",
    "Pages to print.": "Páginas para imprimir.",
    "A drawing that stays sharp at every size.": "Um desenho que se mantém nítido em qualquer tamanho.",
    "The notes, for a sequencer or another notation program.":
      "As notas, para um sequenciador ou outro programa de notação.",
    "What you hear, with the sound bank and its effects.":
      "O que ouve, com o banco de sons e os seus efeitos.",
    "One file in which a student can practise the piece.":
      "Um só ficheiro com que um aluno pode praticar a peça.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "Os ficheiros MOD e XM guardam as notas juntamente com as amostras que as tocam. MOD tem quatro canais, XM até trinta e dois.",
    "The choices for an XM module": "As opções de um módulo XM",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "O modo automático conserva padrões editáveis onde pode e converte o resto em som. Quando um módulo tem menos canais do que a música tem notas, amostras misturadas, arpejos rápidos e canais livres conservam mais. O relatório diz o que se perde; aceita-o antes de o ficheiro ser escrito.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "«Guardar» conserva o projeto na biblioteca deste navegador ou desta aplicação. Aí pode procurá-lo pelo título e abrir, mudar o nome, duplicar ou eliminar projetos.",
    "The library": "A biblioteca",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "Anular e Refazer andam para trás e para a frente até cinco passos, seja qual for a vista em que a alteração foi feita. Se o editor se fechar inesperadamente, propõe o último estado no arranque seguinte.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "A biblioteca pertence a um só computador. Exporte um projeto de vez em quando e guarde esse ficheiro num lugar seguro.",
    "Save the project": "Guardar o projeto",
    "Close a dialog": "Fechar uma caixa de diálogo",
    "Cut, copy and paste notes in the tracker": "Cortar, copiar e colar notas no tracker",
    "Transpose the tracker’s selection by a semitone": "Transpor a seleção do tracker um meio-tom",
    "Transpose it by an octave": "Transpô-la uma oitava",
    "Select all notes of the tracker": "Selecionar todas as notas do tracker",
    "Duplicate the selected notes": "Duplicar as notas selecionadas",
    "Type a part of its name, as it stands in the editor.":
      "Escreva uma parte do nome, tal como aparece no editor.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Os programas que falam o Model Context Protocol podem ler a música aberta, alterá-la em passos que pode anular, tocá-la e importar e exportar ficheiros. Só chegam a este computador, e só depois de os ter ligado.",
    "Read the MCP guide": "Ler o guia de MCP",
    "Look it up in the technical reference": "Consultar a referência técnica",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "Os sinais musicais estão sob a SIL Open Font License 1.1. A licença do banco de sons está na ajuda do editor, com as das bibliotecas que o editor inclui.",
    "Close ×": "Fechar ×",
    Chapters: "Capítulos",
    "Enlarged application screenshot": "Captura de ecrã ampliada da aplicação",
    "Try velocity, annotation, loop, export…": "Experimente velocidade, anotação, ciclo, exportar…",
    "Velmora desktop guide": "Guia da edição desktop do Velmora",
    "Back to the user guide": "Voltar ao guia do utilizador",
    "Desktop guide": "Guia da edição desktop",
    "What the Windows edition adds to the editor.": "O que a edição para Windows acrescenta ao editor.",
    "Velmora instrument guide": "Guia dos instrumentos do Velmora",
    Piano: "Piano",
    "Guitar and bass": "Guitarra e baixo",
    "Recorder and whistles": "Flauta de bisel e flautas semelhantes",
    Tuner: "Afinador",
    "MIDI instruments": "Instrumentos MIDI",
    "Transposition and tunings": "Transposição e afinações",
    "Instrument guide": "Guia dos instrumentos",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "Uma lição mostra onde fica cada nota no seu instrumento e ouve-o enquanto pratica.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "O teclado ilumina as notas das vozes escolhidas. Num exercício mostra as próximas teclas a tocar.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "O esquema sugere corda e trasto para cada nota. As guitarras têm de seis a nove cordas, ou doze; os baixos, de quatro a sete.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "Os orifícios cheios estão fechados. Uma nota que o instrumento não pode tocar é assinalada, nunca adivinhada.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "Toque uma corda e deixe-a soar. O afinador mostra quanto está desviada e se deve subi-la ou baixá-la. Precisa do microfone, que liberta quando o fecha.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "Ligue o instrumento, prima «Ligar MIDI» na lição e escolha a sua porta. Um acorde certo fá-lo avançar; uma nota errada deixa-o onde está.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "A transposição da vista move apenas os esquemas, para instrumentos transpositores ou um capotraste. Uma afinação própria é a lista das notas MIDI das cordas soltas, do grave ao agudo.",
    "Velmora MCP guide": "Guia de MCP do Velmora",
    "Lesson chapter language": "Idioma do capítulo sobre as lições",
    "Connect a program": "Ligar um programa",
    "The first five calls": "As cinco primeiras chamadas",
    "Read and edit": "Ler e editar",
    "Questions and confirmations": "Perguntas e confirmações",
    Files: "Ficheiros",
    "HTML Lesson": "Lição HTML",
    YuE2: "YuE2",
    "Technical reference": "Referência técnica",
    "Let a program read, change, play and export the music that is open in your editor.":
      "Deixe um programa ler, alterar, tocar e exportar a música que está aberta no seu editor.",
    "In your client, add a server that runs this command over standard input and output.":
      "No seu cliente, acrescente um servidor que execute este comando pela entrada e saída padrão.",
    "The desktop edition writes this entry for you.": "A edição desktop escreve esta entrada por si.",
    "Opens the editor in the browser.": "Abre o editor no navegador.",
    "Names the open editors and lessons, with the revision of each document.":
      "Nomeia os editores e as lições abertos, com a revisão de cada documento.",
    "Tells which operations there are and what they take.": "Diz que operações existem e o que pedem.",
    "Reads the text, the notes, the mix, the score and more.":
      "Lê o texto, as notas, a mistura, a partitura e mais.",
    "Changes the music.": "Altera a música.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "Esta chamada sobe uma oitava as notas escolhidas. Se entretanto alguém tiver alterado o documento, é recusada: leia de novo e repita-a com a nova revisão.",
    "Starts an export.": "Inicia uma exportação.",
    "Tells how far it is, and collects the file.": "Diz em que ponto está e recolhe o ficheiro.",
    "Hands files over in both directions.": "Entrega ficheiros nos dois sentidos.",
    "Opens a file that was handed over.": "Abre um ficheiro que foi entregue.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "Abra apenas lições em que confia: um ficheiro HTML aberto é executado no endereço do editor e pode ler a biblioteca.",
    "Velmora technical reference": "Referência técnica do Velmora",
    "Lesson parameters": "Parâmetros das lições",
    Operations: "Operações",
    "File formats": "Formatos de ficheiro",
    "Names and values, for links, launchers and programs.":
      "Nomes e valores, para ligações, lançadores e programas.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "Escrevem-se depois do endereço do editor, unidos por «&», ou na sua consola de arranque.",
    Option: "Opção",
    Values: "Valores",
    "What it does": "O que faz",
    "Play ABC ornaments.": "Toca os ornamentos do ABC.",
    "They stand behind the address of an exported lesson.":
      "Escrevem-se depois do endereço de uma lição exportada.",
    Parameter: "Parâmetro",
    "At first": "Valor inicial",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "Os programas chamam-nas no editor aberto. As capacidades que este comunica descrevem os seus parâmetros.",
    "What the editor reads and writes.": "O que o editor lê e escreve.",
    Format: "Formato",
    Audio: "Áudio",
  },
};
