/*
 * Holds the Japanese wording of the Velmora guides as a single constant object that is only read,
 * never computed. Short named slots cover the lesson chapter and its captions, an ordered list
 * covers the hero lines, and everything else is a dictionary from English sentence to Japanese
 * sentence. The English side is the lookup key, so it stays in English here and only the
 * right-hand side is translated. Because the import is type-only, it vanishes on compilation and
 * leaves a module without run-time dependencies; the annotation on the constant is what ties the
 * object to the shared shape.
 */
import type { CompleteTranslation } from "../types";

/**
 * The first two hero entries are halves of one sentence, so order matters and only the second ends
 * with “。”. “個の項目” opens with a counter and needs a number directly before it, while “· 検索語：”
 * expects the search term after it: 3 and “loop” would read “3 個の項目 · 検索語： loop”. Translating
 * either alone as a full phrase would break that line. Control names stand in 「 」 and must match
 * the editor's labels. Facts are written into the prose, such as 17 palettes, 20 languages and 5
 * undo steps, so a changed number must be edited in both key and value.
 */
export const ja: CompleteTranslation = {
  hero: ["最初の一音から", "完成した曲まで。", "Windows 64 ビット · インストーラー ↓"],
  lesson: {
    language: "レッスンの章の言語",
    title: "HTML レッスン：楽譜で学ぶ",
    startup: "適切なオプションで開く",
    captions: {
      focus: "楽譜 · 2 段ずつ",
      recorder: "バロックリコーダー · C · ピアノ",
      tab: "タブ譜 · ギター",
      drums: "打楽器",
      console: "起動コンソール",
      status: "再生の状態",
    },
  },
  texts: {
    Language: "言語",
    "Current palette:": "現在の配色：",
    controls: "個の項目",
    matching: "· 検索語：",
    "Try a shorter term.": "もっと短い語で試してください。",
    "Velmora user guide": "Velmora ユーザーガイド",
    Velmora: "Velmora",
    "Open the editor": "エディターを開く",
    Appearance: "外観",
    Workspace: "作業画面",
    "Writing ABC": "ABC を書く",
    Annotations: "書き込み",
    "Importing files and recordings": "ファイルと録音の読み込み",
    Exporting: "書き出し",
    "Tracker modules": "トラッカーモジュール",
    "Library and recovery": "ライブラリと復元",
    "Find a control": "操作項目を探す",
    "Remote control": "外部からの操作",
    "Desktop edition": "デスクトップ版",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora は ABC テキストを楽譜にして演奏し、使いやすい画面で編集できるようにします。すべて自分のコンピューターの中で動きます。",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "エディター：左に ABC テキスト、右に楽譜、上に再生の操作部",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "17 の配色から選べます。下のボタンを押すと、このページで試せます。エディターでは、ロゴのメニューの「画面のスタイル」にあります。",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "同じメニューで画面の大きさも決められます。右上の言語メニューには 20 の言語があり、エディター全体がすぐに切り替わります。",
    "The editor in a dark palette": "暗い配色のエディター",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "クラシックレイアウトには 2 つのパネルがあります。ABC テキストと、その横の楽譜、ピアノロール、Tracker のどれかです。スタジオレイアウトは 4 つを同時に表示します。レイアウトはロゴのメニューで選びます。",
    "The studio layout: text, score, piano roll and tracker together":
      "スタジオレイアウト：テキスト、楽譜、ピアノロール、Tracker を同時に表示",
    "Drag the boundary between two panes to change their sizes.":
      "2 つのパネルの境目をドラッグすると、大きさが変わります。",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "パネルのウィンドウボタンは、そのパネルを別のウィンドウで開きます。2 台目の画面があれば、そこに置けます。",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "ロゴのメニューには、全画面表示、小型のウィンドウ、初期状態のレイアウトもあります。",
    "When the editor is slow": "エディターが遅いとき",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "省エネモードは、再生中の処理を減らします。何に時間がかかるかを知るには、パフォーマンス測定を使います。しばらく普段どおりに作業し、記録を止めて、助言を読んでください。",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "テキストのパネルに ABC を入力するか、貼り付けます。書くそばから楽譜が変わり、音符をクリックするとテキストの中の場所がわかります。",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "「ひな形」は、音階、歌、リール、デュオ、トリオの曲を書き始めます。",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "「パレット」は、音符、変化記号、長さ、小節線を代わりに書きます。",
    "“Lyrics” keeps the verses line by line below the melody.":
      "「歌詞」は、各番の歌詞を旋律の下に 1 行ずつ並べます。",
    "“Transpose” moves the whole tune by semitones.": "「移調」は、曲全体を半音単位で動かします。",
    "“Harmonize” proposes chord symbols above the melody.":
      "「和音付け」は、旋律の上に付けるコードを提案します。",
    "“Validate” checks the text without rewriting it.": "「検査」は、テキストを書き換えずに調べます。",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "1 つのファイルに多くの曲を入れられます。見る曲、聴く曲は、テキストの上の一覧で選びます。",
    "In the score": "楽譜の中で",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "音符を選び、シャープとフラットのボタン、または Alt と矢印キーで上げ下げします。「オプション」では、楽譜の大きさ、スウィング、コード譜を決めます。",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "「記譜法」をタブ譜にして、ギターかベースを選びます。エディターは音符ごとに弦とフレットを提案します。独自のチューニングでも使えます。",
    "Tablature of the followed voice": "追従する声部のタブ譜",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "「書き込み」を押すと、運指、強弱記号、アーティキュレーション、ブレス、装飾音、テンポの指示、矢印、自由な文字のパレットが開きます。記号を選び、置きたい場所をクリックします。",
    "The palette of annotations beside the score": "楽譜の横の書き込みパレット",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "書き込みは音符に付いていて、一緒に動きます。ドラッグで別の場所へ移せます。右クリックすると、文字の変更、複製、削除ができます。",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "「自動書き込み」は、区分の文字、フレーズ、強弱記号、頂点、ブレス、運指を提案します。「自動分を消去」はそれだけを取り除き、自分の書き込みは残します。",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "1 本の棒が 1 つの音です。横の位置が時間、縦の位置が音高です。ここで変えたことは ABC テキストに書き戻されます。",
    "The piano roll": "ピアノロール",
    "Click a note": "音符をクリック",
    "Selects it; with Shift, adds it to the selection.":
      "選択します。Shift を押しながらなら、選択に加えます。",
    "Drag a note": "音符をドラッグ",
    "Moves it in time and pitch.": "時間と音高を変えます。",
    "Drag its right edge": "右端をドラッグ",
    "Changes its length.": "長さを変えます。",
    "Double-click an empty place": "空いた場所をダブルクリック",
    "Adds a note.": "音符を加えます。",
    "Right-click a note": "音符を右クリック",
    "Deletes it.": "削除します。",
    "Shift and drag": "Shift とドラッグ",
    "Selects everything in a rectangle.": "四角形の中をすべて選択します。",
    "Ctrl and wheel": "Ctrl とホイール",
    "Zooms.": "拡大、縮小します。",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "列は声部、行は時間の 1 単位です。単位は四分音符から三十二分音符まで選べます。",
    "The tracker": "Tracker の画面",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "「キーボード入力」を「音符を入力」にすると、コンピューターのキーボードで音楽を入力できます。キー配列は QWERTY、AZERTY、QWERTZ に対応し、オクターブ、ベロシティ、送りはその横にあります。",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "選んだ音符は、切り取り、コピー、別の声部への貼り付け、半音やオクターブ単位の移調ができます。ベロシティをクリックするか、その上でホイールを回すと、音が強く、または弱くなります。",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "大きなキーは最初から、その隣のキーはカーソルから再生します。ディスプレイには時間、小節、テンポが出ます。テンポは 2 つのボタンで変えられます。",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "「声部」でミキサーが開きます。声部ごとに音量、ミュート、ソロがあります。",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "読み込んだ MIDI ファイルは、元のままでも、ABC テキストのとおりでも聴けます。再生する元として MIDI か ABC を選んでください。",
    "The metronome clicks along, or alone when nothing plays.":
      "メトロノームは再生に合わせて鳴ります。再生していないときは単独でも鳴ります。",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "パネルの声部の横にある錠は、再生中の音楽をいつも見える所に保ちます。",
    "The mixer": "ミキサー",
    "Repeat a passage": "一部を繰り返す",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "始めたい所に A を、終わりたい所に B を置きます。B そのものは鳴りません。どの画面でも、Alt とクリックで A、Alt と Shift とクリックで B を置けます。ループだけを書き出すこともできます。",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "「読み込み」メニューは ABC、MIDI、MusicXML のファイルを開きます。何かを置き換える前に、見つかった声部を画面で確かめられます。元のファイルはプロジェクトに残り、そのまま書き出せます。",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "「音声を読み込む」は録音を下書きにします。エディターが旋律を聞き取り、ABC で書きます。下書きを確かめてから、適用するかやめるかを決めてください。はっきり聞こえる楽器が 1 つだけのとき、最もよい結果になります。",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "読み込んだあと、音楽のない声部を削除できます。何も失われないことをエディターが先に確かめます。",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "内蔵の音源バンクには、General MIDI の 128 の楽器とドラムがあります。ネットワーク接続は要りません。",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "ロゴのメニューの「サウンド設定」では、音量、リバーブ、コーラスを決めます。自分の SoundFont 2 バンクも読み込めます。エディターを閉じるまで、その音で鳴ります。",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "書き出しのたびに、進み具合と、引き継げなかったものが表示されます。報告を読み、秒読みが終わったらファイルを保存してください。",
    "Everything: text, annotations, sound settings and the imported file.":
      "すべて：テキスト、書き込み、サウンド設定、読み込んだファイル。",
    "The text as it stands, for any other ABC program.":
      "テキストそのまま。ほかの ABC プログラムで使えます。",
    "Pages to print.": "印刷用のページ。",
    "A drawing that stays sharp at every size.": "どの大きさでも鮮明な図。",
    "The notes, for a sequencer or another notation program.":
      "音符。シーケンサーやほかの楽譜作成プログラムで使えます。",
    "What you hear, with the sound bank and its effects.":
      "聞こえるとおりの音。音源バンクとエフェクトも入ります。",
    "One file in which a student can practise the piece.": "生徒が曲を練習できる 1 つのファイル。",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD と XM のファイルには、音符と、それを鳴らすサンプルが一緒に入ります。MOD は 4 チャンネル、XM は最大 32 チャンネルです。",
    "The choices for an XM module": "XM モジュールの選択項目",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "自動モードは、できる所では編集できるパターンを残し、ほかは音声にします。モジュールのチャンネルが音の数より少ないときは、混ぜたサンプル、速いアルペジオ、空いたチャンネルで、より多くの音を残します。失われるものは報告に出ます。それを承認してからファイルが書かれます。",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "「保存」は、プロジェクトをこのブラウザーまたはアプリケーションのライブラリに入れます。そこでタイトルで検索し、開く、名前を変える、複製する、削除することができます。",
    "The library": "ライブラリの画面",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "「元に戻す」と「やり直す」は、どの画面での変更でも、最大 5 段階まで行き来できます。エディターが突然閉じたときは、次の起動時に最後の状態を復元するか尋ねます。",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "ライブラリは 1 台のコンピューターだけのものです。ときどきプロジェクトを書き出し、そのファイルを安全な所に保管してください。",
    "Save the project": "プロジェクトを保存",
    "Close a dialog": "ダイアログを閉じる",
    "Cut, copy and paste notes in the tracker": "Tracker で音符を切り取り、コピー、貼り付け",
    "Transpose the tracker’s selection by a semitone": "Tracker で選択した音符を半音移調",
    "Transpose it by an octave": "1 オクターブ移調",
    "Select all notes of the tracker": "Tracker の音符をすべて選択",
    "Duplicate the selected notes": "選択した音符を複製",
    "Type a part of its name, as it stands in the editor.":
      "エディターに表示される名前の一部を入力してください。",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Model Context Protocol に対応したプログラムは、開いている音楽を読み、元に戻せる手順で変更し、再生し、ファイルを読み込んだり書き出したりできます。届くのはこのコンピューターだけで、あなたが接続したあとに限ります。",
    "Read the MCP guide": "MCP ガイドを読む",
    "Look it up in the technical reference": "技術リファレンスで調べる",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "音楽記号は SIL Open Font License 1.1 に基づきます。音源バンクのライセンスは、エディターに含まれるライブラリのものとともに、エディターのヘルプにあります。",
    "Close ×": "閉じる ×",
    Chapters: "章",
    "Enlarged application screenshot": "アプリケーション画面の拡大図",
    "Try velocity, annotation, loop, export…": "例：ベロシティ、書き込み、ループ、書き出し…",
    "Velmora desktop guide": "Velmora デスクトップ版ガイド",
    "Back to the user guide": "ユーザーガイドに戻る",
    "Desktop guide": "デスクトップ版ガイド",
    "What the Windows edition adds to the editor.": "Windows 版でエディターに加わる機能。",
    "Velmora instrument guide": "Velmora 楽器ガイド",
    Piano: "ピアノ",
    "Guitar and bass": "ギターとベース",
    "Recorder and whistles": "リコーダーとホイッスル",
    Tuner: "チューナー",
    "MIDI instruments": "MIDI 楽器",
    "Transposition and tunings": "移調とチューニング",
    "Instrument guide": "楽器ガイド",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "レッスンは、それぞれの音が楽器のどこにあるかを示し、練習を聴いてくれます。",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "鍵盤の帯に、選んだ声部の音が光ります。練習では、次に弾く鍵を示します。",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "図は、音符ごとに弦とフレットを提案します。ギターは 6 から 9 弦と 12 弦、ベースは 4 から 7 弦です。",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "塗りつぶした穴はふさぎます。楽器で出せない音はそう表示し、推測はしません。",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "1 本の弦を鳴らして伸ばしてください。チューナーは、ずれの大きさと、高くするか低くするかを示します。マイクが必要ですが、閉じると使うのをやめます。",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "楽器をつなぎ、レッスンの「MIDI を接続」を押して、ポートを選びます。和音が正しければ先へ進み、間違えるとその場にとどまります。",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "表示の移調は図だけを動かします。移調楽器やカポのためのものです。独自のチューニングは、開放弦の MIDI 音高を低い方から並べます。",
    "Velmora MCP guide": "Velmora MCP ガイド",
    "Lesson chapter language": "レッスンの章の言語",
    "Connect a program": "プログラムを接続する",
    "The first five calls": "最初の 5 つの呼び出し",
    "Read and edit": "読み取りと編集",
    "Questions and confirmations": "質問と確認",
    Files: "ファイル",
    "HTML Lesson": "HTML レッスン",
    YuE2: "YuE2",
    "Technical reference": "技術リファレンス",
    "Let a program read, change, play and export the music that is open in your editor.":
      "エディターで開いている音楽を、プログラムから読み、変更し、再生し、書き出せます。",
    "In your client, add a server that runs this command over standard input and output.":
      "お使いのクライアントに、このコマンドを標準入出力で実行するサーバーを加えてください。",
    "The desktop edition writes this entry for you.": "デスクトップ版では、この項目が自動で書かれます。",
    "Opens the editor in the browser.": "ブラウザーでエディターを開きます。",
    "Names the open editors and lessons, with the revision of each document.":
      "開いているエディターとレッスンを、各文書のリビジョンとともに示します。",
    "Tells which operations there are and what they take.": "どんな操作があり、何を受け取るかを示します。",
    "Reads the text, the notes, the mix, the score and more.":
      "テキスト、音符、ミックス、楽譜などを読みます。",
    "Changes the music.": "音楽を変更します。",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "この呼び出しは、選んだ音符を 1 オクターブ上げます。その間に誰かが文書を変えていると、拒否されます。もう一度読み、新しいリビジョンで繰り返してください。",
    "Starts an export.": "書き出しを始めます。",
    "Tells how far it is, and collects the file.": "進み具合を示し、ファイルを受け取ります。",
    "Hands files over in both directions.": "ファイルを双方向に受け渡します。",
    "Opens a file that was handed over.": "受け渡されたファイルを開きます。",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "信頼できるレッスンだけを開いてください。開いた HTML ファイルはエディターのアドレスで動き、ライブラリを読むことができます。",
    "Velmora technical reference": "Velmora 技術リファレンス",
    "Lesson parameters": "レッスンのパラメータ",
    Operations: "操作",
    "File formats": "ファイル形式",
    "Names and values, for links, launchers and programs.": "リンク、ランチャー、プログラムで使う名前と値。",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "エディターのアドレスのうしろに「&」でつないで書くか、起動コンソールに書きます。",
    Option: "オプション",
    Values: "値",
    "What it does": "働き",
    "Play ABC ornaments.": "ABC の装飾音を鳴らします。",
    "They stand behind the address of an exported lesson.":
      "書き出したレッスンのアドレスのうしろに書きます。",
    Parameter: "パラメータ",
    "At first": "初期値",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "プログラムは、開いているエディターでこれらを呼び出します。パラメータの説明は、エディターが知らせる機能一覧にあります。",
    "What the editor reads and writes.": "エディターが読み書きするもの。",
    Format: "形式",
    Audio: "オーディオ",
  },
};
