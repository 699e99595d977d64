/*
 * Gives the startup console its French text, with one table for labels and messages and a second
 * for option help. Both are filled once, when the module loads, and contain nothing but strings,
 * so reading them has no side effects. A lookup goes from an English sentence, or from an option
 * name, straight to the French wording. The keys are the contract shared with en.ts and the other
 * languages; the values are free to change as long as they still say the same thing.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * The left-hand side stays English even where it looks like leftover text, because it is the
 * lookup key; translating or tidying it would break the match with en.ts. French typography
 * applies to the values alone: a space stands before ; and : as in "Priorité : fragment", and
 * apostrophes are the curly ’ form. Buttons use the infinitive and instructions address the reader
 * as vous. The > signs in the priority notice express rank, so for an option set in both places
 * the URL fragment is named as winning over the query.
 */
export const texts: StartupTexts = {
  "Startup console": "Console de démarrage",
  "Local file": "Fichier local",
  Cancel: "Annuler",
  Continue: "Continuer",
  Close: "Fermer",
  Command: "Commande",
  Run: "Exécuter",
  Help: "Aide",
  Themes: "Thèmes",
  Languages: "Langues",
  Status: "État",
  "Cancel startup": "Annuler le démarrage",
  "Startup options": "Options de démarrage",
  "Choose file": "Choisir un fichier",
  Start: "Démarrer",
  "Unknown option": "Option inconnue",
  "Startup error": "Erreur de démarrage",
  "Document loaded.": "Document chargé.",
  "Playback started.": "Lecture démarrée.",
  "Startup cancelled.": "Démarrage annulé.",
  "Document changed; startup cancelled.": "Document modifié ; démarrage annulé.",
  "Show startup arguments and examples": "Afficher les arguments de démarrage et des exemples",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "Le menu du logo ou #help=1 donne la liste de tous les arguments de démarrage.",
  "This is an application console, not a Windows PowerShell process.":
    "Ceci est une console de l’application, pas un processus Windows PowerShell.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Les chemins locaux ne sont pas lus en silence. Utilisez le lanceur fourni ou choisissez vous-même le fichier.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "La lecture automatique et le plein écran peuvent demander un clic. La page ne contrôle pas le plein écran F11 du navigateur.",
  "Choose the requested local file, or use the supplied launcher.":
    "Choisissez le fichier local demandé, ou utilisez le lanceur fourni.",
  "The browser requires a click to enable audio or full screen.":
    "Le navigateur demande un clic pour activer le son ou le plein écran.",
  "Exit full screen before accessing a local file.":
    "Quittez le plein écran avant d’accéder à un fichier local.",
  "Full screen closed. Continue to choose the local file.":
    "Plein écran fermé. Continuez pour choisir le fichier local.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "Les options valent pour cette session ; elles ne remplacent pas les préférences enregistrées.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Priorité : fragment de l’URL > requête de l’URL > options du lanceur > préférences enregistrées.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Utilisez url --options pour afficher une adresse de démarrage réutilisable. Aucun code de shell n’est exécuté.",
  "Full screen was refused by the browser.": "Le navigateur a refusé le plein écran.",
  "MusicXML conversion has documented limitations.": "La conversion MusicXML a des limites documentées.",
};

/**
 * Actions are phrased as infinitives (Afficher, Charger, Ouvrir), matching the button labels, and
 * other entries are noun phrases. The French space before a colon is left out in V: and Q: because
 * these are ABC field notation, and likewise there are no spaces in 4=noire, which pairs a value
 * with its meaning. Some entries state how options interact and must keep that condition: restore
 * acts only when no document is given, template loads a model in place of the last document, and
 * abc-text excludes file, abc, template and library.
 */
export const descriptions: StartupDescriptions = {
  help: "Afficher cette console et la liste complète des options ; ne charger ni jouer aucun fichier.",
  console: "Afficher la console de démarrage après l’application des autres options.",
  lang: "Langue de l’interface (les codes régionaux comme fr-FR sont acceptés).",
  layout: "Espace de travail classique à deux panneaux ou Studio à quatre panneaux.",
  view: "Vue musicale active ; en Studio, vue musicale qui a le focus.",
  theme: "Identifiant du thème de l’interface. La commande themes les liste tous.",
  zoom: "Taille de l’interface en pour cent. Sans choix enregistré : 90 ; la réinitialisation reste à 100.",
  file: "URL ou chemin d’un fichier ABC, MIDI, MusicXML ou projet ; un chemin local demande un choix explicite ou le lanceur.",
  type: "Format du document préchargé ; auto reconnaît l’extension ou la signature.",
  "abc-text": "Texte ABC dans l’adresse, encodé pour l’URL. Exclut file, abc, template et library.",
  abc: "Paramètre de partage ABC existant, compressé en LZ (pas du texte ABC brut).",
  template: "Charger un modèle fourni au lieu de restaurer le dernier document.",
  library: "Ouvrir un projet de la bibliothèque par son numéro, sur la même origine du navigateur.",
  restore: "Restaurer la dernière session seulement si aucun document n’est indiqué (par défaut : true).",
  source:
    "Source des données de lecture, pas la banque de sons ; midi demande un document avec MIDI de travail.",
  autoplay: "Demander la lecture après le chargement ; demander un clic si le navigateur bloque le son.",
  start: "Curseur initial en secondes de la source ; la lecture part de cette position.",
  tempo: "Tempo de lecture en BPM ; ne réécrit pas les champs Q:.",
  volume: "Niveau sonore général en pour cent ; s’applique au moteur GM commun.",
  tune: "Numéro de l’air dans un recueil ABC, à partir de 1.",
  follow: "Activer ou désactiver le suivi verrouillé dans toutes les vues musicales.",
  voice: "Identifiant V: exact de la voix ABC à suivre dans la partition et la source.",
  keyboard: "Mode de saisie du tracker au clavier de l’ordinateur ; ne demande aucun accès au matériel MIDI.",
  step: "Résolution des lignes du tracker : 4=noire, 16=double croche, 12=grille de triolets.",
  stepplay: "Écoute du tracker ligne par ligne ; pas une lecture continue.",
  metronome: "Activer ou désactiver le métronome de lecture.",
  fullscreen: "Demander le plein écran de l’application, après un clic si une permission est nécessaire.",
};
