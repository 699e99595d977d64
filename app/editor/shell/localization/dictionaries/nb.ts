/** Norwegian Bokmål. */
export default {};
