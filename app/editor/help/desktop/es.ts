/*
 * Holds the Spanish wording of the desktop help as plain strings. They are put on the page as
 * text, so any markup written into them would be shown as it stands.
 */
import type { DesktopTexts } from "./index";

/**
 * The reader is addressed as "tú", as in "guarda", "mueve" and "pruébalos", and new sentences
 * should keep to that. Quoted menu entries remain in English, although the sentences around them
 * are Spanish, because the desktop menus have no other language. The two companion programs are
 * told apart by "del navegador" and "del escritorio"; keep both words, or the sentence that they
 * stay separate loses its sense. "Veinte idiomas" is a count to update by hand.
 */
export const texts: DesktopTexts = {
  title: "Edición de escritorio para Windows",
  install:
    "Esta edición es para Windows de 64 bits. Setup la instala para el usuario actual; Portable funciona sin instalación. Guarda el ejecutable portátil en una carpeta en la que se pueda escribir: su carpeta Velmora-Data, junto al ejecutable, contiene las preferencias, las exportaciones y los ajustes de MCP, así que mueve ambos juntos. La edición instalada guarda sus datos en tu perfil de usuario de Windows; al desinstalarla no se borran.",
  files:
    "File → Open importa los archivos de música, audio y bancos de sonidos admitidos, con las comprobaciones habituales del editor. Las exportaciones funcionan como siempre; el cuadro de guardado de Windows elige el destino. Help → Application data abre la carpeta de ajustes. Guarda una copia de seguridad del proyecto antes de cerrar. Una lección HTML exportada sigue siendo un archivo independiente para el navegador.",
  mcp: "MCP arranca y se detiene con la aplicación y no requiere una instalación aparte; mantén abierto el editor de escritorio. Help → Create MCP client configuration escribe una entrada en mcp-config.json: impórtala en tu cliente MCP. El proxy stdio que nombra esa entrada conecta el cliente con este editor ya abierto y nunca inicia otro. El programa acompañante del navegador y el del escritorio siguen separados.",
  permissions:
    "Permite el acceso a MIDI o al micrófono solo cuando lo necesites. La edición y la reproducción funcionan en local con los recursos incluidos; los enlaces externos y los servicios opcionales de transcripción necesitan conexión. Las ventanas separadas comparten el estado de la ventana principal. La aplicación recuerda el tamaño de su ventana. F11 activa o deja la pantalla completa; la ventana de exportación la deja por sí sola.",
  limits:
    "Los menús de escritorio están solo en inglés; el editor y esta sección están en los veinte idiomas. No hay actualizaciones automáticas y los ejecutables no llevan firma digital. El equipo MIDI, la entrada de micrófono y la latencia del sonido dependen de tus dispositivos: pruébalos en el ordenador de destino.",
};
