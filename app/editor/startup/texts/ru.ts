/*
 * Gives the startup console its Russian wording, with constant data and no functions. Phrases of
 * the console are found by their English text in `texts`, and explanations of options by option
 * name in `descriptions`. The two sets of keys are separate and case matters: `Start` in the first
 * is a label, `start` in the second is the position in seconds where playback begins, and `Help`
 * and `help` differ in the same way. Only types are imported, so loading this module runs no other
 * code.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * Russian uses one term, "параметры запуска", for both the startup arguments and the startup
 * options of the English keys, so a change of term touches several entries. The launcher is
 * "программа запуска" throughout, here and in the descriptions. In the sentence on priority the
 * strongest source stands on the left, and a new translation has to keep that order: with zoom=120
 * in the URL fragment and zoom=80 in the query, the text promises 120, and a saved preference
 * counts only when the other three are silent.
 */
export const texts: StartupTexts = {
  "Startup console": "Консоль запуска",
  "Local file": "Локальный файл",
  Cancel: "Отмена",
  Continue: "Продолжить",
  Close: "Закрыть",
  Command: "Команда",
  Run: "Выполнить",
  Help: "Справка",
  Themes: "Темы",
  Languages: "Языки",
  Status: "Состояние",
  "Cancel startup": "Отменить запуск",
  "Startup options": "Параметры запуска",
  "Choose file": "Выбрать файл",
  Start: "Начать",
  "Unknown option": "Неизвестный параметр",
  "Startup error": "Ошибка запуска",
  "Document loaded.": "Документ загружен.",
  "Playback started.": "Воспроизведение начато.",
  "Startup cancelled.": "Запуск отменён.",
  "Document changed; startup cancelled.": "Документ изменён; запуск отменён.",
  "Show startup arguments and examples": "Показать параметры запуска и примеры",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Меню логотипа или #help=1 показывает все параметры запуска.",
  "This is an application console, not a Windows PowerShell process.":
    "Это консоль приложения, а не процесс Windows PowerShell.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Локальные пути не читаются незаметно. Используйте прилагаемую программу запуска или выберите файл сами.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "Автовоспроизведение и полный экран могут потребовать щелчка. Полноэкранным режимом браузера (F11) страница не управляет.",
  "Choose the requested local file, or use the supplied launcher.":
    "Выберите запрошенный локальный файл или используйте прилагаемую программу запуска.",
  "The browser requires a click to enable audio or full screen.":
    "Браузер требует щелчка, чтобы включить звук или полный экран.",
  "Exit full screen before accessing a local file.":
    "Выйдите из полноэкранного режима, прежде чем открывать локальный файл.",
  "Full screen closed. Continue to choose the local file.":
    "Полноэкранный режим закрыт. Продолжите, чтобы выбрать локальный файл.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Параметры действуют в этом сеансе и не заменяют сохранённые настройки.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Приоритет: фрагмент URL > запрос URL > параметры программы запуска > сохранённые настройки.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Команда url --options показывает адрес запуска для повторного использования. Код оболочки не выполняется.",
  "Full screen was refused by the browser.": "Браузер отклонил полноэкранный режим.",
  "MusicXML conversion has documented limitations.": "У преобразования MusicXML есть описанные ограничения.",
};

/**
 * Several entries describe ways to name a document, and their limits have to survive translation.
 * `abc-text` takes readable ABC in URL encoding, where a line break is written %0A, and can't be
 * combined with file, abc, template or library; `abc` takes LZ-compressed data instead, so plain
 * text doesn't fit there. `restore` matters only when no document is named: with a template given,
 * its default of true brings nothing back. A `library` number holds for one browser origin, since
 * browsers keep stored data apart by origin.
 */
export const descriptions: StartupDescriptions = {
  help: "Показать эту консоль и полный список параметров; файл не загружать и не играть.",
  console: "Показать консоль запуска после применения остальных параметров.",
  lang: "Язык интерфейса (принимаются региональные коды, например fr-FR).",
  layout: "Классическая рабочая область из двух панелей или Studio из четырёх.",
  view: "Активный музыкальный вид; в Studio — вид, на котором фокус.",
  theme: "Обозначение темы интерфейса. Команда themes показывает все.",
  zoom: "Размер интерфейса в процентах. Без сохранённого выбора: 90; сброс остаётся 100.",
  file: "URL или путь к файлу ABC, MIDI, MusicXML или проекта; локальный путь требует явного выбора или программы запуска.",
  type: "Формат загружаемого документа; auto распознаёт расширение или сигнатуру.",
  "abc-text": "Текст ABC в адресе, в кодировке URL. Не сочетается с file, abc, template и library.",
  abc: "Существующий параметр обмена ABC со сжатием LZ (не простой текст ABC).",
  template: "Загрузить входящий в комплект шаблон вместо последнего документа.",
  library: "Открыть проект библиотеки по номеру, по тому же адресу в браузере.",
  restore: "Восстанавливать прошлый сеанс, только если документ не указан (по умолчанию: true).",
  source: "Источник данных воспроизведения, не банк звуков; midi требует документа с рабочим MIDI.",
  autoplay: "Запросить воспроизведение после загрузки; попросить щелчок, если браузер блокирует звук.",
  start: "Начальная позиция в секундах источника; воспроизведение начинается с неё.",
  tempo: "Темп воспроизведения в BPM; поля Q: не переписываются.",
  volume: "Общая громкость в процентах; действует на общий звуковой движок GM.",
  tune: "Номер мелодии в сборнике ABC, начиная с 1.",
  follow: "Включить или выключить закреплённое слежение во всех музыкальных видах.",
  voice: "Точное обозначение V: голоса ABC, за которым следят ноты и текст.",
  keyboard: "Ввод в трекер с клавиатуры компьютера; доступ к устройствам MIDI не запрашивается.",
  step: "Шаг строк трекера: 4=четверть, 16=шестнадцатая, 12=сетка триолей.",
  stepplay: "Прослушивание трекера по строкам; не непрерывное воспроизведение.",
  metronome: "Включить или выключить метроном при воспроизведении.",
  fullscreen: "Запросить полный экран приложения, после щелчка, если нужно разрешение.",
};
