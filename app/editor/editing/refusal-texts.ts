/** Why an edit of the whole tune was refused. */
import { defineMessages } from "../platform";

defineMessages([
  "musical postcondition failed. No source data was changed.",
  "Pipe tunes have only one key. They can't be transposed.",
]);
