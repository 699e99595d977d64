import type { HelpTexts } from "./index";

export const texts: HelpTexts = [
  "MCP — commande à distance",
  "Connecter",
  "Déconnecter",
  "Démarrez le lanceur local fourni, ou configurez companion.mjs comme serveur MCP stdio dans votre client et appelez abc_launch. Le compagnon demande Node.js 22 ou une version ultérieure. Gardez la page du navigateur ouverte. Le bouton de connexion indique si la commande est active.",
  "Le client lit d’abord les instances, les capacités et la révision actuelle du document. Il peut examiner la notation, les notes, les voix, les annotations, le son, les vues et les réglages. Toute modification exige la révision actuelle et un identifiant de requête unique. Prévisualisez les modifications qui le permettent avant de les valider ; l’annulation rétablit l’état musical précédent.",
  "Utilisez le catalogue des commandes pour les réglages fins et les fenêtres de conversion. Une commande transmise ne prouve pas la réussite : lisez l’état obtenu et les diagnostics. Si une confirmation ou une réponse écrite est nécessaire, le client reçoit la question exacte. Les autorisations du navigateur demandent toujours votre intervention.",
  "Les exports utilisent la fenêtre de progression et la bannière publicitaire existantes. Lancez un export, examinez sa tâche, lisez le rapport de conversion, puis récupérez le fichier après le compte à rebours. Approuvez explicitement une conversion XM/MOD avec pertes lorsqu’elle est demandée. L’annulation empêche une livraison tardive.",
  "Le compagnon n’écoute que sur cet ordinateur et utilise un jeton d’accès temporaire. Il ne donne pas d’accès illimité au disque ni au système. Le son, le MIDI, le microphone, les nouvelles fenêtres et le plein écran restent soumis aux règles du navigateur. La déconnexion arrête les nouvelles commandes à distance ; un export déjà en cours peut être annulé dans sa fenêtre.",
  "Leçon HTML — lecteur d’exercices indépendant",
  "Exportez un seul fichier HTML contenant la partition, les sons, les crédits et les annotations de l’enseignant. Modes : lecture, pas à pas avec la barre d’espace, exercice au clavier de l’ordinateur ou exercice avec Web MIDI. Choisissez la voix exacte à suivre. Les accords exigent chaque hauteur à la bonne octave ; une fausse note garde la position et ajoute une marque d’erreur rouge. Utilisez −/+ pour choisir l’octave du clavier de l’ordinateur.",
  "La leçon prend en charge les 20 langues, 17 thèmes, les effets graphiques, le zoom, les boucles A/B et les options de démarrage. Ajoutez ?help=1 pour l’aide complète de la console. Pour la commande MCP, lancez la leçon exportée avec abc_launch et son artifactId. Les réponses MCP synthétiques sont enregistrées à part et ne comptent jamais comme le jeu de l’élève.",
  "Lanceur local requis. Ouvrez cette page avec le lanceur fourni ou abc_launch.",
];
