/** What a lesson can be told: used by the lesson's page, and by who describes it. */
export { describeParameter } from "./descriptions";
export { specs } from "./parameters";
