/*
 * Carries the Italian text of the desktop help, from the title through installation and files to
 * MCP, permissions and limits. The strings are fixed when the module loads and depend on no other
 * value. They address the reader informally (“Tieni”, “Salva”, “Consenti”), so a new sentence
 * should use the same form to read as one text.
 */
import type { DesktopTexts } from "./index";

/**
 * In install, “le due cose insieme” means the portable executable and the Velmora-Data folder
 * beside it. Moving the executable alone would leave the preferences, exports and MCP settings in
 * the old place, so the sentence that names the folder has to come before the advice to move both.
 * The installed edition is described separately because its data lies in the Windows user profile
 * and stays there after uninstalling.
 */
export const texts: DesktopTexts = {
  title: "Edizione desktop per Windows",
  install:
    "Questa edizione è per Windows a 64 bit. Setup la installa per l’utente attuale; Portable funziona senza installazione. Tieni l’eseguibile portatile in una cartella scrivibile: la sua cartella Velmora-Data, accanto all’eseguibile, contiene preferenze, esportazioni e impostazioni MCP; sposta quindi le due cose insieme. L’edizione installata tiene i dati nel tuo profilo utente di Windows; la disinstallazione non li elimina.",
  files:
    "File → Open importa i file di musica, audio e banchi di suoni supportati, con i consueti controlli dell’editor. Le esportazioni avvengono come al solito; la finestra di salvataggio di Windows sceglie la destinazione. Help → Application data apre la cartella delle impostazioni. Salva una copia di riserva del progetto prima di chiudere. Una lezione HTML esportata resta un file a sé per il browser.",
  mcp: "MCP si avvia e si ferma con l’applicazione e non richiede un’installazione a parte; tieni aperto l’editor desktop. Help → Create MCP client configuration scrive una voce in mcp-config.json: importala nel tuo client MCP. Il proxy stdio indicato in quella voce collega il client a questo editor già aperto e non ne avvia mai un secondo. Il programma di supporto del browser e quello desktop restano separati.",
  permissions:
    "Consenti l’accesso al MIDI o al microfono solo quando serve. Modifica e riproduzione funzionano in locale con le risorse integrate; i collegamenti esterni e i servizi di trascrizione facoltativi richiedono una connessione. Le finestre staccate condividono lo stato della finestra principale. L’applicazione ricorda la dimensione della finestra. F11 attiva o lascia lo schermo intero; la finestra di esportazione lo lascia da sola.",
  limits:
    "I menu desktop sono solo in inglese; l’editor e questa sezione sono disponibili in tutte e venti le lingue. Non ci sono aggiornamenti automatici e gli eseguibili non hanno firma digitale. Dispositivi MIDI, ingresso del microfono e latenza audio dipendono dal tuo hardware: provali sul computer di destinazione.",
};
