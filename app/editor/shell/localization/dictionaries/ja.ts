/** Japanese. */
export default {};
