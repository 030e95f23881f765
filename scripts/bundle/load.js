const loadBundle = require('expo/internal/async-require-module');

/** Files that are being fetched into the browser's cache, or are already there. */
const fetched = new Map();
function fetchFile(file) {
  if (fetched.has(file)) return;
  // A file that fails to load is requested again when it has to run.
  const arrival = fetch(file, { priority: 'low' }).then((answer) => answer.blob());
  fetched.set(
    file,
    arrival.catch(() => undefined),
  );
}
const runFile = (file) => Promise.resolve(fetched.get(file)).then(() => globalThis.__loadBundleAsync(file));

/**
 * Replaces `import()`. In the built browser app, the page lists the files that each module needs; other builds aren't
 * split this way.
 */
function loadModule(id, ...rest) {
  const files = globalThis.lazyFiles?.[id];
  if (!files) return loadBundle(id, ...rest);
  if (globalThis.isFetchingOnly) {
    files.forEach(fetchFile);
    // Code after the import must not run yet.
    return new Promise(() => {});
  }
  return Promise.all(files.map(runFile)).then(() => loadBundle(id, ...rest));
}

module.exports = Object.assign(loadModule, loadBundle);
