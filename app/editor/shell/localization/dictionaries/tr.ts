/** Turkish. */
export default {};
