const load = require('expo/internal/async-require-module');

function fetchFile(href) {
  const link = Object.assign(document.createElement('link'), {
    rel: 'preload',
    as: 'script',
    fetchPriority: 'low',
    href,
  });
  document.head.append(link);
}

/** What `import()` becomes. In the built browser app the page says which files a module needs; nothing else splits it. */
function loadModule(id, ...rest) {
  const files = globalThis.lazyFiles?.[id];
  if (!files) return load(id, ...rest);
  if (globalThis.isFetchingOnly) {
    files.forEach(fetchFile);
    // Nothing that follows the import has its turn yet.
    return new Promise(() => {});
  }
  return Promise.all(files.map((file) => globalThis.__loadBundleAsync(file))).then(() => load(id, ...rest));
}

module.exports = Object.assign(loadModule, load);
