import { cleanup, configure, getConfig } from '@testing-library/react';
import '@testing-library/jest-dom/vitest';
import { afterEach } from 'vitest';
import { WAIT_TIMEOUT } from './waitTimeout';

/** Texts, labels and field values, in the order in which they are on the screen. */
function textsIn(screen: Element) {
  const texts = [...screen.querySelectorAll(':not(style)')].flatMap((element) => [
    element.getAttribute('aria-label'),
    element instanceof HTMLInputElement ? element.value : undefined,
    ...[...element.childNodes].map((node) => (node.nodeType === Node.TEXT_NODE ? node.textContent : undefined)),
  ]);
  return texts.map((text) => text?.trim()).filter(Boolean);
}

afterEach(cleanup);
const defaults = getConfig();
configure({
  asyncUtilTimeout: WAIT_TIMEOUT,
  // React runs effects a moment after it has rendered. Until then, a press would call the button's previous `onPress`.
  asyncWrapper: (wait) =>
    defaults.asyncWrapper(async () => {
      const found = await wait();
      await new Promise(setImmediate);
      return found;
    }),
  getElementError(message, screen) {
    // The default message prints the DOM: hundreds of lines before the first text.
    const [what] = (message ?? '').split(/\n+(?=Here are the|On the screen)/);
    const error = new Error(`${what}\nOn the screen: ${textsIn(screen).join(' | ')}`);
    error.name = 'TestingLibraryElementError';
    return error;
  },
});

// There is no layout here: every element gets a phone's width and a card's height, so that long lists render their
// first rows.
const box = { x: 0, y: 0, top: 0, left: 0, width: 390, height: 300, right: 390, bottom: 300, toJSON: () => ({}) };
Element.prototype.getBoundingClientRect = () => box;
for (const [name, value] of Object.entries({
  offsetWidth: 390,
  clientWidth: 390,
  offsetHeight: 300,
  clientHeight: 300,
}))
  Object.defineProperty(HTMLElement.prototype, name, { configurable: true, get: () => value });

// happy-dom claims to support everything, even what only iPhones do.
globalThis.CSS = Object.assign(CSS, { supports: () => false });

// `ResizeObserver` reports the same size. react-native-web keeps the first observer that it creates, so all tests need
// the same.
globalThis.ResizeObserver = class {
  constructor(private readonly tell: ResizeObserverCallback) {}
  observe(target: Element) {
    queueMicrotask(() => this.tell([{ target, contentRect: box } as unknown as ResizeObserverEntry], this));
  }
  unobserve() {}
  disconnect() {}
};
