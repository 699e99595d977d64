/** Hebrew. */
export default {};
