const load = require('expo/internal/async-require-module');

/** What `import()` becomes. In the built browser app the page says which files a module needs; nothing else splits it. */
function loadModule(id, ...rest) {
  const files = globalThis.lazyFiles?.[id];
  if (!files) return load(id, ...rest);
  return Promise.all(files.map((file) => globalThis.__loadBundleAsync(file))).then(() => load(id, ...rest));
}

module.exports = Object.assign(loadModule, load);
