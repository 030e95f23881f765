import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import project from './package.json' with { type: 'json' };

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const extensions = ['.web.tsx', '.web.ts', '.tsx', '.ts', '.web.mjs', '.web.js', '.mjs', '.js', '.json'];
const define = { __DEV__: 'true', 'process.env.EXPO_OS': '"web"', 'process.env.NODE_ENV': '"test"' };

// Packages that import react-native are bundled once for the tests, with react-native-web in its place.
const notBundled = [
  'react-native',
  'react-native-nitro-modules',
  'expo',
  '@expo/metro-runtime',
  // Phones alone have these.
  'react-native-pdf',
  'react-native-blob-util',
  'react-native-maps',
  'expo-tracking-transparency',
];
const bundled = Object.keys(project.dependencies).filter(
  (name) => /react-|expo-|@gorhom|@native-html|@shopify/.test(name) && !notBundled.includes(name),
);
const rolldownOptions = {
  shimMissingExports: true,
  resolve: { extensions },
  moduleTypes: { '.js': 'jsx', '.ttf': 'dataurl', '.png': 'dataurl' } as const,
  transform: { define: { ...define, __DEV__: 'false' } },
  output: { intro: "import {createRequire} from 'node:module'; const require = createRequire(import.meta.url);" },
};

const common = { testTimeout: 20_000 };

export default defineConfig({
  // Working copies may share node_modules; each keeps its own prepared packages.
  cacheDir: '.vite',
  define,
  assetsInclude: ['**/*.ttf'],
  resolve: {
    extensions,
    mainFields: ['module', 'main'],
    alias: [
      { find: /^@\//, replacement: here('./App/') },
      { find: /^react-native$/, replacement: 'react-native-web' },
    ],
  },
  test: {
    projects: [
      {
        extends: true,
        test: {
          ...common,
          // Files share their workers, for speed; tests/fresh.ts gives each its own modules all the same.
          isolate: false,
          name: 'logic',
          include: ['{App,native,sandbox,scripts}/**/*.test.ts'],
          environment: 'node',
          setupFiles: ['./tests/fresh.ts', './tests/node.ts'],
        },
      },
      {
        extends: true,
        test: {
          ...common,
          name: 'screens',
          include: ['App/**/*.test.tsx'],
          environment: 'happy-dom',
          setupFiles: ['./tests/texts.ts', './tests/dom.ts'],
          deps: { optimizer: { client: { enabled: true, include: bundled, extensions: ['.png'], rolldownOptions } } },
        },
      },
    ],
  },
});
