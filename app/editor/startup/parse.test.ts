import { expect, test } from "vitest";
import { specs } from "./options";
import { commandPairs, fromURL, normalize, tokenize } from "./parse";

const LONG = "x".repeat(800_001);

test.each([
  ['run --file "My Song.abc" --autoplay', ["run", "--file", "My Song.abc", "--autoplay"]],
  ['say "it\'s `"so`" ``" b`c', ["say", 'it\'s "so" `', "b`c"]],
  ["''\u00a0a'b c'd \t", ["", "ab cd"]],
])("the words of %s", (command, words) => {
  expect(tokenize(command)).toEqual(words);
});

test.each([
  ["velmora --zoom 80", { zoom: "80" }],
  ["--zoom=80 --autoplay --Lang fr", { zoom: "80", autoplay: "", lang: "fr" }],
  ["--voice=--T1 '--abc-text=a=b\nc'", { voice: "--T1", "abc-text": "a=b\nc" }],
  ["--voice --T1", { voice: "", t1: "" }],
])("the options of %s", (command, pairs) => {
  expect(Object.fromEntries(commandPairs(command))).toEqual(pairs);
});

test.each([
  ["an open quote", () => tokenize('a "b`'), "Unclosed quoted argument."],
  ["a long command", () => commandPairs(LONG), "Command exceeds the size limit."],
  ["a word without hyphens", () => commandPairs("velmora velmora"), "received: velmora"],
])("%s fails", (_, read, failure) => {
  expect(read).toThrow(failure);
});

/** [option, value as it is given, value as it is read; nothing when it is refused] */
test.each<[string, unknown, unknown?]>([
  ["lang", "fr-CA", "fr"],
  ["lang", "nn_NO", "nb"],
  ["lang", "-fr"],
  ["zoom", "080.", 80],
  ["zoom", "80.5"],
  ["zoom", "0x50"],
  ["zoom", " 80"],
  ["start", ".5", 0.5],
  ["start", "3600.01"],
  ["volume", 0, 0],
  ["library", "2147483648"],
  ["autoplay", "YES", true],
  ["autoplay", "", true],
  ["autoplay", "maybe"],
  ["step", 16, "16"],
  ["step", "016"],
  ["theme", "Ivory", "ivory"],
  ["theme", "neon"],
  ["voice", "T\0"],
  ["constructor", "1"],
  ["__proto__", "1"],
])("--%s %j", (name, given, value) => {
  const { options, errors } = normalize([[name, given]], ["ivory"]);
  expect([options.get(name), errors.length]).toEqual([value, value === undefined ? 1 : 0]);
});

test("what is wrong with a set of options is told, and what is right stays", () => {
  const { options, errors } = normalize([
    ["zoom", 500],
    ["zoom", 80],
    ["--ZOOM", 90],
    ["template", "reel"],
    ["library", "3"],
    ["type", "auto"],
    ["stepplay", true],
    ["autoplay", "on"],
    ["voice", LONG],
  ]);
  expect(errors).toEqual([
    "--zoom must be in 50:120 (integer)",
    "Duplicate option: --zoom",
    "Value too long: --voice",
    "Choose one document source: file, abc, abc-text, template, library",
    "autoplay and stepplay cannot both be true.",
    "--type requires --file (or an embedded launcher file).",
  ]);
  expect(options.get("zoom")).toBe(80);
  expect(normalize(normalize([["tempo", "120.5"]]).options).options).toEqual(new Map([["tempo", 120.5]]));
});

const PAGE = "http://127.0.0.1:8766/";

test.each<[string, Record<string, unknown>, [string, unknown][], string[]?]>([
  ["?lang=de#lang=fr", {}, [["lang", "fr"]]],
  ["?zoom=80&--ZOOM=90", { zoom: 70 }, [["zoom", 90]], ["Duplicate option: --zoom"]],
  ["?zoom=80", { Zoom: "70" }, [["zoom", 70]], ["Duplicate option: --zoom"]],
  ["#?help", {}, [["help", true]]],
  ["?help", {}, [["help", true]]],
  ["#section-2", {}, []],
  ["#abc-text=X%3A1%0AK%3AC+%2525", {}, [["abc-text", "X:1\nK:C %25"]]],
  [`#${LONG}`, { zoom: 70 }, [["zoom", 70]], ["Startup URL exceeds the size limit."]],
])("the address %.40s", (address, launcher, options, errors = []) => {
  const read = fromURL(PAGE + address, [], launcher);
  expect([[...read.options], read.errors]).toEqual([options, errors]);
});

test("every option is described", () => {
  expect(specs.filter(({ en, fr }) => !en || !fr)).toEqual([]);
  expect(specs.length).toBe(32);
});
