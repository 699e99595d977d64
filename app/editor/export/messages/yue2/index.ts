/** What the YuE2 export says, in all languages. */
import { inEveryLanguage } from "../../../platform/localization/languages";
import { defineTexts } from "../../../platform/localization/messages";
import { addStageTexts } from "../stages";
import { ar } from "./ar";
import { da } from "./da";
import { de } from "./de";
import { el } from "./el";
import { en, type Yue2Texts } from "./en";
import { es } from "./es";
import { fi } from "./fi";
import { fr } from "./fr";
import { he } from "./he";
import { is } from "./is";
import { it } from "./it";
import { ja } from "./ja";
import { ko } from "./ko";
import { nb } from "./nb";
import { nl } from "./nl";
import { pt } from "./pt";
import { ru } from "./ru";
import { sv } from "./sv";
import { tr } from "./tr";
import { zh } from "./zh";

export type { Yue2Text } from "./en";

/**
 * The name under which the table is registered, not the texts themselves; those are in yue2Texts.
 */
export const YUE2_TEXTS = "Yue2Locales";

/**
 * The shorthand makes each import's name the language code, so an import must be named exactly
 * like its code.
 */
export const yue2Texts = { en, fr, it, de, es, pt, nl, da, fi, sv, nb, is, el, tr, ru, zh, ja, ko, ar, he };

defineTexts(YUE2_TEXTS, yue2Texts);

/** The stages that its jobs report. */
const stagesOf = ({ stageMelody, stageRhythm, stageCheck }: Yue2Texts) => ({
  yueMelody: stageMelody,
  yueRhythm: stageRhythm,
  yueCheck: stageCheck,
});

// Runs on import. The three stage texts are written in each language's own table and copied from
// there under the names that jobs report, into the same table that holds STAGES.
addStageTexts(inEveryLanguage((code) => stagesOf(yue2Texts[code])));
