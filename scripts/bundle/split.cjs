const { createHash } = require('node:crypto');
const path = require('node:path');
const { sourceMapString } = require('@expo/metro-config/build/serializer/sourceMap');
const { environment, hosts } = require('../../settings.json');

/**
 * Minimum size (in characters) of a file with shared code. Smaller code is copied into each screen's file, because
 * every file costs a request.
 */
const WORTH_A_FILE = 20_000;

const codeOf = (modules) => modules.map(({ code }) => code).join('\n');

/** The source map of a script with these modules, which follow some other lines. */
function mapOf(modules, linesBefore, { projectRoot, shouldAddToIgnoreList }) {
  const before = { path: '', getSource: () => '', output: [{ type: 'js/script', data: { lineCount: linesBefore } }] };
  return sourceMapString([before, ...modules.map(({ module }) => module)], {
    processModuleFilter: () => true,
    shouldAddToIgnoreList,
    getSourceUrl: (module) => path.relative(projectRoot, module.path),
  });
}
const sizeOf = (modules) => modules.reduce((sum, { code }) => sum + code.length, 0);

/** Adds a value to the list under this key. */
const add = (lists, key, value) => lists.set(key, [...(lists.get(key) ?? []), value]);

/** The modules that these need as soon as they run, and, separately, those that they may import later. */
function findReachable(starts, modules, loadedModules = new Set()) {
  const now = new Set();
  const lazyModules = new Set();
  const pendingModules = [...starts];
  for (let file = pendingModules.pop(); file; file = pendingModules.pop()) {
    if (now.has(file) || loadedModules.has(file) || !modules.has(file)) continue;
    now.add(file);
    for (const { absolutePath, data } of modules.get(file).dependencies) {
      if (!absolutePath) continue;
      if (data.data.asyncType) lazyModules.add(absolutePath);
      else pendingModules.push(absolutePath);
    }
  }
  return { now, later: lazyModules };
}

/** Finds out what the first screen needs, and which code each lazily imported module adds. */
function planBundles(entry, modules) {
  const first = findReachable([entry], modules);
  const parts = new Map();
  // The modules that are certainly loaded when a module is imported: those that every path to it has loaded.
  const loadedModules = new Map([...first.later].map((start) => [start, new Set()]));
  const pendingStarts = [...first.later];
  for (let start = pendingStarts.pop(); start; start = pendingStarts.pop()) {
    if (first.now.has(start)) continue;
    if (!parts.has(start)) parts.set(start, findReachable([start], modules, first.now));
    const { now, later } = parts.get(start);
    const here = new Set([...loadedModules.get(start), ...now]);
    for (const next of later) {
      const before = loadedModules.get(next);
      const after = before ? new Set([...before].filter((file) => here.has(file))) : here;
      if (after.size === before?.size) continue;
      loadedModules.set(next, after);
      pendingStarts.push(next);
    }
  }

  const users = new Map();
  for (const [start, { now }] of parts)
    for (const file of now) if (!loadedModules.get(start).has(file)) add(users, file, start);
  const groups = new Map();
  for (const [file, starts] of users) add(groups, starts.join(), modules.get(file));
  const files = new Map([...parts.keys()].map((start) => [start, { own: [], shared: [] }]));
  for (const group of groups.values()) {
    const starts = users.get(group[0].path);
    const isApart = starts.length > 1 && sizeOf(group) >= WORTH_A_FILE;
    for (const start of starts) {
      if (isApart) files.get(start).shared.push(group);
      else files.get(start).own.push(...group);
    }
  }
  return { first: [...first.now].map((file) => modules.get(file)), files };
}

/**
 * Splits the bundler's single script into the code before the modules, each module's code, and the code that starts
 * them.
 */
function splitModules(source, graph, createModuleId) {
  const [before, ...codes] = source.split(/^(?=__d\()/m);
  const last = codes.pop();
  const end = last.search(/^__r\(/m);
  codes.push(last.slice(0, end));
  const inOrder = [...graph.dependencies.values()]
    .filter(({ output }) => output.some(({ type }) => type.startsWith('js/module')))
    .sort((one, other) => createModuleId(one.path) - createModuleId(other.path));
  if (end < 0 || inOrder.length !== codes.length)
    throw new Error(
      `The bundler writes its script in another way: ${codes.length} pieces for ${inOrder.length} modules`,
    );
  const modules = inOrder.map((module, at) => [
    module.path,
    { path: module.path, code: codes[at].trimEnd(), dependencies: [...module.dependencies.values()], module },
  ]);
  return { before, modules: new Map(modules), start: last.slice(end) };
}

/**
 * A script that connects to the shop's servers while the app's own code is still loading. It opens two connections to each,
 * because browsers send their `OPTIONS` requests, which have no cookies, over another one.
 */
function connectEarly() {
  const { app, commerce } = hosts[environment] ?? {};
  const links = [app, commerce]
    .filter(Boolean)
    .flatMap((href) => [{ href }, { href, crossOrigin: 'anonymous' }])
    .map((link) => ({ rel: 'preconnect', ...link }));
  return `${JSON.stringify(links)}.forEach(link=>document.head.append(Object.assign(document.createElement('link'),link)))`;
}

/**
 * By default, the bundler puts everything that two lazy screens share into the scripts that every start loads. Here,
 * the page loads only what the first screen needs, and a lazy screen loads the rest, in as few files as is sensible.
 */
function splitScripts(config) {
  const loader = path.join(__dirname, 'load.js');
  config.transformer.asyncRequireModulePath = loader;
  const { customSerializer } = config.serializer;
  config.serializer.customSerializer = async (entry, preModules, graph, options) => {
    const { dev, platform } = graph.transformOptions;
    if (dev || platform !== 'web') return customSerializer(entry, preModules, graph, options);
    const { serializerOptions, createModuleId } = options;
    const fullBundle = {
      ...options,
      serializerOptions: { ...serializerOptions, splitChunks: false, includeSourceMaps: false },
    };
    const { artifacts, assets } = await customSerializer(entry, preModules, graph, fullBundle);
    const script = artifacts.find(({ type }) => type === 'js');
    const { before, modules, start } = splitModules(script.source, graph, createModuleId);
    if (!modules.has(loader)) throw new Error(`The bundler no longer imports by ${loader}`);
    const { first, files } = planBundles(entry, modules);

    const scripts = new Map();
    const file = (name, source, metadata, parts = [], linesBefore = 0) => {
      const hash = createHash('md5').update(source).digest('hex');
      const filename = `_expo/static/js/web/${name}-${hash}.js`;
      const script = { type: 'js', filename, originFilename: name, source, metadata };
      scripts.set(filename, script);
      if (serializerOptions?.includeSourceMaps && parts.length > 0) {
        const map = { ...script, type: 'map', filename: `${filename}.map`, source: mapOf(parts, linesBefore, options) };
        scripts.set(map.filename, map);
      }
      return filename;
    };
    const lazy = { isAsync: true, requires: [] };
    const table = {};
    for (const [from, { own, shared }] of files)
      table[createModuleId(from)] = [
        ...shared.map((group) => file('shared', codeOf(group), lazy, group)),
        file(path.parse(from).name, codeOf(own), lazy, own),
      ].map((name) => `/${name}`);
    // Separate from the app's own code, which therefore stays in the browser's cache when only a screen has changed.
    const firstLines = `lazyFiles=${JSON.stringify(table)};${connectEarly()}`;
    const list = file('files', firstLines, { isAsync: false, requires: [] });
    const app = `${before}${codeOf(first)}\n${start}`;
    file('app', app, { isAsync: false, requires: [list] }, first, before.split('\n').length - 1);
    return { artifacts: [...scripts.values(), ...artifacts.filter(({ type }) => type.startsWith('css'))], assets };
  };
}

module.exports = { splitScripts };
