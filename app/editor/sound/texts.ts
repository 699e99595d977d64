/** Puts the texts of everything that sounds in place. */
import "./texts/audition";
import "./texts/loop";
import "./texts/sound-settings";
import "./texts/transport";

export { OrnamentLocales } from "./texts/ornaments";
