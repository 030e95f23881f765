import { readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';
import project from './package.json' with { type: 'json' };
import { prepare } from './scripts/prepare.mjs';

// So that tests also run in a fresh clone.
prepare();

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const extensions = ['.web.tsx', '.web.ts', '.tsx', '.ts', '.web.mjs', '.web.js', '.mjs', '.js', '.json'];
const define = { __DEV__: 'true', 'process.env.EXPO_OS': '"web"', 'process.env.NODE_ENV': '"test"' };

// Packages that import react-native are bundled once for the tests, with react-native-web in its place.
const notBundled = [
  'react-native',
  'react-native-nitro-modules',
  // Only phones have these.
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

/**
 * Inlines images and texts into the modules that import them. Each test file would otherwise load hundreds of modules
 * one by one.
 */
const inline: Plugin = {
  name: 'inline',
  enforce: 'pre',
  transform(code, id) {
    if (!id.startsWith(here('./App/'))) return undefined;
    return code.replaceAll(
      /^import (\w+) from '(\.\/[^']+\.(?:json|png|svg|webp))';$/gm,
      (_, name: string, path: string) => {
        const file = join(dirname(id), path);
        this.addWatchFile(file);
        const value = path.endsWith('.json')
          ? readFileSync(file, 'utf8')
          : JSON.stringify(`/${relative(here('.'), file)}`);
        return `const ${name} = ${value.replaceAll(/\n\s*/g, ' ')};`;
      },
    );
  },
};

// Test files share workers, for speed; `tests/fresh.ts` still gives each its own modules and window.
const common = { testTimeout: 60_000, hookTimeout: 60_000, isolate: false };

export default defineConfig({
  // Working copies may share `node_modules`; each keeps its own pre-bundled packages.
  cacheDir: '.vite',
  plugins: [inline],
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
    // Tests that fake a navigator print this again and again, which hides the messages that matter.
    onConsoleLog: (log) => !/^(The 'navigation' object hasn't been initialized yet.*\s*)+$/.test(log),
    projects: [
      {
        extends: true,
        test: {
          ...common,
          name: 'logic',
          include: ['{App,native,sandbox,scripts}/**/*.test.ts'],
          environment: 'node',
          setupFiles: ['./tests/offline.ts', './tests/fresh.ts', './tests/waitTimeout.ts', './tests/node.ts'],
        },
      },
      {
        extends: true,
        test: {
          ...common,
          name: 'screens',
          include: ['App/**/*.test.tsx'],
          environment: './tests/page.ts',
          setupFiles: ['./tests/offline.ts', './tests/fresh.ts', './tests/dom.ts'],
          // These packages keep a reference to the window, so they are loaded again with each new one.
          server: { deps: { inline: [/\.vite/, /@testing-library/] } },
          deps: { optimizer: { client: { enabled: true, include: bundled, extensions: ['.png'], rolldownOptions } } },
        },
      },
    ],
  },
});
