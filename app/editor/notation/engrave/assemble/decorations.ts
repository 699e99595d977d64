/** Places the decorations of a voice, and follows those that go on to later notes: hairpins, trills and glissandi. */
import type { OpenMark, Placement, VoiceStart } from "../../elements";
import { parseConstants } from "../../lexicon";
import type { ScoreElement } from "../elements/element";
import { CrescendoElem, DynamicDecoration, GlissandoElem, TrillElem } from "../elements/marks";
import { isStrokes } from "../elements/strokes";
import type { VoiceColumn } from "../elements/system";
import type { DynamicsPlace } from "./shared-dynamics";
import { addSigns, type DecorationPlace, sideOfSigns, TRILL } from "./signs";

/** One for each voice of a line, since a hairpin, trill or glissando ends on a later note. */
export class DecorationPlacer {
  private hairpin?: CrescendoElem;
  /** Where it begins: on this line, or at a staff position of an earlier one. */
  private glissando?: ScoreElement | number;
  private trill?: TrillElem;

  createDecoration(
    voice: VoiceColumn,
    decorations: readonly string[],
    element: ScoreElement,
    place: DecorationPlace,
  ): void {
    const letters = decorations.filter((name) => parseConstants.volumeDecorations.has(name));
    // Ahead of a hairpin that ends here, and leads up to them.
    for (const name of letters) this.addDynamics(voice, name, element, place);
    const signs = decorations.filter((name) => {
      const isPlacedElsewhere = letters.includes(name) || name === "trill)" || isStrokes(name);
      return !isPlacedElsewhere && !this.addSpanning(voice, name, element, place);
    });
    addSigns(voice, element, signs, place);
    this.followTrill(voice, element, decorations);
  }

  /** Gives a mark from the line before its piece on this one. */
  goOn(voice: VoiceColumn, mark: OpenMark, dynamics: DynamicsPlace): void {
    if (mark.type === "glissando") this.glissando = mark.from;
    else if (mark.type === "trill") {
      this.trill = new TrillElem(undefined, sideOfSigns(voice, mark.place) === "below");
      voice.addOther(this.trill);
    } else if (mark.type === "hairpin") {
      const position = dynamicsPlace(dynamics, mark.place);
      if (position === "hidden") return;
      this.hairpin = new CrescendoElem(undefined, undefined, mark.dir, position);
      voice.addOther(this.hairpin);
    }
  }

  /** A glissando to a note of the next line leads up to the end of this one. */
  leaveLine(voice: VoiceColumn, next: VoiceStart | undefined): void {
    const mark = next?.marks.find(({ type }) => type === "glissando");
    if (mark?.type !== "glissando" || typeof this.glissando !== "object") return;
    voice.addOther(new GlissandoElem(this.glissando, mark.to));
  }

  /** A placer for notes that are shown ahead of their own line. */
  copy(): DecorationPlacer {
    const copy = new DecorationPlacer();
    copy.hairpin = this.hairpin;
    copy.trill = this.trill;
    copy.glissando = this.glissando;
    return copy;
  }

  private addDynamics(voice: VoiceColumn, name: string, element: ScoreElement, place: DecorationPlace): void {
    const position = dynamicsPlace(place.dynamics, place.positioning?.volumePosition);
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
        this.endHairpin(voice, element);
        const position = dynamicsPlace(place.dynamics, place.positioning?.dynamicPosition);
        if (position === "hidden") return true;
        const dir = name === "crescendo(" ? "<" : ">";
        this.hairpin = new CrescendoElem(element, undefined, dir, position);
        voice.addOther(this.hairpin);
        return true;
      }
      case "crescendo)":
      case "diminuendo)":
        this.endHairpin(voice, element);
        return true;
      case "glissando(":
      case "~(":
        this.glissando = element;
        return true;
      case "glissando)":
      case "~)":
        if (this.glissando !== undefined) voice.addOther(new GlissandoElem(this.glissando, element));
        this.glissando = undefined;
        return true;
      default:
        return false;
    }
  }

  /**
   * Mostly the end is written behind the last note: where that one has letters and `element` has none, the hairpin leads up
   * to them.
   */
  private endHairpin({ children, otherchildren }: VoiceColumn, element: ScoreElement): void {
    const { hairpin } = this;
    if (!hairpin) return;
    const marks = otherchildren.slice(otherchildren.lastIndexOf(hairpin));
    const lettered = marks
      .flatMap((mark) => (mark !== "bar" && mark.type === "DynamicDecoration" ? mark.anchor : []))
      .at(-1);
    const last = children.findLast((child) => child.type === "note" || child === lettered);
    hairpin.anchor2 = last && last === lettered && last !== hairpin.anchor1 ? last : element;
    this.hairpin = undefined;
  }

  /** To be called when the sign of a trill that begins here has its place. */
  private followTrill(voice: VoiceColumn, element: ScoreElement, decorations: readonly string[]): void {
    for (const name of decorations) {
      if (name === "trill(") {
        const sign = element.children.findLast((piece) => piece.type === "symbol" && piece.c === TRILL.glyph);
        if (sign?.type !== "symbol") continue;
        this.trill = new TrillElem(sign, sign.position === "below");
        voice.addOther(this.trill);
      } else if (name === "trill)") {
        if (this.trill) this.trill.anchor2 = element;
        this.trill = undefined;
      }
    }
  }
}

function dynamicsPlace(dynamics: DynamicsPlace, asked: Placement | undefined): DynamicsPlace {
  return dynamics === "hidden" || !asked || asked === "auto" ? dynamics : asked;
}
