/**
 * Holds the Italian wording of the performance panel, from button captions to the advice given for
 * a costly area. No type is declared on the object, so its shape is inferred from the literal and
 * a forgotten key raises no error at this spot. Apostrophes inside the sentences are the
 * typographic ’, which needs no escaping and should be kept when editing. "Registro" means the
 * log, while "registrazione" and "cattura" mean the measurement run; mixing them would send
 * readers of `guide` to the wrong place. `self` and `total` are tied to `selfNote`: an outer call
 * of 10 ms containing a measured 4 ms call has 6 ms of its own.
 */
export const texts = {
  title: "Profilo delle prestazioni",
  close: "Chiudi",
  duration: "Durata massima della registrazione",
  start: "Registra",
  stop: "Ferma la cattura",
  reset: "Cancella",
  export: "Esporta JSON",
  ready: "Pronto",
  recording: "Registrazione",
  stopped: "Cattura fermata",
  elapsed: "Tempo trascorso",
  work: "Lavoro misurato di script e pagina",
  longTasks: "Attività lunghe: numero · massimo",
  forcedLayout: "Layout forzato nei fotogrammi lunghi",
  lag: "Ritardo massimo del timer",
  frames: "Intervallo tra fotogrammi, limite P95",
  audioLate: "Note in ritardo scartate",
  function: "Funzione",
  calls: "Chiamate",
  self: "Proprio ms",
  total: "Totale ms",
  maximum: "Max ms",
  noData: "Ancora nessuna chiamata misurata.",
  insights: "Miglioramenti prioritari",
  latency: "Operazioni in tempo trascorso, non in tempo di CPU",
  importLatency: "Importazione MIDI",
  playLatency: "Preparazione della riproduzione",
  unavailable: "Non disponibile",
  guide:
    "Apri questo pannello dal logo o dall’indicatore accanto al registro. Registra, chiudilo, usa l’applicazione normalmente, poi riaprilo e ferma. La registrazione termina dopo la durata scelta (al massimo cinque minuti).",
  scope:
    "Sono tempi trascorsi del lavoro sincrono di script e pagina, non una percentuale della CPU del sistema. L’attesa di audio, file o worker non è aggiunta al totale.",
  selfNote:
    "Il tempo proprio esclude le altre funzioni misurate; il totale le comprende. Le funzioni chiamate ma non misurate restano nel tempo proprio. P95 è il limite superiore di un istogramma. Anche la misura costa un po’ di lavoro.",
  apiNote:
    "Attività e fotogrammi lunghi sono osservati solo nella finestra principale, e non in tutti i browser. Le chiamate all’applicazione dalle viste staccate sono misurate. I periodi in secondo piano sono esclusi dai ritardi di timer e fotogrammi.",
  privacy:
    "Il rapporto contiene tempi, conteggi e impostazioni di visualizzazione, non musica, nomi o percorsi di file. Nulla viene caricato in rete. L’esportazione chiede la solita conferma.",
  cpuNote:
    "Per audio nativo, grafica, worker e un albero delle chiamate campionato, usa gli strumenti per le prestazioni del browser. Questo pannello non può leggere il carico della CPU del sistema operativo.",
  shortTip:
    "Registra un’importazione, un cambio di vista o una riproduzione rappresentativi prima di interpretare i risultati.",
  modelTip:
    "Analisi del testo e costruzione del modello pesano molto: conserva le cache e sposta altra analisi pura nel Worker di importazione.",
  scoreTip:
    "L’incisione della partitura pesa molto: mantieni la vista a pagine ed evita di incidere a ogni ridimensionamento o fotogramma.",
  pianoTip: "Il disegno del piano roll pesa molto: tieni lo sfondo in cache e disegna solo le note visibili.",
  trackerTip:
    "Il disegno del tracker pesa molto: riutilizza i nodi di righe e colonne e aggiorna solo le celle cambiate.",
  followTip:
    "L’evidenziazione durante l’inseguimento pesa molto: riutilizza gli indici di testo e partitura e raggruppa gli scorrimenti.",
  localeTip:
    "Traduzione e registro pesano molto: raggruppa i messaggi ed escludi dalla traduzione il DOM musicale.",
  audioTip:
    "La pianificazione dell’audio pesa molto: prepara in anticipo i campioni e limita il lavoro di ogni passo; non cambiare la qualità del suono durante le prove.",
  layoutTip:
    "È stato osservato un layout forzato: raggruppa le letture della geometria prima delle scritture nel DOM ed esamina la traccia del browser.",
  lateTip:
    "Sono stati osservati ritardi del timer o note scartate: controlla il margine della pianificazione e i disegni contemporanei. Questo da solo non prova un’interruzione udibile.",
  longTip:
    "Sono state osservate attività lunghe nella finestra principale: dividi le operazioni sincrone più grandi e confermane l’origine in una traccia del browser.",
  quietTip:
    "In questa cattura non è emerso un chiaro rallentamento; ciò non prova che ogni operazione sia veloce.",
  compareTip:
    "Confronta lo stesso brano con la stessa sorgente, vista, zoom e durata, tenendo chiuso questo pannello. Cambia un’impostazione alla volta; ripeti le misure.",
};
