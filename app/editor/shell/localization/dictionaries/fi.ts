/** Finnish. */
export default {};
