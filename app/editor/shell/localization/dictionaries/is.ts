/** Icelandic. */
export default {};
