import type { HelpTexts } from "./index";

export const texts: HelpTexts = [
  "MCP — controllo remoto",
  "Connetti",
  "Disconnetti",
  "Avvia il programma locale fornito, oppure configura companion.mjs come server MCP stdio nel tuo client e chiama abc_launch. Serve Node.js 22 o successivo. Tieni aperta la pagina del browser: il pulsante di connessione mostra se il controllo è attivo.",
  "Il client legge prima le istanze, le funzioni disponibili e la revisione del documento. Può esaminare notazione, note, voci, annotazioni, suono, viste e impostazioni. Ogni modifica richiede la revisione attuale e un identificatore di richiesta unico. Guarda l’anteprima quando c’è; Annulla ripristina lo stato musicale precedente.",
  "Il catalogo dei controlli serve per le regolazioni fini e le finestre di conversione. Un comando inviato non prova che sia riuscito: leggi lo stato e la diagnostica. Se occorre una conferma o una risposta, il client riceve la domanda esatta. I permessi del browser li concedi sempre tu.",
  "Le esportazioni usano la solita finestra di avanzamento con il banner. Avvia l’esportazione, controllane il lavoro, leggi il rapporto di conversione e ritira il file dopo il conto alla rovescia. Approva esplicitamente le conversioni XM/MOD con perdite. Dopo un annullamento non arriva più alcun file.",
  "Il programma ascolta solo su questo computer e usa un codice di accesso temporaneo. Non dà accesso libero al disco né al sistema. Suono, MIDI, microfono, nuove finestre e schermo intero seguono le regole del browser. Disconnetti ferma i nuovi comandi remoti; un’esportazione in corso si annulla nella sua finestra.",
  "Lezione HTML — lettore per esercitarsi da soli",
  "Esporta un solo file HTML con partitura, suoni, crediti e annotazioni dell’insegnante. Modi: ascolto, passo per passo con la barra spaziatrice, esercizio con la tastiera del computer o con Web MIDI. Scegli la voce da seguire. Negli accordi conta ogni nota all’ottava giusta; una nota sbagliata mantiene la posizione e aggiunge un segno rosso. Con −/+ scegli l’ottava della tastiera del computer.",
  "La lezione offre 20 lingue, 17 temi, effetti grafici, zoom, ripetizioni A/B e opzioni di avvio. Aggiungi ?help=1 per l’aiuto completo della console. Per il controllo MCP apri la lezione esportata con abc_launch e il suo artifactId. Le risposte date da MCP sono registrate a parte e non valgono mai come esecuzione dell’allievo.",
  "Serve il programma di avvio locale. Apri questa pagina con il programma fornito o con abc_launch.",
];
