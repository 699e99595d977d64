/**
 * Gives the performance profile its Spanish wording under the keys of the English table in
 * texts.ts, speaking to the reader in the informal imperative. One word needs care: "grabar" means
 * recording in start, guide and shortTip, but in scoreTip "grabado" and "grabar" mean engraving
 * the score, so a replacement across the file would spoil one of the two. "Fotograma" is an
 * animation frame and "temporizador" the timer wherever they occur. The label longTasks announces
 * the number first and the maximum second, an order that has to match the figures shown with it.
 * The "cinco minutos" in guide repeat the 300 seconds of LONGEST_CAPTURE.
 */
export const texts = {
  title: "Perfil de rendimiento",
  close: "Cerrar",
  duration: "Tiempo máximo de grabación",
  start: "Grabar",
  stop: "Detener la captura",
  reset: "Borrar",
  export: "Exportar JSON",
  ready: "Listo",
  recording: "Grabando",
  stopped: "Captura detenida",
  elapsed: "Tiempo transcurrido",
  work: "Trabajo medido de scripts y página",
  longTasks: "Tareas largas: número · máximo",
  forcedLayout: "Diseño forzado en fotogramas largos",
  lag: "Retraso máximo del temporizador",
  frames: "Intervalo entre fotogramas, límite P95",
  audioLate: "Notas tardías descartadas",
  function: "Función",
  calls: "Llamadas",
  self: "Propio ms",
  total: "Total ms",
  maximum: "Máx ms",
  noData: "Aún no hay llamadas medidas.",
  insights: "Mejoras prioritarias",
  latency: "Operaciones en tiempo transcurrido, no en tiempo de CPU",
  importLatency: "Importación MIDI",
  playLatency: "Preparación de la reproducción",
  unavailable: "No disponible",
  guide:
    "Abre este panel desde el logotipo o el indicador junto al registro. Graba, ciérralo, usa la aplicación con normalidad, vuelve a abrirlo y detén la captura. La grabación termina tras la duración elegida (cinco minutos como máximo).",
  scope:
    "Son tiempos transcurridos del trabajo síncrono de scripts y página, no un porcentaje de CPU del sistema. La espera de audio, archivos o workers no se suma al total.",
  selfNote:
    "El tiempo propio excluye las demás funciones medidas; el total las incluye. Las funciones llamadas sin medir quedan en el tiempo propio. P95 es el límite superior de un histograma. Medir también añade algo de trabajo.",
  apiNote:
    "Las tareas y los fotogramas largos solo se observan en la ventana principal, y no en todos los navegadores. Se miden las llamadas a la aplicación desde vistas separadas. Los periodos en segundo plano no cuentan en los retrasos de temporizador y fotogramas.",
  privacy:
    "El informe contiene tiempos, recuentos y ajustes de presentación, no música, nombres ni rutas de archivos. No se sube nada. La exportación pide la confirmación habitual.",
  cpuNote:
    "Para el audio nativo, los gráficos, los workers y un árbol de llamadas por muestreo, usa las herramientas de rendimiento del navegador. Este panel no puede leer la carga de CPU del sistema operativo.",
  shortTip:
    "Graba una importación, un cambio de vista o una reproducción representativos antes de interpretar los resultados.",
  modelTip:
    "Leer el texto y construir el modelo cuesta mucho: conserva las cachés y lleva más análisis puro al Worker de importación.",
  scoreTip:
    "El grabado de la partitura cuesta mucho: mantén la vista por páginas y evita grabar en cada cambio de tamaño o fotograma.",
  pianoTip:
    "El dibujo del piano roll cuesta mucho: guarda el fondo en caché y dibuja solo las notas visibles.",
  trackerTip:
    "El dibujo del tracker cuesta mucho: reutiliza los nodos de filas y columnas y actualiza solo las celdas cambiadas.",
  followTip:
    "El resaltado del seguimiento cuesta mucho: reutiliza los índices de texto y partitura y agrupa los desplazamientos.",
  localeTip:
    "La traducción y el registro cuestan mucho: agrupa los mensajes y excluye de la traducción el DOM musical.",
  audioTip:
    "La planificación del audio cuesta mucho: prepara antes las muestras y limita el trabajo de cada paso; no cambies la calidad del sonido durante las pruebas.",
  layoutTip:
    "Se observó diseño forzado: agrupa las lecturas de geometría antes de escribir en el DOM y examina la traza del navegador.",
  lateTip:
    "Se observaron retrasos del temporizador o notas descartadas: comprueba el margen de planificación y los dibujos simultáneos. Esto por sí solo no demuestra un corte audible.",
  longTip:
    "Se observaron tareas largas en la ventana principal: divide las mayores operaciones síncronas y confirma su origen en una traza del navegador.",
  quietTip:
    "No se encontró un cuello de botella claro en esta captura; eso no demuestra que toda operación sea rápida.",
  compareTip:
    "Compara la misma pieza con la misma fuente, vista, zoom y duración, con este panel cerrado. Cambia un ajuste cada vez; repite las mediciones.",
};
