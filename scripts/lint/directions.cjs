// Imports go downwards only.
const path = require('node:path');

/** The rooms and the files beside them, from top to bottom. Those on one line may import each other. */
const ROOMS = [
  ['index'],
  ['Root'],
  ['RootContainer', 'navigation'],
  ['pages'],
  ['custom-module', 'forms'],
  ['components', 'library'],
  ['store'],
  ['analytics'],
  ['services'],
  ['config', 'i18n', 'images', 'platform', 'utils'],
];
/** Files that may be imported from anywhere. They count as being at the bottom. */
const LEAVES = [
  /^analytics\/mmkvStorageLogger$/,
  /^components\/(loading\/Loading|popup\/(Popup|alerts|overlayList|runSafely)|theme\/(Fonts|featureColors|palette|textStyles)|toast\/Toast)$/,
  // Banners, popups and web views follow deep links, although the screens that these open are further up.
  /^navigation\/links\/DeepLinkRouter$/,
  /^navigation\/(AppRouterIntercepts|NavigationService|isExpressPage|params)$/,
  /^store\/(AppStore|defineActions|[^/]+\/(slice|\w+Slice))$/,
];
/** What the component library may import: the kit, most rooms at the bottom, and two files of App/services. */
const FOR_LIBRARY =
  /^(library|i18n|images|platform|utils)\b|^components\/(form-kit|icons|kit|popup|theme|toast|wheel)\b|^services\/(forms\/FormViewConstants|http\/paths)$/;
/** Packages that access the device. Only `App/platform` may import them. */
const DEVICE = /^(@react-native-async-storage|@react-native-community\/netinfo|react-native-mmkv|expo-(?!image$))/;

const isType = (node) => (node.importKind ?? node.exportKind) === 'type';
const isTest = (file) => /\.test\.tsx?$/.test(file);

/** The path of a file inside App, without its extension: "store/cart/slice". */
const placeOf = (file) =>
  /.*[\\/]App[\\/](.+?)(\/index)?(\.(web|native))?(\.tsx?)?$/.exec(file)?.[1].replaceAll('\\', '/');

const isLeaf = (place) => LEAVES.some((leaf) => leaf.test(place));
const depthOf = (place) =>
  isLeaf(place) ? ROOMS.length - 1 : ROOMS.findIndex((rooms) => rooms.includes(place.split('/')[0]));
/** The path inside App that `source` means in `file`; undefined for a package. */
const targetOf = (file, source) => {
  if (source.startsWith('@/')) return source.slice(2);
  return source.startsWith('.') ? placeOf(path.resolve(path.dirname(file), source)) : undefined;
};

/** Why `file` may not import `source`; undefined if it may. */
function findViolation(file, source) {
  const from = placeOf(file);
  if (!from || isTest(file)) return undefined;
  const [room] = from.split('/');
  if (!/^(\.|@\/)/.test(source))
    return DEVICE.test(source) && room !== 'platform' ? `Only App/platform imports ${source}.` : undefined;

  const to = targetOf(file, source);
  if (!to) return undefined;
  const [target] = to.split('/');
  if (depthOf(to) < 0) return `App/${target} is not in ROOMS yet: add it in scripts/lint/directions.cjs.`;
  if (depthOf(to) < depthOf(from))
    return `App/${from} may not import from App/${to}, which is further up (docs/decisions/import-directions.md).`;
  if (room === 'pages' && target === 'pages' && from.split('/')[1] !== to.split('/')[1])
    return 'Pages do not import each other: what two of them need moves to App/components.';
  if (room === 'library' && !FOR_LIBRARY.test(to)) return 'App/library may use the kit, but nothing of the shop.';
  return undefined;
}

module.exports = {
  meta: { name: 'house' },
  isLeaf,
  placeOf,
  targetOf,
  rules: {
    directions: {
      create(context) {
        const checkImport = (node) => {
          const typesOnly = isType(node) || (node.specifiers?.length && node.specifiers.every(isType));
          if (typesOnly || typeof node.source?.value !== 'string') return;
          const message = findViolation(context.filename, node.source.value);
          if (message) context.report({ node: node.source, message });
        };
        return {
          ImportDeclaration: checkImport,
          ExportNamedDeclaration: checkImport,
          ExportAllDeclaration: checkImport,
          ImportExpression: checkImport,
        };
      },
    },
  },
};
