/*
 * Merges the `zh.json` texts of the feature folders, loaded on demand.
 */
import type { Texts } from '.';

const files = require.context('.', true, /\/zh\.json$/);
const chinese: Texts = Object.assign({}, ...files.keys().map((name) => files<object>(name)));
export default chinese;
