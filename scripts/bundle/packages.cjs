const path = require('node:path');

// Parts of packages, and their replacements.
const replacements = [
  // The HTML renderer uses two functions of `ramda`, and nothing of `dom-serializer`.
  { by: '@native-html', name: 'ramda', file: 'ramda.js' },
  { by: 'domutils', name: 'dom-serializer' },
  // Skips a version check that native builds do as well.
  {
    by: 'react-native-reanimated',
    name: 'react-native-reanimated/scripts/validate-worklets-version',
    file: 'versionsFit.js',
  },
  { by: '@shopify/flash-list', name: './CompatView', file: 'stickyRow.js' },
  { by: 'react-native', name: '../../Animated/Animated', file: 'animated.js', isForPhones: true },
  {
    by: 'react-native',
    name: '../../../src/private/components/scrollview/HScrollViewNativeComponents',
    file: 'sidewaysScroll.js',
    isForPhones: true,
  },
  { by: 'expo-image', name: './web/useSourceSelection', file: 'pictureSource.js', isForBrowsers: true },
  { by: 'react-native-web', name: '../VirtualizedList', file: 'printedList.js', isForBrowsers: true },
];
// Parts of packages that the app never uses in a browser. Each group would add 7 to 14 KB (compressed) to the first
// screens.
const unusedInBrowsers = [
  // The legacy gesture handling, which is off by default.
  'react-native-gesture-handler/lib/module/web_hammer/',
  // Entering and exiting views are animated with `css` instead.
  'react-native-reanimated/lib/module/layoutReanimation/index.js',
  'react-native-reanimated/lib/module/layoutReanimation/web/config.js',
  'react-native-reanimated/lib/module/css/native/index.js',
  // `Animated.FlatList` and `Animated.SectionList`, which would bring the code of all lists.
  'react-native-web/dist/vendor/react-native/Animated/components/AnimatedFlatList.js',
  'react-native-web/dist/vendor/react-native/Animated/components/AnimatedSectionList.js',
  // Computes colours for the navigation's own tab bars, badges, buttons, search bars and transparent headers.
  'node_modules/color/index.js',
];

/** Leaves out or replaces parts of packages. If an upgrade has moved such a part, the build fails and names it. */
function changePackages(config) {
  const appliedReplacements = new Set();
  config.resolver.resolveRequest = (context, name, platform) => {
    const replacement = replacements.find(
      (one) => one.name === name && context.originModulePath.includes(`/node_modules/${one.by}/`),
    );
    if (replacement) {
      appliedReplacements.add(name);
      return replacement.file
        ? { type: 'sourceFile', filePath: path.join(__dirname, replacement.file) }
        : { type: 'empty' };
    }
    const file = context.resolveRequest(context, name, platform);
    const unused = platform === 'web' && unusedInBrowsers.find((part) => file.filePath?.includes(`/${part}`));
    if (!unused) return file;
    appliedReplacements.add(unused);
    return { type: 'empty' };
  };

  const { customSerializer } = config.serializer;
  config.serializer.customSerializer = async (entry, preModules, graph, options) => {
    const bundle = await customSerializer(entry, preModules, graph, options);
    const { dev, platform } = graph.transformOptions;
    // In development, the bundler has only seen the screens that were opened.
    if (dev) return bundle;
    const isForBrowsers = platform === 'web';
    const expectedReplacements = replacements
      .filter((one) => !(isForBrowsers ? one.isForPhones : one.isForBrowsers))
      .map(({ name }) => name);
    const unusedReplacements = [...expectedReplacements, ...(isForBrowsers ? unusedInBrowsers : [])].filter(
      (one) => !appliedReplacements.has(one),
    );
    if (isForBrowsers && bundle.artifacts.some(({ source }) => source.includes('__initData')))
      unusedReplacements.push('animations without their text (babel.config.js)');
    if (unusedReplacements.length)
      throw new Error(
        `Packages have changed, and these changes to them do nothing (docs/decisions/upgrades.md): ${unusedReplacements.join(', ')}`,
      );
    return bundle;
  };
}

module.exports = { changePackages };
