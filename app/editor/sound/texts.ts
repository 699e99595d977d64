/** What others say about sound, too. */
export { LOOP_TEXTS } from "./texts/loop";
export { OrnamentLocales } from "./texts/ornaments";
