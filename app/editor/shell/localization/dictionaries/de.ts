/** German. */
export default {};
