import { defineConfig } from "vitest/config";

const PAGE_TESTS = "**/*.page.test.ts";
const OUTSIDE = ["node_modules/**", "dist/**"];

/** For what hangs: a busy machine may take long, and that is no fault. */
const LIMITS = { testTimeout: 120_000, hookTimeout: 300_000, expect: { poll: { timeout: 30_000 } } };

export default defineConfig({
  test: {
    pool: "threads",
    reporters: ["default", "./test/summary-reporter.ts"],
    projects: [
      {
        test: {
          name: "core",
          include: ["**/*.test.ts"],
          exclude: [PAGE_TESTS, ...OUTSIDE],
          ...LIMITS,
        },
      },
      {
        test: {
          name: "page",
          include: [PAGE_TESTS],
          exclude: OUTSIDE,
          globalSetup: "./test/page-setup.ts",
          // Each test has a page of its own, and each page keeps several processes busy.
          maxWorkers: 4,
          // These files share nothing but the connection to the browser.
          isolate: false,
          // Projects with limits of their own must run one after the other.
          sequence: { groupOrder: 1 },
          ...LIMITS,
        },
      },
    ],
  },
});
