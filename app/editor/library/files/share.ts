/** A link that carries the tune: whoever opens it has the ABC text, without any server having seen it. */
import lzString from "lz-string";
import { documentText, musicalError } from "../../editing";
import { errorMessage, logDetails, Refusal } from "../../platform";

/** Characters. */
export const LONGEST_LINK = 100_000;
/** Music shrinks to less than half, so the start alone shows when a text is far too long. */
const SAMPLE = 400_000;

const compress = lzString.compressToEncodedURIComponent;

const linkTo = (text: string) => `${location.origin}${location.pathname}#abc=${text}`;

/** However long it gets. */
export const shareLink = (abc: string): string => linkTo(compress(abc));

export async function share(): Promise<void> {
  const abc = documentText();
  if (!abc.trim()) {
    musicalError(new Refusal("Empty score"));
    return;
  }
  const isTooLong = abc.length > SAMPLE && compress(abc.slice(0, SAMPLE)).length > LONGEST_LINK;
  const text = isTooLong ? "" : compress(abc);
  if (isTooLong || text.length > LONGEST_LINK) {
    musicalError(new Refusal("Too large for a reliable sharing link: export ABC or Project"));
    return;
  }
  if (location.protocol === "file:" || location.protocol === "about:") {
    musicalError(
      new Refusal("A local file does not have a public sharing URL. Use Export ABC or Export project."),
    );
    return;
  }
  try {
    await navigator.clipboard.writeText(linkTo(text));
    logDetails("Link copied; ABC is in the fragment, not a server query.", "ok");
  } catch (error) {
    musicalError(`Clipboard: ${errorMessage(error)}`);
  }
}
