/** The editor measures its own work on request, and shows what took the time in a panel and in a file. */
export { ABCPerformance, installPerformance, performanceServices } from "./install-performance";
export { PERFORMANCE_MESSAGES } from "./texts";
