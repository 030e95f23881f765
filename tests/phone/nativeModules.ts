import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const PACKAGES = 'node_modules';
const filesIn = (folder: string, type: RegExp) =>
  existsSync(folder)
    ? readdirSync(folder, { recursive: true, encoding: 'utf8' })
        .filter((file) => type.test(file))
        .map((file) => readFileSync(join(folder, file), 'utf8'))
    : [];
const namesIn = (texts: readonly string[], name: RegExp) =>
  texts.flatMap((text) => [...text.matchAll(name)].map(([, found = '']) => found));

/**
 * The native modules that a phone has for this app: React Native's own, and those in the native code of its packages.
 */
export function findNativeModules(): ReadonlySet<string> {
  const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8')) as { dependencies: object };
  // Expo packages include other Expo packages; the app itself has to depend on all others.
  const linked = new Set([
    ...Object.keys(dependencies).filter((name) => name !== 'react-native'),
    ...readdirSync(PACKAGES).filter((name) => name.startsWith('expo')),
  ]);
  const native = [...linked].flatMap((name) =>
    ['android', 'ios', 'apple', 'cpp'].flatMap((part) =>
      filesIn(join(PACKAGES, name, part), /\.(swift|mm?|h|kt|java|cpp)$/),
    ),
  );
  const own = filesIn(join(PACKAGES, 'react-native/src/private'), /Native\w+\.js$/);
  return new Set([
    ...namesIn(native, /"(\w+)"/g),
    ...namesIn(native, /@implementation (\w+)/g),
    ...namesIn(own, /TurboModuleRegistry\.get(?:Enforcing)?(?:<\w+>)?\(\s*'(\w+)'/g),
  ]);
}
