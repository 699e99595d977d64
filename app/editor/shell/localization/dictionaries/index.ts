/** Puts the main tables, one file for each language, in place. */
import { addDictionary, type Dictionary } from "../messages";
import en from "./en";

const dictionaries: Readonly<Record<string, Dictionary>> = { en };

for (const [code, dictionary] of Object.entries(dictionaries)) addDictionary(code, dictionary);
