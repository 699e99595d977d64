/** What the export as an XM module says. */
import { addTexts, textOf } from "../../../platform";
import { addStageTexts } from "../../messages/stages";

const TABLE = "ABCXM";

const TEXTS = {
  en: {
    menu: "Export XM (FastTracker II)",
    title: "XM export — choose the representation",
    simplified: "Simplified editable notes",
    auto: "Automatic — full conversion or stereo mix",
    native: "Full editable conversion (strict)",
    rendered: "Rendered stereo mix",
    techniques: "Tracker techniques — composites and effects",
    techniquesHelp:
      "Recurrent simultaneous sounds can share a composite sample. Drums and bass have priority; ED5 is reserved for pads and slow attacks. Arpeggios and quieter restarts remain available. Six ticks per row; rhythm, durations and articulation can change.",
    simplifiedHelp:
      "One base sample per note, no layered sounds, sustain pedal or release tails. Keeps editable notes and velocities, with a simpler sound. Up to 32 simultaneous notes; effects and pitch bends are ignored.",
    autoHelp:
      "Tries full editable conversion first, then the stereo mix when required by the format limits. The report identifies the result.",
    nativeHelp:
      "Keeps all SF2 layers and volume envelopes as far as the format allows. Refuses conversion if the editable limits are exceeded.",
    renderedHelp:
      "Includes the complete sound and effects. Notes are mixed into two audio samples and cannot be edited separately.",
    start: "Create XM",
    cancel: "Cancel",
    ack: "I have reviewed the XM conversion limits.",
    report: "XM conversion report",
    details: "Technical details",
    instrumentReport:
      "Editable notes and selected SF2 samples. PCM16, up to 32 channels and 128 instruments. Volume envelopes are approximated with 12 points; velocity uses note volumes. SF2 filters, chorus and reverb are not reproduced.",
    patternReport:
      "Samples are shared to stay within 128 XM instruments. All notes remain editable. The complete player envelopes and velocities are stored in pattern volumes (10 ms, 0–64); instrument envelopes are flat. SF2 filters, chorus and reverb are not reproduced.",
    fallbackReport:
      "Automatic XM export used the complete rendered stereo mix because editable conversion exceeded the format limits. The selected bank, note envelopes, velocities and player effects are included. Two continuous audio samples preserve all audible parts without a 32-voice limit. Individual notes are no longer separately editable.",
    renderedReport:
      "Rendered stereo XM: the selected bank, envelopes, velocities and player effects are included in two continuous audio samples. Individual notes are not separately editable.",
    simplifiedReport:
      "Editable simplified notes: one base sample per note, original note durations, flat envelopes. Additional SF2 layers, sustain pedal, release tails, effects and pitch bends are ignored. Velocities and MIDI volume/pan are retained.",
    techniquesReport:
      "Tracker arrangement with recurrent composite samples, chord arpeggios and quieter restarts. Drums and bass have priority; ED5 is reserved for pads and slow attacks. Composites combine constituent notes into one editable sample. Rhythm and articulation can change. Later controller changes and pan are not reproduced.",
    figures: "{0} ch · {1} instruments · {2} patterns · Δt ≤ {3} ms · Δpitch ≤ {4} cents · {5}",
    flatEnvelopes: "flat envelopes",
    patternEnvelopes: "envelopes in patterns",
    simplifiedFigures: "{0} note triggers · {1} extra layers ignored",
  },
  fr: {
    menu: "Exporter XM (FastTracker II)",
    title: "Export XM — choisir la représentation",
    simplified: "Notes modifiables simplifiées",
    auto: "Automatique — conversion complète ou mix stéréo",
    native: "Conversion modifiable complète (stricte)",
    rendered: "Mix stéréo rendu",
    techniques: "Techniques de tracker — composites et effets",
    techniquesHelp:
      "Les sons simultanés récurrents peuvent partager un échantillon composite. La batterie et la basse sont prioritaires ; ED5 est réservé aux nappes et aux attaques lentes. Arpèges et reprises plus douces restent possibles. Six ticks par ligne ; le rythme, les durées et l’articulation peuvent changer.",
    simplifiedHelp:
      "Un seul échantillon de base par note, sans couches de sons, pédale ni résonance. Conserve des notes modifiables et leur vélocité, avec un son plus simple. Jusqu’à 32 notes simultanées ; effets et pitch bends sont ignorés.",
    autoHelp:
      "Essaie d’abord la conversion modifiable complète, puis le mix stéréo si les limites du format l’exigent. Le bilan indique le résultat.",
    nativeHelp:
      "Conserve toutes les couches SF2 et les enveloppes de volume autant que le format le permet. Refuse la conversion si les limites modifiables sont dépassées.",
    renderedHelp:
      "Contient le son complet et les effets. Les notes sont mélangées dans deux échantillons audio et ne peuvent pas être modifiées séparément.",
    start: "Créer le XM",
    cancel: "Annuler",
    ack: "J’ai vérifié les limites de la conversion en XM.",
    report: "Bilan de conversion XM",
    details: "Détails techniques",
    instrumentReport:
      "Notes modifiables et échantillons SF2 choisis. PCM16, jusqu’à 32 canaux et 128 instruments. Les enveloppes de volume sont approchées par 12 points ; la vélocité passe par le volume des notes. Les filtres SF2, le chorus et la réverbération ne sont pas reproduits.",
    patternReport:
      "Les échantillons sont partagés pour tenir en 128 instruments XM. Toutes les notes restent modifiables. Les enveloppes complètes et les vélocités sont inscrites dans les volumes des patterns (10 ms, 0–64) ; les enveloppes des instruments sont plates. Les filtres SF2, le chorus et la réverbération ne sont pas reproduits.",
    fallbackReport:
      "L’export XM automatique a utilisé le mix stéréo complet, car la conversion modifiable dépassait les limites du format. La banque choisie, les enveloppes, les vélocités et les effets du lecteur sont inclus. Deux échantillons audio continus conservent toutes les parties audibles sans limite de 32 voix. Les notes ne sont plus modifiables séparément.",
    renderedReport:
      "XM stéréo rendu : la banque choisie, les enveloppes, les vélocités et les effets du lecteur sont inclus dans deux échantillons audio continus. Les notes ne sont pas modifiables séparément.",
    simplifiedReport:
      "Notes modifiables simplifiées : un échantillon de base par note, durées d’origine, enveloppes plates. Les couches SF2 supplémentaires, la pédale, les résonances, les effets et les pitch bends sont ignorés. Les vélocités et le volume/panoramique MIDI sont conservés.",
    techniquesReport:
      "Arrangement de tracker avec échantillons composites, arpèges d’accords et reprises plus douces. La batterie et la basse sont prioritaires ; ED5 est réservé aux nappes et aux attaques lentes. Les composites réunissent plusieurs notes en un seul échantillon modifiable. Le rythme et l’articulation peuvent changer. Les changements de contrôleurs ultérieurs et le panoramique ne sont pas reproduits.",
    figures: "{0} canaux · {1} instruments · {2} patterns · Δt ≤ {3} ms · Δhauteur ≤ {4} cents · {5}",
    flatEnvelopes: "enveloppes plates",
    patternEnvelopes: "enveloppes dans les patterns",
    simplifiedFigures: "{0} attaques de notes · {1} couches supplémentaires ignorées",
  },
};

addTexts(TABLE, TEXTS);
addStageTexts({
  en: {
    xmShared: "Sharing samples and preserving envelopes in patterns",
    xmAnalysis: "Analyzing XM notes and envelopes",
    xmEvents: "Building XM note volumes",
    xmPatterns: "Writing XM patterns",
    xmSamples: "Encoding XM samples (PCM16)",
    xmValidate: "Validating XM structure",
    xmFallback: "Complex polyphony: preparing the XM stereo mix",
    xmMixScan: "Analyzing stereo mix levels",
    xmMixGain: "Adjusting PCM16 levels",
  },
  fr: {
    xmShared: "Partage des échantillons, enveloppes dans les patterns",
    xmAnalysis: "Analyse des notes et enveloppes XM",
    xmEvents: "Construction des volumes des notes XM",
    xmPatterns: "Écriture des patterns XM",
    xmSamples: "Encodage des échantillons XM (PCM16)",
    xmValidate: "Validation de la structure XM",
    xmFallback: "Polyphonie complexe : préparation du mix stéréo XM",
    xmMixScan: "Analyse des niveaux du mix stéréo",
    xmMixGain: "Ajustement des niveaux PCM16",
  },
});

export type XmText = keyof typeof TEXTS.en;

/** In the interface language, else in English. */
export const xmText = (key: XmText): string => textOf(TABLE, key);
