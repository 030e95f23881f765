const load = require('expo/internal/async-require-module');

/** Files that are on their way to the browser's cache, or in it. */
const fetched = new Map();
function fetchFile(file) {
  if (fetched.has(file)) return;
  // What fails is asked for again when it is to run.
  const arrival = fetch(file, { priority: 'low' }).then((answer) => answer.blob());
  fetched.set(
    file,
    arrival.catch(() => undefined),
  );
}
const runFile = (file) => Promise.resolve(fetched.get(file)).then(() => globalThis.__loadBundleAsync(file));

/** What `import()` becomes. In the built browser app the page says which files a module needs; nothing else splits it. */
function loadModule(id, ...rest) {
  const files = globalThis.lazyFiles?.[id];
  if (!files) return load(id, ...rest);
  if (globalThis.isFetchingOnly) {
    files.forEach(fetchFile);
    // Code after the import must not run yet.
    return new Promise(() => {});
  }
  return Promise.all(files.map(runFile)).then(() => load(id, ...rest));
}

module.exports = Object.assign(loadModule, load);
