/** Greek. */
export default {};
