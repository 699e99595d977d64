import type { HelpTexts } from "./index";

export const texts: HelpTexts = [
  "MCP — control remoto",
  "Conectar",
  "Desconectar",
  "Inicia el lanzador local incluido, o configura companion.mjs como servidor MCP stdio en tu cliente y llama a abc_launch. Hace falta Node.js 22 o posterior. Mantén abierta la página del navegador: el botón de conexión muestra si el control está activo.",
  "El cliente lee primero las instancias, las funciones y la revisión del documento. Puede examinar notación, notas, voces, anotaciones, sonido, vistas y ajustes. Cada cambio exige la revisión actual y un identificador de petición único. Usa la vista previa cuando exista; Deshacer recupera el estado musical anterior.",
  "El catálogo de controles sirve para los ajustes finos y los diálogos de conversión. Que un control se haya accionado no prueba el resultado: lee después el estado y el diagnóstico. Si hace falta una confirmación o un texto, el cliente recibe la pregunta exacta. Los permisos del navegador los sigues dando tú.",
  "Las exportaciones usan la ventana de progreso y el banner de siempre. Inicia la exportación, consulta su tarea, lee el informe de conversión y recoge el archivo tras la cuenta atrás. Aprueba expresamente las conversiones XM/MOD con pérdidas. Después de cancelar no llega ningún archivo.",
  "El programa solo escucha en este ordenador y usa una clave de acceso temporal. No da acceso libre al disco ni al sistema. Sonido, MIDI, micrófono, ventanas nuevas y pantalla completa siguen las reglas del navegador. Desconectar detiene las órdenes nuevas; una exportación en marcha se cancela en su ventana.",
  "Lección HTML — reproductor de práctica independiente",
  "Exporta un solo archivo HTML con partitura, sonidos, créditos y anotaciones del profesor. Modos: reproducción, paso a paso con la barra espaciadora, práctica con el teclado del ordenador o con Web MIDI. Elige la voz que vas a seguir. En los acordes cuenta cada nota en su octava; una nota equivocada mantiene la posición y añade una marca roja. Con −/+ eliges la octava del teclado del ordenador.",
  "La lección ofrece 20 idiomas, 17 temas, efectos gráficos, zoom, bucles A/B y opciones de inicio. Añade ?help=1 para ver toda la ayuda de la consola. Para el control por MCP, abre la lección exportada con abc_launch y su artifactId. Las respuestas dadas por MCP se registran aparte y nunca cuentan como interpretación del alumno.",
  "Hace falta el lanzador local. Abre esta página con el lanzador incluido o con abc_launch.",
];
