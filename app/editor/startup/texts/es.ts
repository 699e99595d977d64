/*
 * Holds the Spanish strings of the startup console, split by how they are looked up. Interface
 * labels, status messages and longer notices are found through their English sentence, while the
 * help text of an option is found through the option's name. Nothing here runs beyond creating the
 * two objects, and neither refers to the other, so one can be edited without touching its
 * neighbour. Both share their keys with en.ts, which makes the English module the place to start
 * when a text is added or renamed.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * The annotation has the compiler check this literal against StartupTexts where it is written, so
 * a misfit shows up here and not at some later lookup. It checks keys and value types, not whether
 * a translation is right. Button labels are infinitives (Cancelar, Elegir archivo), results are
 * participles (Documento cargado.), and instructions address the reader as tú (Usa, Elige, Sal);
 * new entries should keep that split. The priority notice lists sources from strongest to weakest,
 * so its four parts must keep their order: a URL fragment outranks a URL query, which outranks
 * launcher options.
 */
export const texts: StartupTexts = {
  "Startup console": "Consola de inicio",
  "Local file": "Archivo local",
  Cancel: "Cancelar",
  Continue: "Continuar",
  Close: "Cerrar",
  Command: "Comando",
  Run: "Ejecutar",
  Help: "Ayuda",
  Themes: "Temas",
  Languages: "Idiomas",
  Status: "Estado",
  "Cancel startup": "Cancelar el inicio",
  "Startup options": "Opciones de inicio",
  "Choose file": "Elegir archivo",
  Start: "Iniciar",
  "Unknown option": "Opción desconocida",
  "Startup error": "Error de inicio",
  "Document loaded.": "Documento cargado.",
  "Playback started.": "Reproducción iniciada.",
  "Startup cancelled.": "Inicio cancelado.",
  "Document changed; startup cancelled.": "Documento modificado; inicio cancelado.",
  "Show startup arguments and examples": "Mostrar los argumentos de inicio y ejemplos",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "El menú del logotipo o #help=1 muestra todos los argumentos de inicio.",
  "This is an application console, not a Windows PowerShell process.":
    "Esta es una consola de la aplicación, no un proceso de Windows PowerShell.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Las rutas locales no se leen sin avisar. Usa el lanzador incluido o elige tú el archivo.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "La reproducción automática y la pantalla completa pueden pedir un clic. La página no controla la pantalla completa F11 del navegador.",
  "Choose the requested local file, or use the supplied launcher.":
    "Elige el archivo local solicitado o usa el lanzador incluido.",
  "The browser requires a click to enable audio or full screen.":
    "El navegador pide un clic para activar el sonido o la pantalla completa.",
  "Exit full screen before accessing a local file.":
    "Sal de la pantalla completa antes de acceder a un archivo local.",
  "Full screen closed. Continue to choose the local file.":
    "Pantalla completa cerrada. Continúa para elegir el archivo local.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Las opciones valen para esta sesión; no sustituyen las preferencias guardadas.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Prioridad: fragmento de la URL > consulta de la URL > opciones del lanzador > preferencias guardadas.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Usa url --options para ver una dirección de inicio reutilizable. No se ejecuta código de shell.",
  "Full screen was refused by the browser.": "El navegador ha rechazado la pantalla completa.",
  "MusicXML conversion has documented limitations.": "La conversión de MusicXML tiene límites documentados.",
};

/**
 * Entries describe the option in the third person (Muestra, Carga, Abre) or as a noun phrase,
 * unlike the tú of the messages above. Two pairs are easily confused and their wording keeps them
 * apart. abc-text takes readable ABC that is URL-encoded, while abc takes the LZ-compressed
 * sharing form. source chooses the data that is played, not the sound bank. The zoom entry carries
 * two separate numbers: 90 applies when no choice is saved, 100 is what a reset gives, so they
 * must not be merged into one default.
 */
export const descriptions: StartupDescriptions = {
  help: "Muestra esta consola y la lista completa de opciones; no carga ni reproduce ningún archivo.",
  console: "Muestra la consola de inicio tras aplicar las demás opciones.",
  lang: "Idioma de la interfaz (se aceptan códigos regionales como fr-FR).",
  layout: "Espacio de trabajo clásico de dos paneles o Studio de cuatro.",
  view: "Vista musical activa; en Studio, la vista musical enfocada.",
  theme: "Identificador del tema de la interfaz. El comando themes los muestra todos.",
  zoom: "Tamaño de la interfaz en porcentaje. Sin elección guardada: 90; restablecer sigue siendo 100.",
  file: "URL o ruta de un archivo ABC, MIDI, MusicXML o proyecto; las rutas locales piden elección explícita o el lanzador.",
  type: "Formato del documento precargado; auto reconoce la extensión o la firma.",
  "abc-text": "Texto ABC en la dirección, codificado para URL. Excluye file, abc, template y library.",
  abc: "Parámetro ABC compartido existente, comprimido con LZ (no texto ABC sin más).",
  template: "Carga una plantilla incluida en vez de recuperar el último documento.",
  library: "Abre un proyecto de la biblioteca por su número, en el mismo origen del navegador.",
  restore: "Recupera la última sesión solo si no se indica ningún documento (por defecto: true).",
  source:
    "Fuente de datos de la reproducción, no el banco de sonidos; midi requiere un documento con MIDI de trabajo.",
  autoplay: "Pide la reproducción tras cargar; pide un clic si el navegador bloquea el sonido.",
  start: "Cursor inicial en segundos de la fuente; la reproducción parte de ahí.",
  tempo: "Tempo de reproducción en BPM; no reescribe los campos Q:.",
  volume: "Nivel general de audio en porcentaje; vale para el motor GM común.",
  tune: "Número de la melodía en una colección ABC, desde 1.",
  follow: "Activa o desactiva el seguimiento fijo en todas las vistas musicales.",
  voice: "Identificador V: exacto de la voz ABC que siguen la partitura y la fuente.",
  keyboard: "Modo de entrada del tracker con el teclado del ordenador; no pide acceso a equipos MIDI.",
  step: "Resolución de filas del tracker: 4=negra, 16=semicorchea, 12=cuadrícula de tresillos.",
  stepplay: "Escucha del tracker fila a fila; no reproducción continua.",
  metronome: "Activa o desactiva el metrónomo de la reproducción.",
  fullscreen: "Pide la pantalla completa de la aplicación, tras un clic si hace falta permiso.",
};
