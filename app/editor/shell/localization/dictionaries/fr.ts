/** French. */
export default {};
