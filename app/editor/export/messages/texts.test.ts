/*
 * Compares the export texts of each listed language with the English ones. Every fault carries the
 * name of its table.
 */
import { expect, test } from "vitest";
import { TRANSLATIONS, translationFaults } from "../../../../test/translations";
import { inAllLanguages } from "../../languages/translate";
import { translations } from "../../languages/translations";
import { maintenanceTexts } from "./maintenance";
import { STAGES } from "./stages";
import { yue2Texts } from "./yue2";

/** Some stages are English in other languages than French. */
const stages = Object.entries(STAGES).filter(([, text]) => translations.de[text]);

/**
 * Stages without a German text are left out beforehand.
 */
const TABLES = {
  maintenanceTexts: inAllLanguages(maintenanceTexts),
  STAGES: inAllLanguages(Object.fromEntries(stages)),
  yue2Texts,
};

// Faults of all three tables are gathered before the check, so one failure shows them together.
test.each(TRANSLATIONS)("exports keep their names and numbers in $name", ({ code }) => {
  const faults = Object.entries(TABLES).flatMap(([table, texts]) =>
    translationFaults(code, texts.en, texts[code]).map((fault) => `${table} ${fault}`),
  );
  expect(faults).toEqual([]);
});
