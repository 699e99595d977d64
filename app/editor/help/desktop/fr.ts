/*
 * Holds the French wording of the help on the Windows desktop edition: a title and five passages
 * on installing, files, MCP, permissions and limits. It is plain data without logic, and the
 * type-only import disappears on compilation, so loading the module runs nothing from ./index. The
 * passages state how the application behaves, so a change in that behaviour has to be carried into
 * the wording here as well.
 */
import type { DesktopTexts } from "./index";

/**
 * Menu paths such as File → Open, and the names Setup, Portable, Velmora-Data and mcp-config.json,
 * stay untranslated because the reader has to find exactly these on the screen or on the disk;
 * limits itself says that the desktop menus are in English only. The count in “vingt langues” is
 * written out by hand, so nothing here follows when a language is added or dropped.
 */
export const texts: DesktopTexts = {
  title: "Édition de bureau pour Windows",
  install:
    "Cette édition est faite pour Windows 64 bits. Setup l’installe pour l’utilisateur actuel ; Portable fonctionne sans installation. Gardez l’exécutable portable dans un dossier où l’on peut écrire : son dossier Velmora-Data, à côté de l’exécutable, contient les préférences, les exports et les réglages MCP ; déplacez donc les deux ensemble. L’édition installée garde ses données dans votre profil Windows ; la désinstallation ne les supprime pas.",
  files:
    "File → Open importe les fichiers de musique, de son et de banque de sons pris en charge, avec les vérifications habituelles de l’éditeur. Les exports se font comme d’ordinaire ; la fenêtre d’enregistrement de Windows choisit la destination. Help → Application data ouvre le dossier des réglages. Enregistrez une sauvegarde du projet avant de fermer. Une leçon HTML exportée reste un fichier indépendant pour le navigateur.",
  mcp: "MCP démarre et s’arrête avec l’application et ne demande aucune installation à part ; gardez l’éditeur de bureau ouvert. Help → Create MCP client configuration écrit une entrée dans mcp-config.json : importez-la dans votre client MCP. Le proxy stdio nommé dans cette entrée relie le client à cet éditeur déjà ouvert et n’en lance jamais un second. Le compagnon du navigateur et celui du bureau restent séparés.",
  permissions:
    "N’autorisez l’accès au MIDI ou au microphone que lorsque vous en avez besoin. L’édition et la lecture fonctionnent localement avec les ressources intégrées ; les liens externes et les services de transcription facultatifs demandent une connexion. Les fenêtres détachées partagent l’état de la fenêtre principale. L’application retient la taille de sa fenêtre. F11 active ou quitte le plein écran ; la fenêtre d’export quitte le plein écran d’elle-même.",
  limits:
    "Les menus de bureau sont en anglais seulement ; l’éditeur et cette section existent dans les vingt langues. Il n’y a pas de mise à jour automatique, et les exécutables ne portent pas de signature numérique. Le matériel MIDI, l’entrée du microphone et la latence du son dépendent de vos appareils : essayez-les sur l’ordinateur prévu.",
};
