/**
 * Each image in the app has a single source. The package's own function would choose among several by measuring the
 * image on each render, which forces the browser to lay out the whole page.
 */
export default (sources) => (Array.isArray(sources) ? sources[0] : sources) ?? null;
