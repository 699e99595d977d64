/** The second script of a lesson's page: what the player says. */
import { LessonI18n } from "../texts";

const objects = { LessonI18n };

export type TextObjects = typeof objects;

Object.assign(globalThis, objects);
