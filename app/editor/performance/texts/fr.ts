/**
 * Gives the performance profile its French wording under the keys of the English table in
 * texts.ts, addressing the reader with "vous" forms. The strings follow French typography: a space
 * stands before colons and semicolons, and the apostrophe is the curved one, so a search typed
 * with a straight apostrophe finds nothing. "Image" means an animation frame in forcedLayout,
 * frames, apiNote and scoreTip, and "minuteur" the timer in lag, apiNote and lateTip. "Temps
 * propre" and "total" in selfNote explain the column headings of self and total. The "cinq
 * minutes" in guide repeat the limit of 300 seconds set in report.ts and have to change with it.
 */
export const texts = {
  title: "Profil de performance",
  close: "Fermer",
  duration: "Durée maximale d’enregistrement",
  start: "Enregistrer",
  stop: "Arrêter la capture",
  reset: "Effacer",
  export: "Exporter en JSON",
  ready: "Prêt",
  recording: "Enregistrement",
  stopped: "Capture arrêtée",
  elapsed: "Temps écoulé",
  work: "Travail mesuré des scripts et de la page",
  longTasks: "Tâches longues : nombre · maximum",
  forcedLayout: "Mise en page forcée dans les images longues",
  lag: "Retard maximal du minuteur",
  frames: "Intervalle entre images, borne P95",
  audioLate: "Notes en retard abandonnées",
  function: "Fonction",
  calls: "Appels",
  self: "Propre ms",
  total: "Total ms",
  maximum: "Max ms",
  noData: "Aucun appel mesuré pour l’instant.",
  insights: "Améliorations prioritaires",
  latency: "Opérations en temps écoulé, pas en temps CPU",
  importLatency: "Import MIDI",
  playLatency: "Préparation de la lecture",
  unavailable: "Indisponible",
  guide:
    "Ouvrez ce panneau depuis le logo ou la jauge près du journal. Enregistrez, fermez-le, utilisez l’application normalement, puis rouvrez-le et arrêtez. L’enregistrement s’arrête après la durée choisie (cinq minutes au plus).",
  scope:
    "Ce sont les temps écoulés du travail synchrone des scripts et de la page, pas un pourcentage du CPU du système. L’attente du son, des fichiers ou des workers n’est pas ajoutée au total.",
  selfNote:
    "Le temps propre exclut les autres fonctions mesurées ; le total les inclut. Les fonctions appelées sans être mesurées restent dans le temps propre. P95 est la borne supérieure d’un histogramme. La mesure ajoute elle-même un peu de travail.",
  apiNote:
    "Les tâches et les images longues ne sont observées que dans la fenêtre principale, et pas dans tous les navigateurs. Les appels que les vues détachées font à l’application sont mesurés. Les périodes en arrière-plan sont exclues des retards du minuteur et des images.",
  privacy:
    "Le rapport contient des temps, des nombres et des réglages d’affichage, mais ni musique, ni noms ou chemins de fichiers. Rien n’est envoyé. L’export demande la confirmation habituelle.",
  cpuNote:
    "Pour le son natif, le graphisme, les workers et un arbre d’appels échantillonné, utilisez les outils de performance du navigateur. Ce panneau ne peut pas lire la charge CPU du système d’exploitation.",
  shortTip:
    "Enregistrez un import, un changement de vue ou une lecture représentatifs avant d’interpréter les résultats.",
  modelTip:
    "L’analyse du texte et la construction du modèle coûtent cher : conservez les caches et confiez davantage d’analyse pure au Worker d’import.",
  scoreTip:
    "La gravure de la partition coûte cher : gardez l’affichage par pages et évitez de graver à chaque redimensionnement ou à chaque image.",
  pianoTip:
    "Le dessin du piano roll coûte cher : gardez le fond en cache et ne dessinez que les notes visibles.",
  trackerTip:
    "L’affichage du tracker coûte cher : réutilisez les nœuds des lignes et des colonnes et n’actualisez que les cellules modifiées.",
  followTip:
    "Le surlignage du suivi coûte cher : réutilisez les index du texte et de la partition et groupez les défilements.",
  localeTip:
    "La traduction et le journal coûtent cher : groupez les messages et excluez de la traduction le DOM musical.",
  audioTip:
    "La planification du son coûte cher : préparez les échantillons à l’avance et limitez le travail de chaque passage ; ne changez pas la qualité du son pendant les essais.",
  layoutTip:
    "Une mise en page forcée a été observée : groupez les lectures de géométrie avant les écritures dans le DOM et examinez la trace du navigateur.",
  lateTip:
    "Des retards du minuteur ou des notes abandonnées ont été observés : vérifiez la marge de planification et les dessins simultanés. Cela ne prouve pas à soi seul une coupure audible.",
  longTip:
    "Des tâches longues ont été observées dans la fenêtre principale : divisez les plus grandes opérations synchrones et confirmez leur origine dans une trace du navigateur.",
  quietTip:
    "Aucun ralentissement net n’a été trouvé dans cette capture ; cela ne prouve pas que chaque opération est rapide.",
  compareTip:
    "Comparez le même morceau, la même source, la même vue, le même zoom et la même durée, ce panneau étant fermé. Changez un réglage à la fois ; répétez les mesures.",
};
