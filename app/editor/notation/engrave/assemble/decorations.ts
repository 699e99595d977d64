/** Places the decorations of a voice, and follows those that go on to later notes: hairpins, trills and glissandi. */
import type { Placement } from "../../elements";
import { parseConstants } from "../../lexicon";
import type { ScoreElement } from "../elements/element";
import { CrescendoElem, DynamicDecoration, GlissandoElem, TrillElem } from "../elements/marks";
import { isStrokes } from "../elements/strokes";
import type { VoiceColumn } from "../elements/system";
import { continueSpan, type OpenSpan, openSpan, withdrawLaterPieces } from "./open-span";
import type { DynamicsPlace } from "./shared-dynamics";
import { addSigns, type DecorationPlace, TRILL } from "./signs";

/** One for each voice, since a hairpin or glissando ends on a later note, perhaps on a later line. */
export class DecorationPlacer {
  private hairpin?: OpenSpan<CrescendoElem>;
  private glissando?: { start: ScoreElement | undefined };
  private trill?: OpenSpan<TrillElem>;

  createDecoration(
    voice: VoiceColumn,
    decorations: readonly string[],
    element: ScoreElement,
    place: DecorationPlace,
  ): void {
    const signs = decorations.filter((name) => {
      const isDynamics = parseConstants.volumeDecorations.has(name);
      if (isDynamics) this.addDynamics(voice, name, element, place);
      const isLaterPlaced = name === "trill)" || isStrokes(name);
      return !isDynamics && !isLaterPlaced && !this.addSpanning(voice, name, element, place);
    });
    addSigns(voice, element, signs, place);
    this.followTrill(voice, element, decorations);
  }

  /** Gives an open hairpin or trill its piece on a new line. */
  startLine(voice: VoiceColumn): void {
    if (this.hairpin) {
      const { dir, dynamicHeightAbove } = this.hairpin.mark;
      const position = dynamicHeightAbove ? "above" : "below";
      continueSpan(this.hairpin, voice, new CrescendoElem(undefined, undefined, dir, position));
    }
    if (this.trill) continueSpan(this.trill, voice, new TrillElem(undefined, this.trill.mark.isBelow));
    if (this.glissando) this.glissando.start = undefined;
  }

  /** Takes back what a hairpin or trill without an end left on later lines. */
  finish(): void {
    if (this.hairpin) withdrawLaterPieces(this.hairpin);
    if (this.trill) withdrawLaterPieces(this.trill);
    this.hairpin = undefined;
    this.trill = undefined;
  }

  /** A placer for notes that are shown ahead of their own line. */
  copy(): DecorationPlacer {
    const copy = new DecorationPlacer();
    copy.hairpin = this.hairpin;
    copy.trill = this.trill;
    copy.glissando = this.glissando && { ...this.glissando };
    return copy;
  }

  private addDynamics(voice: VoiceColumn, name: string, element: ScoreElement, place: DecorationPlace): void {
    const position = dynamicsPlace(place, place.positioning?.volumePosition);
    if (position !== "hidden") voice.addOther(new DynamicDecoration(element, name, position));
  }

  /** Whether the name starts or ends a hairpin or glissando. */
  private addSpanning(
    voice: VoiceColumn,
    name: string,
    element: ScoreElement,
    place: DecorationPlace,
  ): boolean {
    switch (name) {
      case "crescendo(":
      case "diminuendo(": {
        this.endHairpin(element);
        const position = dynamicsPlace(place, place.positioning?.dynamicPosition);
        if (position === "hidden") return true;
        const dir = name === "crescendo(" ? "<" : ">";
        this.hairpin = openSpan(voice, new CrescendoElem(element, undefined, dir, position));
        return true;
      }
      case "crescendo)":
      case "diminuendo)":
        this.endHairpin(element);
        return true;
      case "glissando(":
      case "~(":
        this.glissando = { start: element };
        return true;
      case "glissando)":
      case "~)":
        if (this.glissando) voice.addOther(new GlissandoElem(this.glissando.start, element));
        this.glissando = undefined;
        return true;
      default:
        return false;
    }
  }

  private endHairpin(element: ScoreElement): void {
    if (this.hairpin) this.hairpin.mark.anchor2 = element;
    this.hairpin = undefined;
  }

  /** To be called when the sign of a trill that begins here has its place. */
  private followTrill(voice: VoiceColumn, element: ScoreElement, decorations: readonly string[]): void {
    for (const name of decorations) {
      if (name === "trill(") {
        const sign = element.children.findLast((piece) => piece.type === "symbol" && piece.c === TRILL.glyph);
        if (sign?.type === "symbol")
          this.trill = openSpan(voice, new TrillElem(sign, sign.position === "below"));
      } else if (name === "trill)") {
        if (this.trill) this.trill.mark.anchor2 = element;
        this.trill = undefined;
      }
    }
  }
}

function dynamicsPlace({ dynamics }: DecorationPlace, asked: Placement | undefined): DynamicsPlace {
  return dynamics === "hidden" || !asked || asked === "auto" ? dynamics : asked;
}
