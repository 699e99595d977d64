/** What arrangements for few channels say: their switches, and the report on what was done. */
import { addTexts, textOf } from "../../../platform";
import { addStageTexts } from "../../messages/stages";

const TABLE = "ABCTrackerTech";

const TEXTS = {
  en: {
    title: "Tracker techniques",
    composites: "Mix recurrent simultaneous sounds",
    arpeggio: "Chord arpeggios (0xy)",
    continuations: "Quieter restarts in free channels",
    delay: "ED5 for pads and slow attacks",
    channels: "XM channel budget",
    summary:
      "{0} source notes represented · {1} composite samples · {2} 0xy chords · {3} quieter restarts · {4} ED5 delays · {5} interrupted notes · maximum timing error {6} ms",
    variants:
      "{0} base samples → {1} volume variants · maximum error {2}/64 · {3} quieter restarts omitted without a lower level.",
    reviewTitle: "Composite samples and attacks",
    reviewCounts: "{0} samples created · {1} composite triggers · {2} channel attacks saved.",
    reviewRules:
      "Drums and bass have priority and never use ED5. Mixes combine two or three sounds played together at least three times with the same pitches, volumes and durations at each occurrence. Constituent notes are no longer separately editable in the pattern. Attacks remain subject to the grid and channel capacity.",
    protectedError: "Maximum protected attack timing error: {0} ms.",
    candidates: "Mix candidates ({0})",
    disabled: "Sample mixing disabled.",
    noCandidates: "No eligible recurrent combination; sounds stay separate.",
    candidate: "{0} — {1} occurrences, {2} combined ({3})",
    attenuation: " ; attenuation {0} dB",
    not_repeated_enough: "fewer than three occurrences",
    composite_limit: "composite limit reached",
    overlapping_candidates: "covered by another candidate",
    sample_budget: "sample slot limit",
    selected: "selected",
  },
  fr: {
    title: "Techniques de tracker",
    composites: "Mélanger les sons simultanés récurrents",
    arpeggio: "Arpèges d’accords (0xy)",
    continuations: "Reprises plus douces dans les canaux libres",
    delay: "ED5 pour les nappes et les attaques lentes",
    channels: "Nombre de canaux XM",
    summary:
      "{0} notes d’origine représentées · {1} échantillons composites · {2} accords 0xy · {3} reprises plus douces · {4} retards ED5 · {5} notes interrompues · erreur de temps maximale {6} ms",
    variants:
      "{0} échantillons de base → {1} variantes de volume · erreur maximale {2}/64 · {3} reprises plus douces omises faute de niveau inférieur.",
    reviewTitle: "Échantillons composites et attaques",
    reviewCounts:
      "{0} échantillons créés · {1} déclenchements composites · {2} attaques de canal économisées.",
    reviewRules:
      "La batterie et la basse sont prioritaires et n’utilisent jamais ED5. Les mélanges réunissent deux ou trois sons joués ensemble au moins trois fois, chaque fois avec les mêmes hauteurs, volumes et durées. Leurs notes ne sont plus modifiables séparément dans le pattern. Les attaques restent soumises à la grille et au nombre de canaux.",
    protectedError: "Erreur de temps maximale des attaques protégées : {0} ms.",
    candidates: "Mélanges possibles ({0})",
    disabled: "Mélange d’échantillons désactivé.",
    noCandidates: "Aucune combinaison récurrente utilisable ; les sons restent séparés.",
    candidate: "{0} — {1} occurrences, {2} réunies ({3})",
    attenuation: " ; atténuation {0} dB",
    not_repeated_enough: "moins de trois occurrences",
    composite_limit: "limite de composites atteinte",
    overlapping_candidates: "couvert par un autre mélange",
    sample_budget: "limite d’emplacements d’échantillons",
    selected: "retenu",
  },
};

addTexts(TABLE, TEXTS);
addStageTexts({
  en: {
    trackerTech: "Arranging tracker techniques",
    compositeScan: "Finding simultaneous combinations",
    compositeSamples: "Creating composite samples",
  },
  fr: {
    trackerTech: "Arrangement avec les techniques de tracker",
    compositeScan: "Recherche des combinaisons simultanées",
    compositeSamples: "Création des échantillons composites",
  },
});

export type TechniqueText = keyof typeof TEXTS.en;

/** In the interface language, else in English. */
export const techniqueText = (key: TechniqueText): string => textOf(TABLE, key);

/** A reason without words of its own is shown by its name. */
export const reasonText = (reason: string): string => textOf(TABLE, reason);
