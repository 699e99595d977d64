/** Swedish. */
export default {};
