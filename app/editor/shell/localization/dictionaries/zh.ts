/** Simplified Chinese. */
export default {};
