import { builtinEnvironments, type Environment } from 'vitest/runtime';

declare global {
  /** Replaces the window, and removes the globals that the last test file has left. */
  var turnPage: (() => Promise<void>) | undefined;
}

// Newer versions of Node have storage of their own, which would hide the window's.
for (const name of ['localStorage', 'sessionStorage']) Reflect.deleteProperty(globalThis, name);

const open = () => builtinEnvironments['happy-dom'].setup(globalThis, {});

/** One browser environment for many test files, one after the other. */
const browser: Environment = {
  name: 'browser',
  viteEnvironment: 'client',
  async setup() {
    let page = await open();
    let own: Set<string> | undefined;
    globalThis.turnPage = async () => {
      await page.teardown(globalThis);
      own ??= new Set(Object.keys(globalThis));
      for (const key of Object.keys(globalThis)) if (!own.has(key)) Reflect.deleteProperty(globalThis, key);
      page = await open();
    };
    return { teardown: () => page.teardown(globalThis) };
  },
};
export default browser;
