const { createHash } = require('node:crypto');
const { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');

const root = path.join(__dirname, '../..');
const read = (...names) => readFileSync(path.join(...names), 'utf8');

/** The folder of the package that a file belongs to; undefined for the app's own files. */
const packageOf = (file) => /^.*[\\/]node_modules[\\/](?:@[^\\/]+[\\/])?[^\\/]+/.exec(file)?.[0];

/**
 * Packages that are in the app without being imported: fonts (the browser's are subsets of these), and the phones'
 * native code.
 */
const packagesOutsideBundle = (platform) =>
  Object.keys(JSON.parse(read(root, 'package.json')).dependencies)
    .map((name) => path.join(root, 'node_modules', name))
    .filter((folder) => /google-fonts/.test(folder) || (platform !== 'web' && existsSync(path.join(folder, platform))));

/** The licences in a package's file. In a README, those are only the licences of code that was taken from elsewhere. */
const termsIn = (folder, file) => {
  if (/^(licen[cs]e|notice|copying)/i.test(file)) return read(folder, file);
  return /^readme/i.test(file) ? /^## Licenses\n.+/ms.exec(read(folder, file))?.[0] : undefined;
};

/** The licences of the packages in these folders. Packages with the same text are listed together. */
function noticesOf(folders) {
  const users = new Map();
  for (const folder of folders) {
    const { name, version, license } = JSON.parse(read(folder, 'package.json'));
    const texts = readdirSync(folder).map((file) => termsIn(folder, file)?.trim());
    const text = texts.filter(Boolean).join('\n\n') || `Licence: ${license}`;
    users.set(text, [...(users.get(text) ?? []), `${name} ${version}`]);
  }
  return [...users]
    .map(
      ([text, names]) =>
        `${[...new Set(names)].sort((one, other) => one.localeCompare(other)).join(', ')}\n\n${text}\n`,
    )
    .sort()
    .join(`\n${'-'.repeat(80)}\n\n`);
}

/**
 * Adds a file with the licences of all included packages to each build: `/assets/notices.txt` in browsers, a resource
 * on phones.
 */
function addNotices(config) {
  const { customSerializer } = config.serializer;
  config.serializer.customSerializer = async (entry, preModules, graph, options) => {
    const bundle = await customSerializer(entry, preModules, graph, options);
    if (!bundle.assets) return bundle;
    const { platform } = graph.transformOptions;
    const files = [...preModules.map((one) => one.path), ...graph.dependencies.keys()];
    const text = noticesOf(new Set([...files.map(packageOf).filter(Boolean), ...packagesOutsideBundle(platform)]));
    const folder = path.join(root, '.expo/notices', platform);
    mkdirSync(folder, { recursive: true });
    const file = path.join(folder, 'notices.txt');
    writeFileSync(file, text);
    const hash = createHash('md5').update(text).digest('hex');
    const notices = {
      __packager_asset: true,
      name: 'notices',
      type: 'txt',
      httpServerLocation: '/assets',
      fileSystemLocation: folder,
      files: [file],
      scales: [1],
      hash,
      fileHashes: [hash],
    };
    return { ...bundle, assets: [...bundle.assets, notices] };
  };
}

module.exports = { addNotices };
