/** Questions and refusals of the library, in all languages. */
import { defineMessages } from "../platform";

defineMessages({
  fr: {
    "Delete this saved project? This cannot be undone.":
      "Supprimer ce projet enregistré ? Cette action est définitive.",
    "Restore the unsaved recovery snapshot from {0}?":
      "Restaurer la copie de secours non enregistrée du {0} ?",
    "Saved title changed; unsaved open document preserved.":
      "Le titre enregistré a changé ; le document ouvert, non enregistré, est resté tel quel.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Un autre onglet bloque la bibliothèque. Fermez-le pour y accéder.",
    "Library opening timed out; close other tabs and retry":
      "La bibliothèque ne répond pas. Fermez les autres onglets et réessayez.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Un autre onglet a modifié ce projet. Exportez cette version avant de rouvrir le projet ; rien n’a été remplacé.",
    "This project was removed from the library. Export it or create a new record.":
      "Ce projet a été retiré de la bibliothèque. Exportez-le, ou enregistrez-le comme nouveau projet.",
    "Project not found": "Projet introuvable.",
    "Project exceeds 100 MiB": "Le projet dépasse 100 Mio.",
    "Library exceeds 100 MiB": "La bibliothèque dépasse 100 Mio.",
    "ABC file exceeds import limit": "Le fichier ABC dépasse la taille maximale d’importation.",
    "This project has no imported original": "Ce projet ne contient aucun fichier importé.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Trop long pour un lien de partage fiable : exportez l’ABC ou le projet.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Un fichier local n’a pas d’adresse publique à partager. Utilisez l’export ABC ou l’export du projet.",
    "The last project could not be restored.": "Le dernier projet n’a pas pu être restauré.",
    "The browser did not allow copying.": "Le navigateur n’a pas permis la copie.",
    "Invalid library": "Ce fichier n’est pas une bibliothèque.",
    "Transaction aborted": "Le navigateur n’a pas pu enregistrer.",
  },
  it: {
    "Delete this saved project? This cannot be undone.":
      "Eliminare questo progetto salvato? L’operazione non può essere annullata.",
    "Restore the unsaved recovery snapshot from {0}?":
      "Ripristinare la copia di recupero non salvata del {0}?",
    "Saved title changed; unsaved open document preserved.":
      "Il titolo salvato è cambiato; il documento aperto, non salvato, è rimasto com’era.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Un’altra scheda blocca la libreria. Chiudila per accedere.",
    "Library opening timed out; close other tabs and retry":
      "La libreria non risponde. Chiudi le altre schede e riprova.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Un’altra scheda ha modificato questo progetto. Esporta questa versione prima di riaprirlo; nulla è stato sovrascritto.",
    "This project was removed from the library. Export it or create a new record.":
      "Questo progetto è stato rimosso dalla libreria. Esportalo o salvalo come nuovo progetto.",
    "Project not found": "Progetto non trovato.",
    "Project exceeds 100 MiB": "Il progetto supera i 100 MiB.",
    "Library exceeds 100 MiB": "La libreria supera i 100 MiB.",
    "ABC file exceeds import limit": "Il file ABC supera il limite di importazione.",
    "This project has no imported original": "Questo progetto non contiene un file importato.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Troppo lungo per un link di condivisione affidabile: esporta l’ABC o il progetto.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Un file locale non ha un indirizzo pubblico da condividere. Usa l’esportazione ABC o del progetto.",
    "The last project could not be restored.": "L’ultimo progetto non è stato ripristinato.",
    "The browser did not allow copying.": "Il browser non ha consentito la copia.",
    "Invalid library": "Questo file non è una libreria.",
    "Transaction aborted": "Il browser non ha potuto salvare.",
  },
  de: {
    "Delete this saved project? This cannot be undone.":
      "Dieses gespeicherte Projekt löschen? Das lässt sich nicht rückgängig machen.",
    "Restore the unsaved recovery snapshot from {0}?":
      "Die nicht gespeicherte Sicherungskopie vom {0} wiederherstellen?",
    "Saved title changed; unsaved open document preserved.":
      "Der gespeicherte Titel ist geändert; das offene, nicht gespeicherte Dokument blieb, wie es war.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Ein anderer Tab blockiert die Bibliothek. Schließen Sie ihn, um sie zu öffnen.",
    "Library opening timed out; close other tabs and retry":
      "Die Bibliothek antwortet nicht. Schließen Sie andere Tabs und versuchen Sie es noch einmal.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Ein anderer Tab hat dieses Projekt geändert. Exportieren Sie diese Fassung, bevor Sie es neu öffnen; nichts wurde überschrieben.",
    "This project was removed from the library. Export it or create a new record.":
      "Dieses Projekt wurde aus der Bibliothek entfernt. Exportieren Sie es oder speichern Sie es als neues Projekt.",
    "Project not found": "Projekt nicht gefunden.",
    "Project exceeds 100 MiB": "Das Projekt ist größer als 100 MiB.",
    "Library exceeds 100 MiB": "Die Bibliothek ist größer als 100 MiB.",
    "ABC file exceeds import limit": "Die ABC-Datei ist zu groß für den Import.",
    "This project has no imported original": "Dieses Projekt enthält keine importierte Datei.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Zu lang für einen zuverlässigen Link: exportieren Sie ABC oder Projekt.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Eine lokale Datei hat keine öffentliche Adresse. Exportieren Sie ABC oder Projekt.",
    "The last project could not be restored.": "Das letzte Projekt konnte nicht wiederhergestellt werden.",
    "The browser did not allow copying.": "Der Browser hat das Kopieren nicht erlaubt.",
    "Invalid library": "Diese Datei ist keine Bibliothek.",
    "Transaction aborted": "Der Browser konnte nicht speichern.",
  },
  es: {
    "Delete this saved project? This cannot be undone.":
      "¿Eliminar este proyecto guardado? No se puede deshacer.",
    "Restore the unsaved recovery snapshot from {0}?": "¿Recuperar la copia sin guardar del {0}?",
    "Saved title changed; unsaved open document preserved.":
      "El título guardado ha cambiado; el documento abierto, sin guardar, sigue como estaba.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Otra pestaña bloquea la biblioteca. Ciérrala para acceder.",
    "Library opening timed out; close other tabs and retry":
      "La biblioteca no responde. Cierra las otras pestañas e inténtalo de nuevo.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Otra pestaña ha cambiado este proyecto. Exporta esta versión antes de reabrirlo; no se ha sobrescrito nada.",
    "This project was removed from the library. Export it or create a new record.":
      "Este proyecto se quitó de la biblioteca. Expórtalo o guárdalo como proyecto nuevo.",
    "Project not found": "No se ha encontrado el proyecto.",
    "Project exceeds 100 MiB": "El proyecto supera los 100 MiB.",
    "Library exceeds 100 MiB": "La biblioteca supera los 100 MiB.",
    "ABC file exceeds import limit": "El archivo ABC supera el límite de importación.",
    "This project has no imported original": "Este proyecto no contiene ningún archivo importado.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Demasiado largo para un enlace fiable: exporta el ABC o el proyecto.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Un archivo local no tiene dirección pública para compartir. Exporta el ABC o el proyecto.",
    "The last project could not be restored.": "No se ha podido recuperar el último proyecto.",
    "The browser did not allow copying.": "El navegador no ha permitido copiar.",
    "Invalid library": "Este archivo no es una biblioteca.",
    "Transaction aborted": "El navegador no ha podido guardar.",
  },
  pt: {
    "Delete this saved project? This cannot be undone.":
      "Eliminar este projeto guardado? Não é possível anular.",
    "Restore the unsaved recovery snapshot from {0}?":
      "Restaurar a cópia de recuperação não guardada de {0}?",
    "Saved title changed; unsaved open document preserved.":
      "O título guardado mudou; o documento aberto, não guardado, ficou como estava.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Outro separador bloqueia a biblioteca. Feche-o para aceder.",
    "Library opening timed out; close other tabs and retry":
      "A biblioteca não responde. Feche os outros separadores e tente de novo.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Outro separador alterou este projeto. Exporte esta versão antes de o reabrir; nada foi substituído.",
    "This project was removed from the library. Export it or create a new record.":
      "Este projeto foi removido da biblioteca. Exporte-o ou guarde-o como projeto novo.",
    "Project not found": "Projeto não encontrado.",
    "Project exceeds 100 MiB": "O projeto excede 100 MiB.",
    "Library exceeds 100 MiB": "A biblioteca excede 100 MiB.",
    "ABC file exceeds import limit": "O ficheiro ABC excede o limite de importação.",
    "This project has no imported original": "Este projeto não contém nenhum ficheiro importado.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Demasiado longo para uma ligação fiável: exporte o ABC ou o projeto.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Um ficheiro local não tem endereço público para partilhar. Exporte o ABC ou o projeto.",
    "The last project could not be restored.": "Não foi possível restaurar o último projeto.",
    "The browser did not allow copying.": "O navegador não permitiu copiar.",
    "Invalid library": "Este ficheiro não é uma biblioteca.",
    "Transaction aborted": "O navegador não conseguiu guardar.",
  },
  nl: {
    "Delete this saved project? This cannot be undone.":
      "Dit bewaarde project verwijderen? Dat kan niet ongedaan worden gemaakt.",
    "Restore the unsaved recovery snapshot from {0}?": "De niet-bewaarde herstelkopie van {0} terugzetten?",
    "Saved title changed; unsaved open document preserved.":
      "De bewaarde titel is gewijzigd; het open, niet-bewaarde document bleef zoals het was.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Een ander tabblad houdt de bibliotheek bezet. Sluit het om toegang te krijgen.",
    "Library opening timed out; close other tabs and retry":
      "De bibliotheek antwoordt niet. Sluit andere tabbladen en probeer het opnieuw.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Een ander tabblad heeft dit project gewijzigd. Exporteer deze versie voordat je het opnieuw opent; er is niets overschreven.",
    "This project was removed from the library. Export it or create a new record.":
      "Dit project is uit de bibliotheek verwijderd. Exporteer het of bewaar het als nieuw project.",
    "Project not found": "Project niet gevonden.",
    "Project exceeds 100 MiB": "Het project is groter dan 100 MiB.",
    "Library exceeds 100 MiB": "De bibliotheek is groter dan 100 MiB.",
    "ABC file exceeds import limit": "Het ABC-bestand is te groot om te importeren.",
    "This project has no imported original": "Dit project bevat geen geïmporteerd bestand.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Te lang voor een betrouwbare link: exporteer ABC of project.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Een lokaal bestand heeft geen openbaar adres om te delen. Exporteer ABC of project.",
    "The last project could not be restored.": "Het laatste project kon niet worden hersteld.",
    "The browser did not allow copying.": "De browser stond kopiëren niet toe.",
    "Invalid library": "Dit bestand is geen bibliotheek.",
    "Transaction aborted": "De browser kon niet opslaan.",
  },
  da: {
    "Delete this saved project? This cannot be undone.": "Slet dette gemte projekt? Det kan ikke fortrydes.",
    "Restore the unsaved recovery snapshot from {0}?": "Gendan den ikke-gemte sikkerhedskopi fra {0}?",
    "Saved title changed; unsaved open document preserved.":
      "Den gemte titel er ændret; det åbne, ikke-gemte dokument blev, som det var.",
    "Library blocked by another tab. Close that tab to allow access.":
      "En anden fane blokerer biblioteket. Luk den for at få adgang.",
    "Library opening timed out; close other tabs and retry":
      "Biblioteket svarer ikke. Luk andre faner, og prøv igen.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "En anden fane har ændret dette projekt. Eksportér denne version, før du åbner det igen; intet blev overskrevet.",
    "This project was removed from the library. Export it or create a new record.":
      "Projektet er fjernet fra biblioteket. Eksportér det, eller gem det som et nyt projekt.",
    "Project not found": "Projektet blev ikke fundet.",
    "Project exceeds 100 MiB": "Projektet er større end 100 MiB.",
    "Library exceeds 100 MiB": "Biblioteket er større end 100 MiB.",
    "ABC file exceeds import limit": "ABC-filen er for stor til import.",
    "This project has no imported original": "Projektet indeholder ingen importeret fil.",
    "Too large for a reliable sharing link: export ABC or Project":
      "For langt til et pålideligt link: eksportér ABC eller projekt.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "En lokal fil har ingen offentlig adresse at dele. Eksportér ABC eller projekt.",
    "The last project could not be restored.": "Det seneste projekt kunne ikke gendannes.",
    "The browser did not allow copying.": "Browseren tillod ikke kopiering.",
    "Invalid library": "Denne fil er ikke et bibliotek.",
    "Transaction aborted": "Browseren kunne ikke gemme.",
  },
  fi: {
    "Delete this saved project? This cannot be undone.":
      "Poistetaanko tämä tallennettu projekti? Poistoa ei voi perua.",
    "Restore the unsaved recovery snapshot from {0}?": "Palautetaanko tallentamaton varmuuskopio ajalta {0}?",
    "Saved title changed; unsaved open document preserved.":
      "Tallennettu nimi muuttui; avoin, tallentamaton asiakirja säilyi ennallaan.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Toinen välilehti estää kirjaston käytön. Sulje se.",
    "Library opening timed out; close other tabs and retry":
      "Kirjasto ei vastaa. Sulje muut välilehdet ja yritä uudelleen.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Toinen välilehti on muuttanut tätä projektia. Vie tämä versio ennen kuin avaat projektin uudelleen; mitään ei korvattu.",
    "This project was removed from the library. Export it or create a new record.":
      "Projekti on poistettu kirjastosta. Vie se tai tallenna se uutena projektina.",
    "Project not found": "Projektia ei löytynyt.",
    "Project exceeds 100 MiB": "Projekti on yli 100 MiB.",
    "Library exceeds 100 MiB": "Kirjasto on yli 100 MiB.",
    "ABC file exceeds import limit": "ABC-tiedosto on liian suuri tuotavaksi.",
    "This project has no imported original": "Projektissa ei ole tuotua tiedostoa.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Liian pitkä luotettavaksi linkiksi: vie ABC tai projekti.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Paikallisella tiedostolla ei ole julkista osoitetta. Vie ABC tai projekti.",
    "The last project could not be restored.": "Viimeisintä projektia ei voitu palauttaa.",
    "The browser did not allow copying.": "Selain ei sallinut kopiointia.",
    "Invalid library": "Tämä tiedosto ei ole kirjasto.",
    "Transaction aborted": "Selain ei voinut tallentaa.",
  },
  sv: {
    "Delete this saved project? This cannot be undone.":
      "Ta bort det här sparade projektet? Det går inte att ångra.",
    "Restore the unsaved recovery snapshot from {0}?": "Återställa den osparade säkerhetskopian från {0}?",
    "Saved title changed; unsaved open document preserved.":
      "Den sparade titeln har ändrats; det öppna, osparade dokumentet är som det var.",
    "Library blocked by another tab. Close that tab to allow access.":
      "En annan flik blockerar biblioteket. Stäng den för att komma åt det.",
    "Library opening timed out; close other tabs and retry":
      "Biblioteket svarar inte. Stäng andra flikar och försök igen.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "En annan flik har ändrat projektet. Exportera den här versionen innan du öppnar det igen; inget skrevs över.",
    "This project was removed from the library. Export it or create a new record.":
      "Projektet har tagits bort från biblioteket. Exportera det eller spara det som ett nytt projekt.",
    "Project not found": "Projektet hittades inte.",
    "Project exceeds 100 MiB": "Projektet är större än 100 MiB.",
    "Library exceeds 100 MiB": "Biblioteket är större än 100 MiB.",
    "ABC file exceeds import limit": "ABC-filen är för stor för att importeras.",
    "This project has no imported original": "Projektet innehåller ingen importerad fil.",
    "Too large for a reliable sharing link: export ABC or Project":
      "För lång för en pålitlig länk: exportera ABC eller projekt.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "En lokal fil har ingen offentlig adress att dela. Exportera ABC eller projekt.",
    "The last project could not be restored.": "Det senaste projektet kunde inte återställas.",
    "The browser did not allow copying.": "Webbläsaren tillät inte kopiering.",
    "Invalid library": "Den här filen är inget bibliotek.",
    "Transaction aborted": "Webbläsaren kunde inte spara.",
  },
  nb: {
    "Delete this saved project? This cannot be undone.":
      "Slette dette lagrede prosjektet? Det kan ikke angres.",
    "Restore the unsaved recovery snapshot from {0}?": "Gjenopprette den ulagrede sikkerhetskopien fra {0}?",
    "Saved title changed; unsaved open document preserved.":
      "Den lagrede tittelen er endret; det åpne, ulagrede dokumentet ble som det var.",
    "Library blocked by another tab. Close that tab to allow access.":
      "En annen fane blokkerer biblioteket. Lukk den for å få tilgang.",
    "Library opening timed out; close other tabs and retry":
      "Biblioteket svarer ikke. Lukk andre faner og prøv igjen.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "En annen fane har endret dette prosjektet. Eksporter denne versjonen før du åpner det igjen; ingenting ble overskrevet.",
    "This project was removed from the library. Export it or create a new record.":
      "Prosjektet er fjernet fra biblioteket. Eksporter det, eller lagre det som et nytt prosjekt.",
    "Project not found": "Fant ikke prosjektet.",
    "Project exceeds 100 MiB": "Prosjektet er større enn 100 MiB.",
    "Library exceeds 100 MiB": "Biblioteket er større enn 100 MiB.",
    "ABC file exceeds import limit": "ABC-filen er for stor til å importeres.",
    "This project has no imported original": "Prosjektet inneholder ingen importert fil.",
    "Too large for a reliable sharing link: export ABC or Project":
      "For langt for en pålitelig lenke: eksporter ABC eller prosjekt.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "En lokal fil har ingen offentlig adresse å dele. Eksporter ABC eller prosjekt.",
    "The last project could not be restored.": "Det siste prosjektet kunne ikke gjenopprettes.",
    "The browser did not allow copying.": "Nettleseren tillot ikke kopiering.",
    "Invalid library": "Denne filen er ikke et bibliotek.",
    "Transaction aborted": "Nettleseren kunne ikke lagre.",
  },
  is: {
    "Delete this saved project? This cannot be undone.":
      "Eyða þessu vistaða verkefni? Ekki er hægt að afturkalla það.",
    "Restore the unsaved recovery snapshot from {0}?": "Endurheimta óvistaða öryggisafritið frá {0}?",
    "Saved title changed; unsaved open document preserved.":
      "Vistaði titillinn breyttist; opna, óvistaða skjalið er óbreytt.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Annar flipi lokar á safnið. Lokaðu honum til að komast í það.",
    "Library opening timed out; close other tabs and retry":
      "Safnið svarar ekki. Lokaðu öðrum flipum og reyndu aftur.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Annar flipi breytti þessu verkefni. Flyttu þessa útgáfu út áður en þú opnar það aftur; engu var skrifað yfir.",
    "This project was removed from the library. Export it or create a new record.":
      "Verkefnið var fjarlægt úr safninu. Flyttu það út eða vistaðu það sem nýtt verkefni.",
    "Project not found": "Verkefnið fannst ekki.",
    "Project exceeds 100 MiB": "Verkefnið er stærra en 100 MiB.",
    "Library exceeds 100 MiB": "Safnið er stærra en 100 MiB.",
    "ABC file exceeds import limit": "ABC-skráin er of stór til innflutnings.",
    "This project has no imported original": "Í verkefninu er engin innflutt skrá.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Of langt fyrir áreiðanlegan hlekk: flyttu út ABC eða verkefni.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Staðbundin skrá hefur enga opinbera slóð. Flyttu út ABC eða verkefni.",
    "The last project could not be restored.": "Ekki tókst að endurheimta síðasta verkefnið.",
    "The browser did not allow copying.": "Vafrinn leyfði ekki afritun.",
    "Invalid library": "Þessi skrá er ekki safn.",
    "Transaction aborted": "Vafrinn gat ekki vistað.",
  },
  el: {
    "Delete this saved project? This cannot be undone.":
      "Διαγραφή αυτού του αποθηκευμένου έργου; Δεν αναιρείται.",
    "Restore the unsaved recovery snapshot from {0}?": "Επαναφορά του μη αποθηκευμένου αντιγράφου από {0};",
    "Saved title changed; unsaved open document preserved.":
      "Ο αποθηκευμένος τίτλος άλλαξε· το ανοιχτό, μη αποθηκευμένο έγγραφο έμεινε όπως ήταν.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Άλλη καρτέλα εμποδίζει τη βιβλιοθήκη. Κλείστε την για πρόσβαση.",
    "Library opening timed out; close other tabs and retry":
      "Η βιβλιοθήκη δεν απαντά. Κλείστε άλλες καρτέλες και δοκιμάστε ξανά.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Άλλη καρτέλα άλλαξε αυτό το έργο. Εξαγάγετε αυτή την έκδοση πριν το ανοίξετε ξανά· τίποτα δεν αντικαταστάθηκε.",
    "This project was removed from the library. Export it or create a new record.":
      "Το έργο αφαιρέθηκε από τη βιβλιοθήκη. Εξαγάγετέ το ή αποθηκεύστε το ως νέο έργο.",
    "Project not found": "Το έργο δεν βρέθηκε.",
    "Project exceeds 100 MiB": "Το έργο υπερβαίνει τα 100 MiB.",
    "Library exceeds 100 MiB": "Η βιβλιοθήκη υπερβαίνει τα 100 MiB.",
    "ABC file exceeds import limit": "Το αρχείο ABC υπερβαίνει το όριο εισαγωγής.",
    "This project has no imported original": "Αυτό το έργο δεν περιέχει εισαγμένο αρχείο.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Πολύ μεγάλο για αξιόπιστο σύνδεσμο: εξαγάγετε το ABC ή το έργο.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Ένα τοπικό αρχείο δεν έχει δημόσια διεύθυνση. Εξαγάγετε το ABC ή το έργο.",
    "The last project could not be restored.": "Το τελευταίο έργο δεν ήταν δυνατό να επαναφερθεί.",
    "The browser did not allow copying.": "Το πρόγραμμα περιήγησης δεν επέτρεψε την αντιγραφή.",
    "Invalid library": "Αυτό το αρχείο δεν είναι βιβλιοθήκη.",
    "Transaction aborted": "Το πρόγραμμα περιήγησης δεν μπόρεσε να αποθηκεύσει.",
  },
  tr: {
    "Delete this saved project? This cannot be undone.": "Bu kayıtlı proje silinsin mi? Geri alınamaz.",
    "Restore the unsaved recovery snapshot from {0}?":
      "{0} tarihli kaydedilmemiş kurtarma kopyası geri yüklensin mi?",
    "Saved title changed; unsaved open document preserved.":
      "Kayıtlı başlık değişti; açık, kaydedilmemiş belge olduğu gibi kaldı.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Başka bir sekme kitaplığı engelliyor. Erişmek için o sekmeyi kapatın.",
    "Library opening timed out; close other tabs and retry":
      "Kitaplık yanıt vermiyor. Diğer sekmeleri kapatıp yeniden deneyin.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Başka bir sekme bu projeyi değiştirdi. Yeniden açmadan önce bu sürümü dışa aktarın; hiçbir şeyin üzerine yazılmadı.",
    "This project was removed from the library. Export it or create a new record.":
      "Bu proje kitaplıktan kaldırıldı. Dışa aktarın ya da yeni proje olarak kaydedin.",
    "Project not found": "Proje bulunamadı.",
    "Project exceeds 100 MiB": "Proje 100 MiB’den büyük.",
    "Library exceeds 100 MiB": "Kitaplık 100 MiB’den büyük.",
    "ABC file exceeds import limit": "ABC dosyası içe aktarma sınırını aşıyor.",
    "This project has no imported original": "Bu projede içe aktarılmış dosya yok.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Güvenilir bir bağlantı için çok uzun: ABC’yi veya projeyi dışa aktarın.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "Yerel bir dosyanın paylaşılacak açık adresi yoktur. ABC’yi veya projeyi dışa aktarın.",
    "The last project could not be restored.": "Son proje geri yüklenemedi.",
    "The browser did not allow copying.": "Tarayıcı kopyalamaya izin vermedi.",
    "Invalid library": "Bu dosya bir kitaplık değil.",
    "Transaction aborted": "Tarayıcı kaydedemedi.",
  },
  ru: {
    "Delete this saved project? This cannot be undone.":
      "Удалить этот сохранённый проект? Отменить это нельзя.",
    "Restore the unsaved recovery snapshot from {0}?": "Восстановить несохранённую копию от {0}?",
    "Saved title changed; unsaved open document preserved.":
      "Сохранённое название изменено; открытый несохранённый документ остался прежним.",
    "Library blocked by another tab. Close that tab to allow access.":
      "Другая вкладка блокирует библиотеку. Закройте её, чтобы получить доступ.",
    "Library opening timed out; close other tabs and retry":
      "Библиотека не отвечает. Закройте другие вкладки и повторите попытку.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "Другая вкладка изменила этот проект. Экспортируйте эту версию, прежде чем открывать его снова; ничего не перезаписано.",
    "This project was removed from the library. Export it or create a new record.":
      "Проект удалён из библиотеки. Экспортируйте его или сохраните как новый.",
    "Project not found": "Проект не найден.",
    "Project exceeds 100 MiB": "Проект больше 100 МиБ.",
    "Library exceeds 100 MiB": "Библиотека больше 100 МиБ.",
    "ABC file exceeds import limit": "Файл ABC слишком велик для импорта.",
    "This project has no imported original": "В этом проекте нет импортированного файла.",
    "Too large for a reliable sharing link: export ABC or Project":
      "Слишком длинно для надёжной ссылки: экспортируйте ABC или проект.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "У локального файла нет общедоступного адреса. Экспортируйте ABC или проект.",
    "The last project could not be restored.": "Не удалось восстановить последний проект.",
    "The browser did not allow copying.": "Браузер не разрешил копирование.",
    "Invalid library": "Этот файл не является библиотекой.",
    "Transaction aborted": "Браузер не смог сохранить данные.",
  },
  zh: {
    "Delete this saved project? This cannot be undone.": "删除此已保存的项目？此操作无法撤销。",
    "Restore the unsaved recovery snapshot from {0}?": "要恢复 {0} 的未保存副本吗？",
    "Saved title changed; unsaved open document preserved.": "已保存的标题已更改；打开的未保存文档保持不变。",
    "Library blocked by another tab. Close that tab to allow access.":
      "另一个标签页占用了曲库。请关闭它以便访问。",
    "Library opening timed out; close other tabs and retry": "曲库没有响应。请关闭其他标签页后重试。",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "另一个标签页更改了此项目。重新打开前请先导出此版本；没有覆盖任何内容。",
    "This project was removed from the library. Export it or create a new record.":
      "此项目已从曲库中移除。请将其导出，或另存为新项目。",
    "Project not found": "找不到项目。",
    "Project exceeds 100 MiB": "项目超过 100 MiB。",
    "Library exceeds 100 MiB": "曲库超过 100 MiB。",
    "ABC file exceeds import limit": "ABC 文件超过导入上限。",
    "This project has no imported original": "此项目中没有导入的原文件。",
    "Too large for a reliable sharing link: export ABC or Project":
      "内容过长，无法生成可靠的分享链接：请导出 ABC 或项目。",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "本地文件没有可分享的公开地址。请导出 ABC 或项目。",
    "The last project could not be restored.": "无法恢复上次的项目。",
    "The browser did not allow copying.": "浏览器不允许复制。",
    "Invalid library": "此文件不是曲库。",
    "Transaction aborted": "浏览器无法保存。",
  },
  ja: {
    "Delete this saved project? This cannot be undone.":
      "保存したこのプロジェクトを削除しますか？元に戻せません。",
    "Restore the unsaved recovery snapshot from {0}?": "{0} の未保存の控えを復元しますか？",
    "Saved title changed; unsaved open document preserved.":
      "保存済みの題名を変更しました。開いている未保存の文書はそのままです。",
    "Library blocked by another tab. Close that tab to allow access.":
      "別のタブがライブラリをふさいでいます。そのタブを閉じてください。",
    "Library opening timed out; close other tabs and retry":
      "ライブラリが応答しません。ほかのタブを閉じてからもう一度お試しください。",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "別のタブがこのプロジェクトを変更しました。開き直す前にこの版を書き出してください。上書きはしていません。",
    "This project was removed from the library. Export it or create a new record.":
      "このプロジェクトはライブラリから削除されています。書き出すか、新しいプロジェクトとして保存してください。",
    "Project not found": "プロジェクトが見つかりません。",
    "Project exceeds 100 MiB": "プロジェクトが 100 MiB を超えています。",
    "Library exceeds 100 MiB": "ライブラリが 100 MiB を超えています。",
    "ABC file exceeds import limit": "ABC ファイルが読み込みの上限を超えています。",
    "This project has no imported original": "このプロジェクトには読み込んだ元のファイルがありません。",
    "Too large for a reliable sharing link: export ABC or Project":
      "確実に使える共有リンクには長すぎます：ABC かプロジェクトを書き出してください。",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "ローカルファイルには共有できる公開アドレスがありません。ABC かプロジェクトを書き出してください。",
    "The last project could not be restored.": "前回のプロジェクトを復元できませんでした。",
    "The browser did not allow copying.": "ブラウザーがコピーを許可しませんでした。",
    "Invalid library": "このファイルはライブラリではありません。",
    "Transaction aborted": "ブラウザーが保存できませんでした。",
  },
  ko: {
    "Delete this saved project? This cannot be undone.":
      "저장된 이 프로젝트를 삭제할까요? 되돌릴 수 없습니다.",
    "Restore the unsaved recovery snapshot from {0}?": "{0}의 저장되지 않은 복구 사본을 되살릴까요?",
    "Saved title changed; unsaved open document preserved.":
      "저장된 제목이 바뀌었습니다. 열려 있는 저장되지 않은 문서는 그대로입니다.",
    "Library blocked by another tab. Close that tab to allow access.":
      "다른 탭이 라이브러리를 막고 있습니다. 그 탭을 닫으세요.",
    "Library opening timed out; close other tabs and retry":
      "라이브러리가 응답하지 않습니다. 다른 탭을 닫고 다시 시도하세요.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "다른 탭이 이 프로젝트를 바꾸었습니다. 다시 열기 전에 이 버전을 내보내세요. 덮어쓰지 않았습니다.",
    "This project was removed from the library. Export it or create a new record.":
      "이 프로젝트는 라이브러리에서 제거되었습니다. 내보내거나 새 프로젝트로 저장하세요.",
    "Project not found": "프로젝트를 찾을 수 없습니다.",
    "Project exceeds 100 MiB": "프로젝트가 100 MiB를 넘습니다.",
    "Library exceeds 100 MiB": "라이브러리가 100 MiB를 넘습니다.",
    "ABC file exceeds import limit": "ABC 파일이 가져오기 한도를 넘습니다.",
    "This project has no imported original": "이 프로젝트에는 가져온 원본 파일이 없습니다.",
    "Too large for a reliable sharing link: export ABC or Project":
      "믿을 만한 공유 링크로는 너무 깁니다: ABC나 프로젝트를 내보내세요.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "로컬 파일에는 공유할 공개 주소가 없습니다. ABC나 프로젝트를 내보내세요.",
    "The last project could not be restored.": "마지막 프로젝트를 되살리지 못했습니다.",
    "The browser did not allow copying.": "브라우저가 복사를 허용하지 않았습니다.",
    "Invalid library": "이 파일은 라이브러리가 아닙니다.",
    "Transaction aborted": "브라우저가 저장하지 못했습니다.",
  },
  ar: {
    "Delete this saved project? This cannot be undone.":
      "أتريد حذف هذا المشروع المحفوظ؟ لا يمكن التراجع عن ذلك.",
    "Restore the unsaved recovery snapshot from {0}?":
      "أتريد استعادة النسخة الاحتياطية غير المحفوظة بتاريخ {0}؟",
    "Saved title changed; unsaved open document preserved.":
      "تغيّر العنوان المحفوظ؛ وبقي المستند المفتوح غير المحفوظ كما هو.",
    "Library blocked by another tab. Close that tab to allow access.":
      "علامة تبويب أخرى تشغل المكتبة. أغلقها للوصول إليها.",
    "Library opening timed out; close other tabs and retry":
      "المكتبة لا تستجيب. أغلق علامات التبويب الأخرى وأعد المحاولة.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "غيّرت علامة تبويب أخرى هذا المشروع. صدّر هذه النسخة قبل إعادة فتحه؛ لم يُستبدل شيء.",
    "This project was removed from the library. Export it or create a new record.":
      "أُزيل هذا المشروع من المكتبة. صدّره أو احفظه مشروعًا جديدًا.",
    "Project not found": "لم يُعثر على المشروع.",
    "Project exceeds 100 MiB": "يتجاوز المشروع 100 ميبي بايت.",
    "Library exceeds 100 MiB": "تتجاوز المكتبة 100 ميبي بايت.",
    "ABC file exceeds import limit": "يتجاوز ملف ABC حد الاستيراد.",
    "This project has no imported original": "لا يحتوي هذا المشروع على ملف مستورد.",
    "Too large for a reliable sharing link: export ABC or Project":
      "أطول من أن يُنشأ له رابط مشاركة موثوق: صدّر ABC أو المشروع.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "ليس للملف المحلي عنوان عام لمشاركته. صدّر ABC أو المشروع.",
    "The last project could not be restored.": "تعذرت استعادة آخر مشروع.",
    "The browser did not allow copying.": "لم يسمح المتصفح بالنسخ.",
    "Invalid library": "هذا الملف ليس مكتبة.",
    "Transaction aborted": "تعذر على المتصفح الحفظ.",
  },
  he: {
    "Delete this saved project? This cannot be undone.": "למחוק את הפרויקט השמור הזה? אי אפשר לבטל זאת.",
    "Restore the unsaved recovery snapshot from {0}?": "לשחזר את עותק הגיבוי שלא נשמר מ־{0}?",
    "Saved title changed; unsaved open document preserved.":
      "הכותרת השמורה השתנתה; המסמך הפתוח שלא נשמר נותר כפי שהיה.",
    "Library blocked by another tab. Close that tab to allow access.":
      "כרטיסייה אחרת חוסמת את הספרייה. יש לסגור אותה כדי לגשת.",
    "Library opening timed out; close other tabs and retry":
      "הספרייה אינה מגיבה. יש לסגור כרטיסיות אחרות ולנסות שוב.",
    "Another tab changed this project. Export this version before reopening; overwrite cancelled.":
      "כרטיסייה אחרת שינתה את הפרויקט הזה. יש לייצא את הגרסה הזו לפני פתיחה מחדש; דבר לא הוחלף.",
    "This project was removed from the library. Export it or create a new record.":
      "הפרויקט הוסר מהספרייה. אפשר לייצא אותו או לשמור אותו כפרויקט חדש.",
    "Project not found": "הפרויקט לא נמצא.",
    "Project exceeds 100 MiB": "הפרויקט גדול מ־100 MiB.",
    "Library exceeds 100 MiB": "הספרייה גדולה מ־100 MiB.",
    "ABC file exceeds import limit": "קובץ ה־ABC חורג ממגבלת הייבוא.",
    "This project has no imported original": "בפרויקט הזה אין קובץ מיובא.",
    "Too large for a reliable sharing link: export ABC or Project":
      "ארוך מדי לקישור שיתוף אמין: יש לייצא ABC או פרויקט.",
    "A local file does not have a public sharing URL. Use Export ABC or Export project.":
      "לקובץ מקומי אין כתובת ציבורית לשיתוף. יש לייצא ABC או פרויקט.",
    "The last project could not be restored.": "לא ניתן היה לשחזר את הפרויקט האחרון.",
    "The browser did not allow copying.": "הדפדפן לא אפשר להעתיק.",
    "Invalid library": "הקובץ הזה אינו ספרייה.",
    "Transaction aborted": "הדפדפן לא הצליח לשמור.",
  },
});
