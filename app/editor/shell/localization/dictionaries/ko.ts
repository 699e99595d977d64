/** Korean. */
export default {};
