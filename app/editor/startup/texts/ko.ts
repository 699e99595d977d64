/*
 * Contains the Korean strings that start-up shows, apart from the code that chooses between
 * languages. Messages and option descriptions are separate tables because they fall back
 * differently: an unknown message returns its own key, while an option without a description
 * returns text handed in by the caller. index.ts reaches both through its entry for ko.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * An empty value here would be shown as empty, because ABCStartupText falls back on undefined and
 * not on an empty string. An entry that awaits translation therefore needs the English sentence as
 * its value. Own keys alone count in the lookup, so a text such as toString isn't mistaken for an
 * inherited member and comes back as it is.
 */
export const texts: StartupTexts = {
  "Startup console": "시작 콘솔",
  "Local file": "로컬 파일",
  Cancel: "취소",
  Continue: "계속",
  Close: "닫기",
  Command: "명령",
  Run: "실행",
  Help: "도움말",
  Themes: "테마",
  Languages: "언어",
  Status: "상태",
  "Cancel startup": "시작 취소",
  "Startup options": "시작 옵션",
  "Choose file": "파일 선택",
  Start: "시작",
  "Unknown option": "알 수 없는 옵션",
  "Startup error": "시작 오류",
  "Document loaded.": "문서를 불러왔습니다.",
  "Playback started.": "재생을 시작했습니다.",
  "Startup cancelled.": "시작을 취소했습니다.",
  "Document changed; startup cancelled.": "문서가 바뀌어 시작을 취소했습니다.",
  "Show startup arguments and examples": "시작 인수와 예 보기",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "로고 메뉴나 #help=1 로 모든 시작 인수를 볼 수 있습니다.",
  "This is an application console, not a Windows PowerShell process.":
    "이것은 응용 프로그램의 콘솔이며 Windows PowerShell 프로세스가 아닙니다.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "로컬 경로를 몰래 읽지 않습니다. 제공된 실행기를 쓰거나 파일을 직접 선택하세요.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "자동 재생과 전체 화면에는 클릭이 필요할 수 있습니다. 브라우저의 F11 전체 화면은 페이지가 제어하지 않습니다.",
  "Choose the requested local file, or use the supplied launcher.":
    "요청된 로컬 파일을 선택하거나 제공된 실행기를 사용하세요.",
  "The browser requires a click to enable audio or full screen.":
    "소리나 전체 화면을 켜려면 클릭이 필요합니다.",
  "Exit full screen before accessing a local file.": "로컬 파일에 접근하기 전에 전체 화면을 끝내세요.",
  "Full screen closed. Continue to choose the local file.":
    "전체 화면을 닫았습니다. 계속하여 로컬 파일을 선택하세요.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "옵션은 이 세션에만 적용되며 저장된 설정을 바꾸지 않습니다.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "우선순위: URL 조각 > URL 쿼리 > 실행기 옵션 > 저장된 설정.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "다시 쓸 수 있는 시작 URL은 url --options 로 볼 수 있습니다. 셸 코드는 실행되지 않습니다.",
  "Full screen was refused by the browser.": "브라우저가 전체 화면을 거부했습니다.",
  "MusicXML conversion has documented limitations.": "MusicXML 변환에는 문서화된 제한이 있습니다.",
};

/**
 * Lower-case names are followed by a space before a Korean particle, as in themes 로 and auto 는,
 * which keeps the part to be typed distinct from the grammar around it. Unlike a message, an empty
 * description counts as missing: describeOption tests it with a logical or and moves on to the
 * caller's English text.
 */
export const descriptions: StartupDescriptions = {
  help: "이 콘솔과 전체 옵션 목록을 보여 줍니다. 파일을 불러오거나 재생하지 않습니다.",
  console: "다른 옵션을 적용한 뒤 시작 콘솔을 보여 줍니다.",
  lang: "인터페이스 언어(fr-FR 같은 지역 코드도 됩니다).",
  layout: "두 칸의 클래식 또는 네 칸의 Studio 작업 공간.",
  view: "사용 중인 음악 보기. Studio에서는 초점이 있는 음악 보기.",
  theme: "인터페이스 테마 이름. themes 로 모두 볼 수 있습니다.",
  zoom: "인터페이스 크기(%). 저장된 선택이 없으면 90, 초기화는 그대로 100.",
  file: "ABC, MIDI, MusicXML 또는 프로젝트의 URL/경로. 로컬 경로는 직접 선택하거나 실행기가 필요합니다.",
  type: "미리 불러올 문서의 형식. auto 는 확장자나 서명으로 알아냅니다.",
  "abc-text": "URL 인코딩된 ABC 텍스트. file, abc, template, library 와 함께 쓸 수 없습니다.",
  abc: "기존의 LZ 압축 ABC 공유 매개변수(일반 ABC 텍스트가 아님).",
  template: "마지막 문서 대신 포함된 템플릿을 불러옵니다.",
  library: "같은 브라우저 주소에서 번호로 라이브러리 프로젝트를 엽니다.",
  restore: "문서를 지정하지 않았을 때만 마지막 세션을 복원합니다(기본값: true).",
  source: "재생 데이터의 출처이며 사운드 뱅크가 아닙니다. midi 에는 작업용 MIDI가 있는 문서가 필요합니다.",
  autoplay: "불러온 뒤 재생을 요청합니다. 브라우저가 소리를 막으면 클릭을 요청합니다.",
  start: "소스의 초 단위 시작 위치. 재생이 여기서 시작됩니다.",
  tempo: "재생 템포(BPM). Q: 필드는 고쳐 쓰지 않습니다.",
  volume: "전체 음량(%). 공용 GM 사운드 엔진에 적용됩니다.",
  tune: "ABC 곡집 안의 곡 번호(1부터).",
  follow: "모든 음악 보기에서 고정 따라가기를 켜거나 끕니다.",
  voice: "악보와 소스가 따라가는 성부의 정확한 ABC V: 식별자.",
  keyboard: "트래커의 컴퓨터 키보드 입력 방식. MIDI 장치 접근을 요청하지 않습니다.",
  step: "트래커 행 해상도: 4=4분음표, 16=16분음표, 12=셋잇단음표 격자.",
  stepplay: "트래커를 한 행씩 듣기. 연속 재생이 아닙니다.",
  metronome: "재생 메트로놈을 켜거나 끕니다.",
  fullscreen: "앱 전체 화면을 요청합니다. 허락이 필요하면 클릭한 뒤에.",
};
