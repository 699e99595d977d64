/** How the current tune is handed to the engraver: the same for the screen and for exported pages. */
import { getABCModel } from "../editing";
import { normalizeWrittenChordTies } from "../model/from-abc/chord-ties";
import { isMusicLine } from "../notation/elements";
import type { RenderOptions as EngraverOptions } from "../notation/page/render-entry";
import type { ParsedTune } from "../notation/tune-record";
import { appElement } from "../platform";
import { checkedRenderOptions, type RenderOptions, SCORE_TAB_TUNINGS } from "../state/render-options";
import { scoreLayoutState } from "../state/score-layout";
import { configureScoreTablatures } from "./tablature-tunings";
import { shownTune } from "./tune-selector";

/** Pixels left and right of the staves. */
const PADDING = 15;
const NARROWEST_STAFF = 200;
const UNRESPONSIVE_STAFF = 740;
/** Pixels of a point, as the engraver converts staff widths. */
const POINT = 1.33;

/** Pixels. */
const NARROWEST_VIEWPORT = 100;
/** Pixels that the pane had when it was last in sight. Exports have its lines also while another view stands there. */
let viewportWidth = 850;

export interface ScoreRenderParams extends EngraverOptions {
  afterParsing(tune: ParsedTune): void;
}

/** A new record for each engraving. Throws when the options aren't valid. */
export function buildRenderParams(
  renderOptions: Partial<RenderOptions> = scoreLayoutState.renderOptions,
): ScoreRenderParams {
  const options = checkedRenderOptions(renderOptions);
  return {
    staffwidth: options.staffwidth ?? automaticStaffWidth(options),
    // Always engraved at this size; the finished drawing is scaled.
    scale: 1,
    partLongLines: true,
    paddingleft: PADDING,
    paddingright: PADDING,
    add_classes: true,
    startingTune: shownTune(),
    afterParsing: (tune) => prepareTune(tune, options),
    ...(options.tablature ? { tablature: tablatureOfStaves(options) } : {}),
  };
}

/** `scale`: that of the finished drawing, which shall fill the pane. */
function automaticStaffWidth({ responsive }: RenderOptions, scale = 1): number {
  if (!responsive) return UNRESPONSIVE_STAFF;
  return Math.max(NARROWEST_STAFF, scoreViewportWidth() / scale - 2 * PADDING);
}

/** One entry for each staff of the first line of music; percussion gets none. */
function tablatureOfStaves({ tabInstrument }: RenderOptions) {
  const firstLine = getABCModel().ast?.lines.find(isMusicLine);
  return (firstLine?.staff ?? []).map(({ clef }) =>
    clef.type === "perc"
      ? { instrument: "" }
      : // The tuning decides strings and pitches, whatever the plugin is called.
        { instrument: "guitar", tuning: [...SCORE_TAB_TUNINGS[tabInstrument]], label: tabInstrument },
  );
}

/** How much larger the tune is shown than it is engraved. */
export const displayScale = ({ formatting }: ParsedTune, { scale }: RenderOptions): number =>
  (Number(formatting.scale) || 1) * scale;

/** Between parsing and engraving. */
function prepareTune(tune: ParsedTune, options: RenderOptions): void {
  const { formatting } = tune;
  normalizeWrittenChordTies(tune);
  const scale = displayScale(tune, options);
  tune.velmoraDisplayScale = scale;
  formatting.scale = 1;
  // An explicit width also wins over one that the text asks for.
  if (options.staffwidth) formatting.staffwidth = options.staffwidth / POINT;
  else formatting.staffwidth ??= automaticStaffWidth(options, scale) / POINT;
  scaleScoreFonts(tune, options.fontScale);
  configureScoreTablatures(tune, options.tabInstrument);
}

/** Fonts are shared between many places: each one grows once. */
export function scaleScoreFonts({ formatting, lines }: ParsedTune, factor: number): void {
  if (factor === 1) return;
  const seen = new Set<object>();
  const fonts = new Set<{ size: number }>();
  const waiting: object[] = [formatting, lines];
  for (let next = waiting.pop(); next; next = waiting.pop()) {
    if (seen.has(next)) continue;
    seen.add(next);
    for (const [key, value] of Object.entries(next)) {
      if (typeof value !== "object" || value === null) continue;
      if (/font$/i.test(key) && hasSize(value)) fonts.add(value);
      waiting.push(value);
    }
  }
  for (const font of fonts) font.size *= factor;
}

function hasSize(value: object): value is { size: number } {
  return "size" in value && Number.isFinite(value.size);
}

/** Width of the pane that a drawing can use, in pixels. The drawing's own size never counts. */
export function scoreViewportWidth(): number {
  const paper = appElement("paper");
  const style = paper?.ownerDocument.defaultView?.getComputedStyle(paper);
  if (!paper?.clientWidth || !style) return viewportWidth;
  const padding = (Number.parseFloat(style.paddingLeft) || 0) + (Number.parseFloat(style.paddingRight) || 0);
  viewportWidth = Math.max(NARROWEST_VIEWPORT, paper.clientWidth - padding);
  return viewportWidth;
}
