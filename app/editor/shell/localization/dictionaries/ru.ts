/** Russian. */
export default {};
