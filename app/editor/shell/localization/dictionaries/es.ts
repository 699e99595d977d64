/** Spanish. */
export default {};
