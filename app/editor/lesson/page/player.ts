/** The last script of a lesson's page: starts the player. */
import { startLesson } from "../player/start";

void startLesson();
