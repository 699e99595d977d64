/** What the tracker's header says beside names. */
import { defineMessages } from "../../platform/localization/messages";

defineMessages(["Pos", "Indicative note activity, not a calibrated audio meter"]);
