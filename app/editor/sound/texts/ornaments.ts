/** What the editor and its lessons say about played ornaments. */
import { inAllLanguages } from "../../languages/translate";

/**
 * Read by language code first, as in `OrnamentLocales.en.help`. Translations of `help` must keep
 * `~`, `!roll!`, `!trill!` and the `ornaments` settings. The test takes a setting up to the next
 * space, so the comma after `ornaments.set` and the semicolon after `ornaments=true|false` have to
 * stay as well.
 */
export const OrnamentLocales = inAllLanguages({
  title: "Ornament playback",
  label: "Play ornaments",
  help: "Select ABC as the playback source; raw imported MIDI has no ornament signs. Play ornaments enables the same interpretation in the editor and HTML Lesson. ~ and !roll! play main–upper–main–lower–main, with short cuts. T / !trill! and extended trills alternate with the upper neighbour; mordents and turns use the appropriate neighbours. Key signatures, current accidentals and transposition determine auxiliary pitches. Arpeggios spread chords upwards. Ornaments fit inside the written duration, including tuplets and ties: repeats, A/B loops and score following keep their timing. Exercises require the written notes, not generated auxiliaries. Disable the option to hear the plain melody. Fermatas and bowing marks remain engraved without automatic tempo holds. Interpretation varies by instrument and tradition; write explicit notes for a different realization. Re-export older lessons. Startup: ornaments=true|false; MCP: ornaments.set, enabled=true|false.",
});
