import { expect, test } from "vitest";
import { TRANSLATIONS, translationFaults } from "../../../../test/translations";
import { inAllLanguages } from "../../languages/translate";
import { maintenanceTexts } from "./maintenance";
import { STAGES } from "./stages";
import { yue2Texts } from "./yue2";

const TABLES = {
  maintenanceTexts: inAllLanguages(maintenanceTexts),
  STAGES: inAllLanguages(STAGES),
  yue2Texts,
};

test.each(TRANSLATIONS)("exports keep their names and numbers in $name", ({ code }) => {
  const faults = Object.entries(TABLES).flatMap(([table, texts]) =>
    translationFaults(code, texts.en, texts[code]).map((fault) => `${table} ${fault}`),
  );
  expect(faults).toEqual([]);
});
