/** The key beside the display that plays written ornaments, or leaves them out, and its help. */
import { playbackSourceTime } from "../../editing";
import { appElement, contribute, el, languageOf, localizationState } from "../../platform";
import { transport } from "../../state/transport";
import { ABCOrnaments } from "../ornament-playback";
import { OrnamentLocales } from "../texts/ornaments";
import { seekEditorTransport } from "../transport/play";

/** Music that plays goes on from where it is. */
async function configure(value: unknown): Promise<{ enabled: boolean }> {
  // Both are read before the switch changes, because `set` notifies its listeners synchronously
  // and the position has to be that of the music heard so far. Preparing counts as running, so a
  // start that is still under way also takes up the new setting.
  const isRunning = transport.isPlaying || transport.transportPreparing;
  const position = playbackSourceTime();
  const state = ABCOrnaments.set(value);
  if (isRunning) await seekEditorTransport(position);
  return state;
}

export const ABCOrnamentControls = Object.freeze({ configure });

export function installOrnamentSwitch(): void {
  const box = el("input", { type: "checkbox", id: "play-ornaments" });
  const caption = el("span");
  const key = el("label", { class: "key", translate: "no" });
  key.append(box, caption);
  appElement("playback-source")?.after(key);
  box.addEventListener("change", () => configure(box.checked));

  // Created outside `build`, so that `draw` can fill them whether or not the help has been built.
  const title = el("h4");
  const help = el("p");
  contribute({
    place: "h-playback",
    id: "h-ornaments",
    build() {
      const section = el("div", { id: "h-ornaments", translate: "no" });
      section.append(title, help);
      return section;
    },
  });

  const draw = () => {
    const { language } = localizationState;
    const texts = OrnamentLocales[language];
    caption.textContent = texts.label;
    box.setAttribute("aria-label", texts.label);
    // Taken from the stored state, so a change made through `configure` elsewhere shows here too.
    // Setting `checked` from code fires no change event, so drawing doesn't call `configure`
    // again.
    box.checked = ABCOrnaments.enabled;
    title.textContent = texts.title;
    help.textContent = texts.help;
    // Before `build` has run, the title has no parent and there is no section to give a direction.
    const section = title.parentElement;
    if (section) section.dir = languageOf(language).dir;
  };
  draw();
  document.addEventListener("velmora-language-change", draw);
  window.addEventListener("abc-ornaments-change", draw);
}
