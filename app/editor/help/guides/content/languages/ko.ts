/*
 * Supplies the Korean wording for a set of help guides as one constant object, with no logic of
 * its own. Its data has three parts: a short ordered list for the hero, a nested group for the
 * lesson with captions by slot name, and a flat table that pairs English phrases with Korean ones.
 * In that table the English text itself is the key, so the same entry serves wherever that exact
 * phrase is used. The type is imported with `import type`, which leaves nothing at run time, and
 * serves to let the compiler check the object's shape.
 */
import type { CompleteTranslation } from "../types";

/**
 * Keys under `texts` match by exact string: curly quotes, `’`, `×` and the final period all count,
 * so rewording an English sentence means changing its key here too, while the Korean value can be
 * edited freely. Some values are fragments that need neighbouring text: `controls` gives "개 기능", a
 * counter that reads correctly only straight after a number, as in "12개 기능". `hero` is positional,
 * two headline halves and then the installer label, so its order matters. Figures stated in a key,
 * such as 128 instruments or four MOD channels, are repeated in its value and must change
 * together.
 */
export const ko: CompleteTranslation = {
  hero: ["첫 음에서", "완성된 곡까지.", "Windows 64비트 · 설치 프로그램 ↓"],
  lesson: {
    language: "레슨 장의 언어",
    title: "HTML 레슨: 악보로 배우기",
    startup: "알맞은 옵션으로 열기",
    captions: {
      focus: "악보 · 한 번에 두 줄",
      recorder: "바로크 리코더 · C · 피아노",
      tab: "타브 악보 · 기타",
      drums: "타악기",
      console: "시작 콘솔",
      status: "재생 상태",
    },
  },
  texts: {
    Language: "언어",
    "Current palette:": "현재 색 구성:",
    controls: "개 기능",
    matching: "· 검색어:",
    "Try a shorter term.": "더 짧은 말로 찾아보세요.",
    "Velmora user guide": "Velmora 사용 설명서",
    Velmora: "Velmora",
    "Open the editor": "편집기 열기",
    Appearance: "모양",
    Workspace: "작업 공간",
    "Writing ABC": "ABC 쓰기",
    Annotations: "주석",
    "Importing files and recordings": "파일과 녹음 가져오기",
    Exporting: "내보내기",
    "Tracker modules": "트래커 모듈",
    "Library and recovery": "보관함과 복구",
    "Find a control": "기능 찾기",
    "Remote control": "원격 조작",
    "Desktop edition": "데스크톱판",
    "Velmora turns ABC text into a score, plays it, and lets you edit it wherever you like to work. Everything runs on your own computer.":
      "Velmora는 ABC 텍스트를 악보로 바꾸고 연주하며, 편한 화면에서 고칠 수 있게 합니다. 모든 일은 내 컴퓨터에서 이루어집니다.",
    "The editor: ABC text on the left, the score on the right, the transport above":
      "편집기: 왼쪽은 ABC 텍스트, 오른쪽은 악보, 위는 재생 단추",
    "Choose one of seventeen palettes. The buttons below show them on this page; in the editor they stand behind the logo, under “Interface style”.":
      "열일곱 가지 색 구성 가운데 고르세요. 아래 단추를 누르면 이 페이지에서 볼 수 있습니다. 편집기에서는 로고 메뉴의 ‘화면 스타일’에 있습니다.",
    "The same menu sets the size of the interface. The language menu at the top right offers twenty languages and changes the whole editor at once.":
      "같은 메뉴에서 화면 크기도 정합니다. 오른쪽 위의 언어 메뉴에는 스무 개 언어가 있으며, 고르면 편집기 전체가 바로 바뀝니다.",
    "The editor in a dark palette": "어두운 색 구성의 편집기",
    "The classic layout has two panes: the ABC text, and beside it the score, the piano roll or the tracker. The studio layout shows all four at once. Choose the layout in the menu behind the logo.":
      "클래식 배치에는 패널이 둘 있습니다. 하나는 ABC 텍스트이고, 그 옆은 악보나 피아노 롤 또는 Tracker입니다. 스튜디오 배치는 넷을 한꺼번에 보여 줍니다. 배치는 로고 메뉴에서 고르세요.",
    "The studio layout: text, score, piano roll and tracker together":
      "스튜디오 배치: 텍스트, 악보, 피아노 롤, Tracker를 함께 표시",
    "Drag the boundary between two panes to change their sizes.":
      "두 패널 사이의 경계를 끌면 크기가 바뀝니다.",
    "The window button of a pane opens it in a window of its own, on a second screen if you have one.":
      "패널의 창 단추는 그 패널을 별도 창에서 엽니다. 화면이 하나 더 있으면 그곳에 놓을 수 있습니다.",
    "The menu behind the logo also has full screen, compact windows and the default layout.":
      "로고 메뉴에는 전체 화면, 작은 창, 기본 배치도 있습니다.",
    "When the editor is slow": "편집기가 느릴 때",
    "Economy mode saves work while music plays. To find out what takes the time, record a performance profile: work as usual for a while, stop the recording, and read its advice.":
      "절약 모드는 음악을 재생하는 동안 할 일을 줄입니다. 무엇이 시간을 쓰는지 알려면 성능 측정을 기록하세요. 한동안 평소처럼 작업하고, 기록을 멈춘 뒤 조언을 읽으세요.",
    "Type or paste ABC into the text pane. The score follows as you write, and a click on a note finds its place in the text.":
      "텍스트 패널에 ABC를 입력하거나 붙여넣으세요. 쓰는 대로 악보가 따라오고, 음표를 누르면 텍스트에서 그 자리를 찾아 줍니다.",
    "“Templates” starts a tune for a scale, a song, a reel, a duo or a trio.":
      "‘템플릿’은 음계, 노래, 릴, 이중주, 삼중주로 새 곡을 시작합니다.",
    "“Palette” writes notes, accidentals, lengths and bar lines for you.":
      "‘팔레트’는 음표, 임시표, 길이, 세로줄을 대신 써 줍니다.",
    "“Lyrics” keeps the verses line by line below the melody.":
      "‘가사’는 각 절을 선율 아래에 한 줄씩 둡니다.",
    "“Transpose” moves the whole tune by semitones.": "‘조옮김’은 곡 전체를 반음 단위로 옮깁니다.",
    "“Harmonize” proposes chord symbols above the melody.":
      "‘화음 붙이기’는 선율 위에 붙일 코드를 제안합니다.",
    "“Validate” checks the text without rewriting it.": "‘검사’는 텍스트를 고치지 않고 살펴봅니다.",
    "A file may hold many tunes. The list above the text chooses the one that you see and hear.":
      "한 파일에 여러 곡을 담을 수 있습니다. 보고 들을 곡은 텍스트 위의 목록에서 고릅니다.",
    "In the score": "악보에서",
    "Select a note, then raise or lower it with the sharp and flat buttons or with Alt and the arrow keys. “Options” sets the size of the score, the swing and the chord grid.":
      "음표를 선택한 뒤 올림표와 내림표 단추로, 또는 Alt와 화살표 키로 올리거나 내리세요. ‘옵션’에서는 악보 크기, 스윙, 코드 표를 정합니다.",
    "Set “Notation” to tablature and choose a guitar or a bass. The editor suggests a string and a fret for each note, also in a tuning of your own.":
      "‘표기’를 타브 악보로 정하고 기타나 베이스를 고르세요. 편집기가 음표마다 줄과 프렛을 추천하며, 직접 정한 조율에서도 됩니다.",
    "Tablature of the followed voice": "따라가는 성부의 타브 악보",
    "“Annotate” opens a palette of fingerings, dynamics, articulations, breaths, ornaments, tempo marks, arrows and free texts. Choose a sign, then click where it belongs.":
      "‘주석’을 누르면 운지, 셈여림, 아티큘레이션, 숨표, 꾸밈음, 빠르기표, 화살표, 자유로운 글이 담긴 팔레트가 열립니다. 기호를 고른 다음 놓을 자리를 누르세요.",
    "The palette of annotations beside the score": "악보 옆의 주석 팔레트",
    "An annotation holds on to its note and moves with it. Drag it to another place. Right-click it to change its text, duplicate it or delete it.":
      "주석은 음표에 붙어 함께 움직입니다. 끌어서 다른 곳으로 옮길 수 있습니다. 오른쪽 단추로 누르면 글을 바꾸거나 복제하거나 삭제할 수 있습니다.",
    "“Auto-annotate” proposes section letters, phrases, dynamics, the climax, breaths and fingerings. “Clear automatic” removes these and keeps your own.":
      "‘자동 주석’은 부분 문자, 악구, 셈여림, 절정, 숨표, 운지를 제안합니다. ‘자동 주석 지우기’는 이것만 지우고 직접 단 주석은 남깁니다.",
    "Each bar is a note: its place is the time, its height the pitch. What you change here is written back into the ABC text.":
      "막대 하나가 음표 하나입니다. 가로 위치는 시간, 높이는 음높이입니다. 여기서 바꾼 것은 ABC 텍스트에 다시 적힙니다.",
    "The piano roll": "피아노 롤",
    "Click a note": "음표 누르기",
    "Selects it; with Shift, adds it to the selection.": "선택합니다. Shift를 누른 채로는 선택에 더합니다.",
    "Drag a note": "음표 끌기",
    "Moves it in time and pitch.": "시간과 음높이를 옮깁니다.",
    "Drag its right edge": "오른쪽 끝 끌기",
    "Changes its length.": "길이를 바꿉니다.",
    "Double-click an empty place": "빈 곳 두 번 누르기",
    "Adds a note.": "음표를 더합니다.",
    "Right-click a note": "음표를 오른쪽 단추로 누르기",
    "Deletes it.": "삭제합니다.",
    "Shift and drag": "Shift를 누른 채 끌기",
    "Selects everything in a rectangle.": "사각형 안의 음표를 모두 선택합니다.",
    "Ctrl and wheel": "Ctrl과 휠",
    "Zooms.": "확대하거나 축소합니다.",
    "Each column is a voice, each row a step in time. Choose the step from a quarter to a thirty-second.":
      "열은 성부이고, 행은 시간의 한 칸입니다. 한 칸의 길이는 4분음표에서 32분음표까지 고를 수 있습니다.",
    "The tracker": "Tracker 화면",
    "Set “Keyboard input” to “Write notes” to enter music with the computer keyboard. The layout follows QWERTY, AZERTY or QWERTZ; octave, velocity and advance stand beside it.":
      "‘키보드 입력’을 ‘음표 쓰기’로 정하면 컴퓨터 키보드로 음악을 입력할 수 있습니다. 배열은 QWERTY, AZERTY, QWERTZ를 따르며, 옥타브, 세기, 이동 칸이 그 옆에 있습니다.",
    "Selected notes can be cut, copied, pasted into another voice, and transposed by semitones or octaves. Click a velocity, or turn the wheel over it, to make a note louder or softer.":
      "선택한 음표는 잘라내고, 복사하고, 다른 성부에 붙여넣고, 반음이나 옥타브 단위로 조옮김할 수 있습니다. 세기를 누르거나 그 위에서 휠을 돌리면 음이 커지거나 작아집니다.",
    "The large key plays from the beginning, the one beside it from the cursor. The display shows the time, the measure and the tempo, which its two buttons change.":
      "큰 키는 처음부터, 그 옆의 키는 커서부터 재생합니다. 표시창에는 시간, 마디, 빠르기가 나오며, 빠르기는 두 단추로 바꿉니다.",
    "“Voices” opens the mixer: volume, mute and solo for each voice.":
      "‘성부’는 믹서를 엽니다. 성부마다 음량, 음소거, 솔로가 있습니다.",
    "An imported MIDI file can be heard as it was, or as the ABC text has it: choose MIDI or ABC as the source.":
      "가져온 MIDI 파일은 원래대로 들을 수도 있고, ABC 텍스트대로 들을 수도 있습니다. 재생할 원본으로 MIDI나 ABC를 고르세요.",
    "The metronome clicks along, or alone when nothing plays.":
      "메트로놈은 재생에 맞추어 울리고, 재생하지 않을 때는 혼자서도 울립니다.",
    "The lock beside a pane’s voice keeps the music in view while it plays.":
      "패널의 성부 옆에 있는 자물쇠는 재생하는 동안 음악이 늘 보이게 합니다.",
    "The mixer": "믹서",
    "Repeat a passage": "한 부분 반복하기",
    "Set A where the passage begins and B where it ends; B itself is not played. Alt and click sets A in any view, Alt, Shift and click sets B. The loop can be exported alone.":
      "반복할 부분의 처음에 A, 끝에 B를 지정하세요. B 자리는 연주되지 않습니다. 어느 화면에서나 Alt를 누른 채 누르면 A, Alt와 Shift를 누른 채 누르면 B가 지정됩니다. 반복 구간만 따로 내보낼 수 있습니다.",
    "The “Import” menu opens ABC, MIDI and MusicXML files. A dialog shows the voices that were found before anything is replaced. The original file stays with the project and can be exported unchanged.":
      "‘가져오기’ 메뉴는 ABC, MIDI, MusicXML 파일을 엽니다. 무엇이든 바꾸기 전에, 찾은 성부를 창에서 먼저 보여 줍니다. 원본 파일은 프로젝트에 남아 있어 그대로 내보낼 수 있습니다.",
    "“Import audio” turns a recording into a draft: the editor listens for a melody and writes it as ABC. Check the draft, then apply it or leave it. One clear instrument gives the best result.":
      "‘오디오 가져오기’는 녹음을 초안으로 바꿉니다. 편집기가 선율을 듣고 ABC로 적습니다. 초안을 확인한 뒤 적용하거나 그만두세요. 또렷한 악기 하나일 때 결과가 가장 좋습니다.",
    "Voices without any music can be removed after an import. The editor checks first that nothing is lost.":
      "가져온 뒤에는 음악이 없는 성부를 지울 수 있습니다. 잃는 것이 없는지 편집기가 먼저 확인합니다.",
    "The built-in sound bank has the 128 General MIDI instruments and drums. It needs no connection.":
      "내장 음원 뱅크에는 General MIDI 악기 128개와 드럼이 있습니다. 인터넷 연결은 필요 없습니다.",
    "“Sound settings”, behind the logo, sets level, reverb and chorus. It also loads a SoundFont 2 bank of your own, which plays until you close the editor.":
      "로고 메뉴의 ‘소리 설정’에서는 음량, 리버브, 코러스를 정합니다. 가지고 있는 SoundFont 2 뱅크도 불러올 수 있으며, 편집기를 닫을 때까지 그 소리로 연주합니다.",
    "Every export shows its progress and what could not be carried over. Read the report, then save the file when the countdown has ended.":
      "내보낼 때마다 진행 정도와 옮기지 못한 내용이 나옵니다. 보고서를 읽고, 초읽기가 끝나면 파일을 저장하세요.",
    "Everything: text, annotations, sound settings and the imported file.":
      "모든 것: 텍스트, 주석, 소리 설정, 가져온 파일.",
    "The text as it stands, for any other ABC program.":
      "텍스트 그대로. 다른 ABC 프로그램에서 쓸 수 있습니다.",
    "Pages to print.": "인쇄할 페이지.",
    "A drawing that stays sharp at every size.": "어떤 크기에서도 선명한 그림.",
    "The notes, for a sequencer or another notation program.":
      "음표. 시퀀서나 다른 악보 프로그램에서 쓸 수 있습니다.",
    "What you hear, with the sound bank and its effects.":
      "들리는 그대로의 소리. 음원 뱅크와 효과도 담깁니다.",
    "One file in which a student can practise the piece.": "학생이 곡을 연습할 수 있는 파일 하나.",
    "MOD and XM files hold the notes together with the samples that play them. MOD has four channels, XM up to thirty-two.":
      "MOD와 XM 파일에는 음표와 그것을 연주하는 샘플이 함께 들어 있습니다. MOD는 4채널, XM은 최대 32채널입니다.",
    "The choices for an XM module": "XM 모듈의 선택 항목",
    "The automatic mode keeps editable patterns where it can, and renders the rest as sound. When a module has fewer channels than the music has notes, mixed samples, fast arpeggios and free channels keep more of it. The report names what is lost; you accept it before the file is written.":
      "자동 모드는 할 수 있는 곳에서는 편집 가능한 패턴을 남기고, 나머지는 소리로 담습니다. 모듈의 채널이 음의 수보다 적을 때는 섞은 샘플, 빠른 아르페지오, 빈 채널로 더 많은 음을 살립니다. 잃는 것은 보고서에 나오며, 받아들인 뒤에야 파일이 만들어집니다.",
    "“Save” keeps the project in the library of this browser or application. Search it by title, and open, rename, duplicate or delete projects there.":
      "‘저장’은 프로젝트를 이 브라우저나 프로그램의 보관함에 둡니다. 보관함에서 제목으로 찾고, 열고, 이름을 바꾸고, 복제하고, 삭제할 수 있습니다.",
    "The library": "보관함",
    "Undo and redo go back and forth by up to five steps, whichever view the change was made in. If the editor closes unexpectedly, it offers the last state at the next start.":
      "실행 취소와 다시 실행은 어느 화면에서 바꾸었든 다섯 단계까지 오갑니다. 편집기가 갑자기 닫히면 다음에 시작할 때 마지막 상태를 되살릴지 묻습니다.",
    "The library belongs to one computer. Export a project now and then, and keep that file somewhere safe.":
      "보관함은 컴퓨터 한 대에만 있습니다. 가끔 프로젝트를 내보내고, 그 파일을 안전한 곳에 두세요.",
    "Save the project": "프로젝트 저장",
    "Close a dialog": "창 닫기",
    "Cut, copy and paste notes in the tracker": "Tracker에서 음표 잘라내기, 복사, 붙여넣기",
    "Transpose the tracker’s selection by a semitone": "Tracker에서 선택한 음표를 반음 옮기기",
    "Transpose it by an octave": "한 옥타브 옮기기",
    "Select all notes of the tracker": "Tracker의 음표 모두 선택",
    "Duplicate the selected notes": "선택한 음표 복제",
    "Type a part of its name, as it stands in the editor.": "편집기에 나오는 이름의 일부를 입력하세요.",
    "Programs that speak the Model Context Protocol can read the open music, change it in steps that you can undo, play it, and import and export files. They reach only this computer, and only after you have connected them.":
      "Model Context Protocol을 쓰는 프로그램은 열려 있는 음악을 읽고, 되돌릴 수 있는 단계로 바꾸고, 연주하고, 파일을 가져오고 내보낼 수 있습니다. 이 컴퓨터에만 닿으며, 직접 연결한 뒤에만 가능합니다.",
    "Read the MCP guide": "MCP 안내 읽기",
    "Look it up in the technical reference": "기술 참고서에서 찾아보기",
    "The music signs are under the SIL Open Font License 1.1. The licence of the sound bank stands in the editor’s help, with those of the libraries that the editor carries.":
      "음악 기호에는 SIL Open Font License 1.1이 적용됩니다. 음원 뱅크의 사용 허가는 편집기에 든 라이브러리들의 것과 함께 편집기 도움말에 있습니다.",
    "Close ×": "닫기 ×",
    Chapters: "장",
    "Enlarged application screenshot": "확대한 프로그램 화면",
    "Try velocity, annotation, loop, export…": "예: 세기, 주석, 반복, 내보내기…",
    "Velmora desktop guide": "Velmora 데스크톱판 안내",
    "Back to the user guide": "사용 설명서로 돌아가기",
    "Desktop guide": "데스크톱판 안내",
    "What the Windows edition adds to the editor.": "Windows판이 편집기에 더하는 기능.",
    "Velmora instrument guide": "Velmora 악기 안내",
    Piano: "피아노",
    "Guitar and bass": "기타와 베이스",
    "Recorder and whistles": "리코더와 휘슬",
    Tuner: "조율기",
    "MIDI instruments": "MIDI 악기",
    "Transposition and tunings": "조옮김과 조율",
    "Instrument guide": "악기 안내",
    "A lesson shows where each note lies on your instrument, and listens while you practise.":
      "레슨은 음마다 악기의 어디에 있는지 보여 주고, 연습하는 동안 들어 줍니다.",
    "The keyboard strip lights up the notes of the chosen voices. In an exercise it shows the next keys to play.":
      "건반 띠에 선택한 성부의 음이 켜집니다. 연습에서는 다음에 칠 건반을 보여 줍니다.",
    "The diagram suggests a string and a fret for each note. Guitars have six to nine strings or twelve, basses four to seven.":
      "그림은 음표마다 줄과 프렛을 추천합니다. 기타는 6현에서 9현까지와 12현, 베이스는 4현에서 7현까지 있습니다.",
    "Filled holes are closed. A note that the instrument cannot play is named, never guessed.":
      "칠해진 구멍은 막습니다. 악기가 낼 수 없는 음은 알려 주며, 절대 추측하지 않습니다.",
    "Play one string and let it ring. The tuner shows how far it is off, and whether to raise or lower it. It needs the microphone, which it releases when you close it.":
      "한 줄을 퉁겨 길게 울리세요. 조율기는 얼마나 어긋났는지, 음을 높일지 낮출지 보여 줍니다. 마이크가 필요하며, 조율기를 닫으면 마이크도 꺼집니다.",
    "Connect the instrument, press “Connect MIDI” in the lesson, and choose its port. A right chord takes you on; a wrong note leaves you where you are.":
      "악기를 연결하고 레슨에서 ‘MIDI 연결’을 누른 뒤 포트를 고르세요. 화음이 맞으면 앞으로 나아가고, 틀리면 그 자리에 머뭅니다.",
    "Display transposition moves the diagrams only, for transposing instruments or a capo. A custom tuning lists the MIDI pitches of the open strings from low to high.":
      "표시 조옮김은 그림만 옮깁니다. 이조 악기나 카포를 위한 것입니다. 사용자 조율은 개방현의 MIDI 음높이를 낮은 음부터 적은 목록입니다.",
    "Velmora MCP guide": "Velmora MCP 안내",
    "Lesson chapter language": "레슨 장의 언어",
    "Connect a program": "프로그램 연결하기",
    "The first five calls": "처음 다섯 가지 호출",
    "Read and edit": "읽기와 편집",
    "Questions and confirmations": "질문과 확인",
    Files: "파일",
    "HTML Lesson": "HTML 레슨",
    YuE2: "YuE2",
    "Technical reference": "기술 참고서",
    "Let a program read, change, play and export the music that is open in your editor.":
      "편집기에 열려 있는 음악을 프로그램이 읽고, 바꾸고, 연주하고, 내보내게 하세요.",
    "In your client, add a server that runs this command over standard input and output.":
      "클라이언트에 이 명령을 표준 입출력으로 실행하는 서버를 추가하세요.",
    "The desktop edition writes this entry for you.": "데스크톱판은 이 항목을 대신 써 줍니다.",
    "Opens the editor in the browser.": "브라우저에서 편집기를 엽니다.",
    "Names the open editors and lessons, with the revision of each document.":
      "열려 있는 편집기와 레슨을 각 문서의 리비전과 함께 알려 줍니다.",
    "Tells which operations there are and what they take.": "어떤 작업이 있고 무엇을 받는지 알려 줍니다.",
    "Reads the text, the notes, the mix, the score and more.": "텍스트, 음표, 믹스, 악보 등을 읽습니다.",
    "Changes the music.": "음악을 바꿉니다.",
    "This call raises the chosen notes by an octave. If somebody has changed the document meanwhile, it is refused: read again, then repeat it with the new revision.":
      "이 호출은 고른 음표를 한 옥타브 올립니다. 그사이 누군가 문서를 바꾸었으면 거부됩니다. 다시 읽고 새 리비전으로 되풀이하세요.",
    "Starts an export.": "내보내기를 시작합니다.",
    "Tells how far it is, and collects the file.": "얼마나 진행되었는지 알려 주고 파일을 받아 옵니다.",
    "Hands files over in both directions.": "파일을 양쪽으로 주고받습니다.",
    "Opens a file that was handed over.": "건네받은 파일을 엽니다.",
    "Open only lessons you trust: an opened HTML file runs at the editor’s address and can read the library.":
      "믿을 수 있는 레슨만 여세요. 열린 HTML 파일은 편집기의 주소에서 실행되며 보관함을 읽을 수 있습니다.",
    "Velmora technical reference": "Velmora 기술 참고서",
    "Lesson parameters": "레슨 매개변수",
    Operations: "작업",
    "File formats": "파일 형식",
    "Names and values, for links, launchers and programs.": "링크, 실행 도구, 프로그램에 쓰는 이름과 값.",
    "They stand behind the editor’s address, joined by “&”, or in its startup console.":
      "편집기 주소 뒤에 ‘&’로 이어 쓰거나, 시작 콘솔에 씁니다.",
    Option: "옵션",
    Values: "값",
    "What it does": "하는 일",
    "Play ABC ornaments.": "ABC 꾸밈음을 연주합니다.",
    "They stand behind the address of an exported lesson.": "내보낸 레슨의 주소 뒤에 씁니다.",
    Parameter: "매개변수",
    "At first": "처음 값",
    "Programs call these in the open editor. The capabilities that it reports describe their parameters.":
      "프로그램은 열려 있는 편집기에서 이것들을 호출합니다. 매개변수 설명은 편집기가 알려 주는 기능 목록에 있습니다.",
    "What the editor reads and writes.": "편집기가 읽고 쓰는 것.",
    Format: "형식",
    Audio: "오디오",
  },
};
