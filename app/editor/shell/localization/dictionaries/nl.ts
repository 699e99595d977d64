/** Dutch. */
export default {};
