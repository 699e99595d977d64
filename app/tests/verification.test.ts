import { execFile } from "node:child_process";
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { freePort } from "../../test/companion";
import { buildPage, buildPrograms } from "../../tools/build.mjs";
import { buildGuides } from "../../tools/guides.mjs";

test("the desktop program passes its own verification", { timeout: 180_000 }, async () => {
  const folder = mkdtempSync(join(tmpdir(), "velmora-verification-"));
  onTestFinished(() => rmSync(folder, { recursive: true, maxRetries: 10 }));
  const [outDir, dataFolder] = [join(folder, "programs"), join(folder, "data")];
  mkdirSync(outDir);
  await Promise.all([buildPage({ outDir }), buildPrograms({ outDir }), buildGuides({ outDir })]);

  const { DISPLAY: _, WAYLAND_DISPLAY: __, ...env } = process.env;
  const port = String(await freePort());
  const said = await new Promise<string>((resolve) => {
    execFile(
      process.execPath,
      [join(outDir, "main.mjs"), "--desktop-test"],
      { env: { ...env, ABC_DESKTOP_TEST_DATA: dataFolder, ABC_DESKTOP_PORT: port } },
      (error, _, errors) => resolve(error ? `${error.code}: ${errors}` : ""),
    );
  });
  expect(said).toBe("");
  expect(existsSync(join(dataFolder, "main-error.txt"))).toBe(false);
  const report = JSON.parse(readFileSync(join(dataFolder, "Report", "integration.json"), "utf8"));
  expect(report).toMatchObject({ ok: true, checks: { length: 6 } });
});
