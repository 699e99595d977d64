/** Lessons: the current tune as one HTML file, in which a student can practise it. */
export { ABCLesson, installLesson, lessonServices } from "./export/lesson-export";
