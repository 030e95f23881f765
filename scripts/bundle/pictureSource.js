/**
 * Each picture of the app has one source. The package's own choice among several measures a picture whenever it is drawn
 * again, and the browser then has to lay out the whole page in the middle of a change.
 */
export default (sources) => (Array.isArray(sources) ? sources[0] : sources) ?? null;
