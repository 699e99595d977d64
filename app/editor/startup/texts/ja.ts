/*
 * Provides the Japanese wording for start-up, its console and the help on its options. The lookups
 * in index.ts read the page's language afresh on each call, so these strings come into use once
 * the document's lang becomes ja or ja-JP, with no step to prepare them. The comparison is
 * case-sensitive: JA would find no table and give English.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * A new message begins in the English table, whose keys define StartupTexts; until the key is
 * added here as well, this constant fails the type check. Two senses of one English word are kept
 * apart: Start is 開始, while the start-up process is 起動. Commands such as url --options keep their
 * ASCII form within the Japanese sentence.
 */
export const texts: StartupTexts = {
  "Startup console": "起動コンソール",
  "Local file": "ローカルファイル",
  Cancel: "キャンセル",
  Continue: "続行",
  Close: "閉じる",
  Command: "コマンド",
  Run: "実行",
  Help: "ヘルプ",
  Themes: "テーマ",
  Languages: "言語",
  Status: "状態",
  "Cancel startup": "起動を中止",
  "Startup options": "起動オプション",
  "Choose file": "ファイルを選択",
  Start: "開始",
  "Unknown option": "不明なオプション",
  "Startup error": "起動エラー",
  "Document loaded.": "文書を読み込みました。",
  "Playback started.": "再生を開始しました。",
  "Startup cancelled.": "起動を中止しました。",
  "Document changed; startup cancelled.": "文書が変更されたため、起動を中止しました。",
  "Show startup arguments and examples": "起動引数と例を表示",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "ロゴのメニューか #help=1 で、すべての起動引数を一覧できます。",
  "This is an application console, not a Windows PowerShell process.":
    "これはアプリケーションのコンソールで、Windows PowerShell のプロセスではありません。",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "ローカルのパスを無断で読むことはありません。付属のランチャーを使うか、ファイルを自分で選んでください。",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "自動再生と全画面表示にはクリックが必要なことがあります。ブラウザーの F11 全画面表示はページからは制御できません。",
  "Choose the requested local file, or use the supplied launcher.":
    "要求されたローカルファイルを選ぶか、付属のランチャーを使ってください。",
  "The browser requires a click to enable audio or full screen.":
    "音声や全画面表示を有効にするには、クリックが必要です。",
  "Exit full screen before accessing a local file.":
    "ローカルファイルを開く前に全画面表示を終了してください。",
  "Full screen closed. Continue to choose the local file.":
    "全画面表示を終了しました。続行してローカルファイルを選んでください。",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "オプションはこのセッションだけに適用され、保存済みの設定は変わりません。",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "優先順位：URL フラグメント > URL クエリ > ランチャーのオプション > 保存済みの設定。",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "url --options で再利用できる起動 URL を表示します。シェルのコードは実行されません。",
  "Full screen was refused by the browser.": "ブラウザーが全画面表示を拒否しました。",
  "MusicXML conversion has documented limitations.": "MusicXML の変換には、文書に記された制限があります。",
};

/**
 * If an option is renamed in the English table, the type check catches the old key here but not a
 * mention of it inside a sentence. The abc-text entry, for example, names file, abc, template and
 * library as options it can't be combined with, so a rename of one of them means editing that
 * sentence too.
 */
export const descriptions: StartupDescriptions = {
  help: "このコンソールと全オプションの一覧を表示します。ファイルの読み込みや再生はしません。",
  console: "ほかのオプションを適用した後に起動コンソールを表示します。",
  lang: "表示言語（fr-FR のような地域コードも使えます）。",
  layout: "2 面のクラシック、または 4 面の Studio ワークスペース。",
  view: "使用中の音楽ビュー。Studio ではフォーカスのあるビュー。",
  theme: "テーマの識別子。themes で一覧を表示します。",
  zoom: "表示サイズ（%）。保存がなければ 90、リセットは 100 のままです。",
  file: "ABC、MIDI、MusicXML、プロジェクトの URL かパス。ローカルのパスは自分で選ぶか、ランチャーが必要です。",
  type: "読み込む文書の形式。auto は拡張子か先頭のデータで判断します。",
  "abc-text": "URL エンコードした ABC テキスト。file、abc、template、library とは併用できません。",
  abc: "既存の LZ 圧縮 ABC 共有パラメーター（通常の ABC テキストではありません）。",
  template: "前回の文書の代わりに、付属のテンプレートを読み込みます。",
  library: "同じブラウザーの同じアドレスで、番号を指定してライブラリのプロジェクトを開きます。",
  restore: "文書の指定がないときだけ前回のセッションを復元します（既定：true）。",
  source: "再生データの元で、音源バンクではありません。midi には作業用 MIDI のある文書が必要です。",
  autoplay: "読み込み後に再生を求めます。ブラウザーが音を止めるときはクリックを求めます。",
  start: "開始位置（ソースの秒数）。再生はここから始まります。",
  tempo: "再生テンポ（BPM）。Q: フィールドは書き換えません。",
  volume: "全体の音量（%）。共通の GM 音源に適用されます。",
  tune: "ABC 曲集の中の曲番号（1 から）。",
  follow: "すべての音楽ビューで固定追従を有効または無効にします。",
  voice: "楽譜とソースが追う声部の正確な ABC V: 識別子。",
  keyboard: "トラッカーのパソコンキーボード入力モード。MIDI 機器へのアクセスは求めません。",
  step: "トラッカーの行の細かさ：4=四分音符、16=十六分音符、12=三連符グリッド。",
  stepplay: "トラッカーを 1 行ずつ試聴します。連続再生ではありません。",
  metronome: "再生時のメトロノームを有効または無効にします。",
  fullscreen: "アプリの全画面表示を求めます。許可が必要なときはクリックの後です。",
};
