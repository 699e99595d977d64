/** The wrong notes as a list, in the language of the lesson. */
import { lessonTr, noteName, noteNames, part, shownVoiceName } from "./page";
import { lesson, type PlayedError, player } from "./state";

/**
 * Builds the whole list anew from `player.errors`, so it has to be called after each change there;
 * an empty array empties the list.
 */
export function renderErrors(): void {
  const entries = player.errors.map((error) => {
    const entry = document.createElement("li");
    entry.textContent = describe(error);
    return entry;
  });
  part("error-list").replaceChildren(...entries);
}

function describe({ number, time, track, pitch, expected }: PlayedError): string {
  // Looks for the track's own index, not its place in the array. Without a match the voice's part
  // of the line stays empty.
  const voice = lesson.data.tracks.find(({ index }) => index === track);
  const wrong = `${lessonTr("wrong")}: ${noteName(pitch)}`;
  const wanted = `${lessonTr("expected")}: ${noteNames(expected, " + ")}`;
  return `#${number} · ${time.toFixed(3)} s · ${voice ? shownVoiceName(voice) : ""} · ${wrong} · ${wanted}`;
}
