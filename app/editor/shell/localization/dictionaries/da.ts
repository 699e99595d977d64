/** Danish. */
export default {};
