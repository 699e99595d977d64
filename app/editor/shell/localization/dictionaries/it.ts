/** Italian. */
export default {};
