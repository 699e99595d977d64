/** Arabic. */
export default {};
