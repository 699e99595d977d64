/*
 * Supplies the Simplified Chinese wording for the guide pages as one constant object without any
 * logic. Its three parts are keyed differently: the hero lines by position, the lesson labels by
 * short fixed names, and the page texts by the English sentence they replace. A reader of the
 * object therefore needs the exact English wording to reach a page text, while the lesson labels
 * survive a rewording of the English. The import is type-only and vanishes at build time, so
 * loading this data pulls in no other module.
 */
import type { CompleteTranslation } from "../types";

/**
 * The keys under texts are the English wording down to curly quotes, dashes, colons and the ×
 * sign: “Save” with straight quotes would be another key. When an English sentence changes, its
 * key here has to change with it, or the two no longer meet. A key may appear only once, since
 * TypeScript rejects duplicates in an object literal. Numbers such as the seventeen palettes,
 * twenty languages and five undo steps are plain words in both key and value; nothing computes
 * them, so both sides are edited by hand. Values hold plain characters, not HTML entities.
 */
export const zh: CompleteTranslation = {
  hero: ["从第一个音符", "到完整的作品。", "Windows 64 位 · 安装程序 ↓"],
  lesson: {
    language: "课程章节的语言",
    title: "HTML 课程：跟着乐谱学习",
    startup: "用合适的选项打开",
    captions: {
      focus: "乐谱 · 每次两行",
      recorder: "巴洛克竖笛 · C · 钢琴",
      tab: "指法谱 · 吉他",
      drums: "打击乐",
      console: "启动控制台",
      status: "播放状态",
    },
  },
  texts: {
    Language: "语言",
    "Current palette:": "当前配色：",
    controls: "个控件",
    matching: "匹配",
    "Try a shorter term.": "请试试更短的词。",
    "Velmora user guide": "Velmora 用户指南",
    Velmora: "Velmora",
    "Open the editor": "打开编辑器",
    Appearance: "外观",
    Workspace: "工作区",
    "Writing ABC": "编写 ABC",
    Annotations: "标注",
    "Importing files and recordings": "导入文件和录音",
    Exporting: "导出",
    "Tracker modules": "Tracker 模块",
    "Library and recovery": "曲库与恢复",
    "Find a control": "查找控件",
    "Remote control": "远程控制",
    "Desktop edition": "桌面版",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora 把 ABC 文本变成乐谱并播放出来，您可以在喜欢的视图中编辑。一切都在您自己的计算机上运行。",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "编辑器：左边是 ABC 文本，右边是乐谱，上方是播放控制",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "有十七种配色可选。下面的按钮可在本页上试看；在编辑器中，点击徽标，在“界面风格”下选择。",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "同一菜单还可设置界面大小。右上角的语言菜单提供二十种语言，整个编辑器随即切换。",
    "The editor in a dark palette": "深色配色下的编辑器",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "经典布局有两个面板：一个是 ABC 文本，旁边是乐谱、钢琴卷帘或 Tracker。工作室布局同时显示全部四个。布局在徽标菜单中选择。",
    "The studio layout: text, score, piano roll and tracker together":
      "工作室布局：文本、乐谱、钢琴卷帘和 Tracker 同时显示",
    "Drag the boundary between two panes to change their sizes.":
      "拖动两个面板之间的分界线可改变它们的大小。",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "面板上的窗口按钮可在单独的窗口中打开该面板；如果有第二块屏幕，也可以放到那里。",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "徽标菜单中还有全屏、紧凑窗口和默认布局。",
    "When the editor is slow": "编辑器变慢时",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "节能模式在播放音乐时减少工作量。想知道时间花在哪里，可录制一次性能分析：照常工作一会儿，停止录制，然后阅读给出的建议。",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "在文本面板中输入或粘贴 ABC。乐谱随您的输入更新；点击音符可找到它在文本中的位置。",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "“模板”可新建音阶、歌曲、里尔舞曲、二重奏或三重奏。",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "“音符板”替您写入音符、变音记号、时值和小节线。",
    "“Lyrics” keeps the verses line by line below the melody.": "“歌词”把各段歌词逐行放在旋律下方。",
    "“Transpose” moves the whole tune by semitones.": "“移调”把整首曲子移动若干个半音。",
    "“Harmonize” proposes chord symbols above the melody.": "“配和弦”在旋律上方给出和弦建议。",
    "“Validate” checks the text without rewriting it.": "“检查”只检查文本，不改写它。",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "一个文件可以包含许多曲子。在文本上方的列表中选择要看、要听的那一首。",
    "In the score": "在乐谱中",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "选中一个音符，用升号和降号按钮，或用 Alt 加方向键升高或降低它。“选项”可设置乐谱大小、摇摆和和弦表。",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "将“记谱方式”设为指法谱，再选择吉他或贝斯。编辑器为每个音符建议弦和品位，自定义定弦也可以。",
    "Tablature of the followed voice": "所跟随声部的指法谱",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "“标注”打开标注板，其中有指法、力度记号、奏法、换气、装饰音、速度记号、箭头和自由文字。先选记号，再点击它该在的位置。",
    "The palette of annotations beside the score": "乐谱旁边的标注板",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "标注附着在它的音符上，并随之移动。可以把它拖到别处。右键点击可修改文字、复制或删除。",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "“自动标注”会建议段落字母、乐句、力度记号、高潮、换气和指法。“清除自动标注”只移除这些，您自己的标注会保留。",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "每个长条是一个音符：位置表示时间，高度表示音高。您在这里所做的更改会写回 ABC 文本。",
    "The piano roll": "钢琴卷帘",
    "Click a note": "点击音符",
    "Selects it; with Shift, adds it to the selection.": "选中它；按住 Shift 则加入所选。",
    "Drag a note": "拖动音符",
    "Moves it in time and pitch.": "改变它的时间和音高。",
    "Drag its right edge": "拖动它的右边缘",
    "Changes its length.": "改变它的时值。",
    "Double-click an empty place": "双击空白处",
    "Adds a note.": "添加音符。",
    "Right-click a note": "右键点击音符",
    "Deletes it.": "删除它。",
    "Shift and drag": "按住 Shift 拖动",
    "Selects everything in a rectangle.": "选中矩形内的全部音符。",
    "Ctrl and wheel": "Ctrl 加滚轮",
    "Zooms.": "缩放。",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "每一列是一个声部，每一行是一个时间步长。步长可选四分音符到三十二分音符。",
    "The tracker": "Tracker 视图",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "将“键盘输入”设为“写入音符”，即可用计算机键盘输入音乐。键盘布局可用 QWERTY、AZERTY 或 QWERTZ；八度、力度和前进的设置就在旁边。",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "选中的音符可以剪切、复制、粘贴到另一声部，也可以按半音或八度移调。点击力度值，或在上面转动滚轮，即可让音符更响或更轻。",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "大键从头播放，旁边的键从光标处播放。显示屏显示时间、小节和速度；速度可用它的两个按钮更改。",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "“声部”打开混音器：每个声部都有音量、静音和独奏。",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "导入的 MIDI 文件可以按原样播放，也可以按 ABC 文本播放：请选择 MIDI 或 ABC 作为播放来源。",
    "The metronome clicks along, or alone when nothing plays.":
      "节拍器可随音乐打拍，没有播放时也可单独打拍。",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "面板声部旁边的锁，使音乐在播放时始终可见。",
    "The mixer": "混音器",
    "Repeat a passage": "重复一个片段",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "在片段开始处设 A，在结束处设 B；B 处本身不播放。在任何视图中，按住 Alt 点击设 A，按住 Alt 和 Shift 点击设 B。循环可以单独导出。",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "“导入”菜单可打开 ABC、MIDI 和 MusicXML 文件。在替换任何内容之前，对话框会先显示找到的声部。原文件随项目保留，可以原样导出。",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "“导入音频”把录音变成草稿：编辑器从中听出旋律，写成 ABC。请检查草稿，再决定应用还是放弃。单一而清晰的乐器效果最好。",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "导入后可以移除没有音乐的声部。编辑器会先确认不会丢失任何内容。",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "内置音色库有 128 种 General MIDI 乐器和鼓，无需网络连接。",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "徽标菜单中的“声音设置”可调节音量、混响和合唱效果，也可加载您自己的 SoundFont 2 音色库；它在关闭编辑器之前一直有效。",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "每次导出都会显示进度，以及未能保留的内容。请阅读报告，倒计时结束后保存文件。",
    "Everything: text, annotations, sound settings and the imported file.":
      "全部内容：文本、标注、声音设置和导入的文件。",
    "The text as it stands, for any other ABC program.": "文本原样，可用于任何其他 ABC 程序。",
    "Pages to print.": "可打印的乐谱页。",
    "A drawing that stays sharp at every size.": "放大缩小都清晰的图形。",
    "The notes, for a sequencer or another notation program.": "音符，用于音序器或其他记谱程序。",
    "What you hear, with the sound bank and its effects.": "您听到的声音，包括音色库及其效果。",
    "One file in which a student can practise the piece.": "一个文件，学生可以用它练习这首曲子。",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD 和 XM 文件把音符和用来演奏的采样放在一起。MOD 有四个通道，XM 最多三十二个。",
    "The choices for an XM module": "XM 模块的选项",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "自动模式尽量保留可编辑的乐段，其余部分转为声音。当模块的通道少于同时发声的音符时，混合采样、快速琶音和空闲通道可以保留更多内容。报告会列出丢失的部分；您接受之后才会写入文件。",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "“保存”把项目放进此浏览器或应用程序的曲库。您可以在那里按标题搜索，并打开、重命名、复制或删除项目。",
    "The library": "曲库",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "撤销和重做最多可前后移动五步，无论更改是在哪个视图中做的。如果编辑器意外关闭，下次启动时会提供最后的状态。",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "曲库只属于这一台计算机。请不时导出项目，并把文件存放在安全的地方。",
    "Save the project": "保存项目",
    "Close a dialog": "关闭对话框",
    "Cut, copy and paste notes in the tracker": "在 Tracker 中剪切、复制和粘贴音符",
    "Transpose the tracker’s selection by a semitone": "将 Tracker 中的所选移动一个半音",
    "Transpose it by an octave": "将其移动一个八度",
    "Select all notes of the tracker": "选中 Tracker 的全部音符",
    "Duplicate the selected notes": "复制一份所选音符",
    "Type a part of its name, as it stands in the editor.": "输入名称的一部分，以编辑器中显示的名称为准。",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "使用 Model Context Protocol 的程序可以读取打开的音乐，以可撤销的步骤修改、播放它，并导入和导出文件。它们只能访问这台计算机，而且必须先由您连接。",
    "Read the MCP guide": "阅读 MCP 指南",
    "Look it up in the technical reference": "在技术参考中查找",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "音乐符号采用 SIL Open Font License 1.1 许可。音色库的许可，以及编辑器所含各程序库的许可，都在编辑器的帮助中。",
    "Close ×": "关闭 ×",
    Chapters: "章节",
    "Enlarged application screenshot": "放大的应用程序截图",
    "Try velocity, annotation, loop, export…": "试试：力度、标注、循环、导出…",
    "Velmora desktop guide": "Velmora 桌面版指南",
    "Back to the user guide": "返回用户指南",
    "Desktop guide": "桌面版指南",
    "What the Windows edition adds to the editor.": "Windows 版为编辑器增加的功能。",
    "Velmora instrument guide": "Velmora 乐器指南",
    Piano: "钢琴",
    "Guitar and bass": "吉他和贝斯",
    "Recorder and whistles": "竖笛和哨笛",
    Tuner: "调音器",
    "MIDI instruments": "MIDI 乐器",
    "Transposition and tunings": "移调与定弦",
    "Instrument guide": "乐器指南",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "课程会显示每个音在您乐器上的位置，并在您练习时聆听。",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "键盘条会点亮所选声部的音符。在练习中，它显示接下来要弹的琴键。",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "图示为每个音符建议弦和品位。吉他有六到九根弦或十二根弦，贝斯有四到七根。",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "填满的孔表示按住。乐器无法演奏的音会注明，绝不猜测。",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "拨一根弦，让它持续发声。调音器会显示偏差，以及该调高还是调低。它需要麦克风，关闭后即释放。",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "连接乐器，在课程中按“连接 MIDI”，并选择端口。和弦弹对就继续前进；弹错则停在原处。",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "显示移调只移动图示，用于移调乐器或变调夹。自定义定弦是各空弦由低到高的 MIDI 音高列表。",
    "Velmora MCP guide": "Velmora MCP 指南",
    "Lesson chapter language": "课程章节的语言",
    "Connect a program": "连接程序",
    "The first five calls": "最初的五个调用",
    "Read and edit": "读取与编辑",
    "Questions and confirmations": "提问与确认",
    Files: "文件",
    "HTML Lesson": "HTML 课程",
    YuE2: "YuE2",
    "Technical reference": "技术参考",
    "Let a program read, change, play and export the music that is open in your editor.":
      "让程序读取、修改、播放和导出编辑器中打开的音乐。",
    "In your client, add a server that runs this command over standard input and output.":
      "在您的客户端中添加一个服务器，通过标准输入和输出运行此命令。",
    "The desktop edition writes this entry for you.": "桌面版会替您写好这个条目。",
    "Opens the editor in the browser.": "在浏览器中打开编辑器。",
    "Names the open editors and lessons, with the revision of each document.":
      "列出打开的编辑器和课程，以及每个文档的修订号。",
    "Tells which operations there are and what they take.": "说明有哪些操作，以及它们接受什么。",
    "Reads the text, the notes, the mix, the score and more.": "读取文本、音符、混音、乐谱等。",
    "Changes the music.": "修改音乐。",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "此调用把所选音符升高一个八度。如果其间有人改动了文档，调用会被拒绝：请重新读取，再用新的修订号重复调用。",
    "Starts an export.": "开始导出。",
    "Tells how far it is, and collects the file.": "告知进度，并取回文件。",
    "Hands files over in both directions.": "双向传递文件。",
    "Opens a file that was handed over.": "打开传递过来的文件。",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "只打开您信任的课程：打开的 HTML 文件在编辑器的地址下运行，可以读取曲库。",
    "Velmora technical reference": "Velmora 技术参考",
    "Lesson parameters": "课程参数",
    Operations: "操作",
    "File formats": "文件格式",
    "Names and values, for links, launchers and programs.": "名称和取值，用于链接、启动程序和其他程序。",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "写在编辑器地址之后，用“&”连接；也可以写在启动控制台中。",
    Option: "选项",
    Values: "取值",
    "What it does": "作用",
    "Play ABC ornaments.": "播放 ABC 装饰音。",
    "They stand behind the address of an exported lesson.": "写在所导出课程的地址之后。",
    Parameter: "参数",
    "At first": "初始值",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "程序在打开的编辑器中调用这些操作。编辑器报告的能力说明了它们的参数。",
    "What the editor reads and writes.": "编辑器能读取和写入的内容。",
    Format: "格式",
    Audio: "音频",
  },
};
