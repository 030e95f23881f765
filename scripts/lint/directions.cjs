// Imports go downwards only. Each room has a level; the leaves, which everything may import, are at the bottom.
const path = require('node:path');

const GROUND = 0;
const LEAVES = [
  /^analytics\/mmkvStorageLogger$/,
  /^components\/(loading\/Loading|popup\/(Popup|alerts|overlayList|runSafely)|theme\/(Fonts|featureColors|palette|textStyles)|toast\/Toast)$/,
  // Banners, popups and web views follow deep links, although the screens that these open are on a higher level.
  /^navigation\/links\/DeepLinkRouter$/,
  /^navigation\/(AppRouterIntercepts|NavigationService|isExpressPage|params)$/,
  /^store\/(AppStore|defineActions|[^/]+\/(slice|\w+Slice))$/,
];
const FLOORS = {
  services: 1,
  analytics: 2,
  store: 3,
  components: 4,
  library: 4,
  forms: 5,
  'custom-module': 5,
  pages: 6,
  navigation: 7,
  Root: 8,
  RootContainer: 7,
  index: 9,
  platform: GROUND,
  config: GROUND,
  i18n: GROUND,
  images: GROUND,
  utils: GROUND,
};
/** What the component library may import: the kit, the rooms at the bottom, and two files of App/services. */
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
  const levelOf = (place, name) => (isLeaf(place) ? GROUND : FLOORS[name]);
  if (levelOf(to, target) === undefined)
    return `App/${target} has no layer yet: add it to FLOORS in scripts/lint/directions.cjs.`;
  if (levelOf(to, target) > levelOf(from, room))
    return `App/${from} may not import from App/${to}, which is in a higher layer (docs/decisions/import-directions.md).`;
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
