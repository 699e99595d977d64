/** Portuguese. */
export default {};
