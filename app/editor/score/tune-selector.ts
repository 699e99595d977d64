/** The tunes of a book: the list of them, and the one way to show another. */
import { documentText, goToShownTune, invalidateMusic } from "../editing";
import { tuneSource } from "../model/tune-source";
import { tuneTitles } from "../notation/tune-book";
import { appElement, el, events, services, showView } from "../platform";
import { Velmora } from "../state/velmora";

/** Place of the current tune in the book, from 0. */
export const shownTune = (): number => Velmora.tuneIndex;

/** Also called with every redraw: the list is built anew only when a title has changed. */
export function updateTuneSelector(): void {
  const selector = appElement("tune-selector", "select");
  if (!selector) return;
  const labels = tuneTitles(documentText()).map((title, index) => `${index + 1} — ${title || "Untitled"}`);
  const shown = Array.from(selector.options, (option) => option.textContent);
  if (labels.length !== shown.length || labels.some((label, index) => label !== shown[index])) {
    selector.replaceChildren(...labels.map((label, value) => el("option", { value }, label)));
  }
  selector.value = String(shownTune());
  selector.disabled = labels.length < 2;
}

/** Counted from 0. */
export function selectTune(tuneIndex: number): void {
  services.transport.stopAudio();
  const former = Velmora.tuneIndex;
  Velmora.tuneIndex = tuneSource(documentText(), tuneIndex).index;
  invalidateMusic();
  events.tuneSelected.fire({ tuneIndex: Velmora.tuneIndex, former });
  goToShownTune();
  showView();
}
