import { cleanup, configure } from '@testing-library/react';
import '@testing-library/jest-dom/vitest';
import { afterEach } from 'vitest';
import { PATIENCE } from './patience';

afterEach(cleanup);
configure({ asyncUtilTimeout: PATIENCE });

// Nothing is laid out here: every element is a phone wide and a card high, so that long lists draw their first rows.
const box = { x: 0, y: 0, top: 0, left: 0, width: 390, height: 300, right: 390, bottom: 300, toJSON: () => ({}) };
Element.prototype.getBoundingClientRect = () => box;
for (const [name, value] of Object.entries({
  offsetWidth: 390,
  clientWidth: 390,
  offsetHeight: 300,
  clientHeight: 300,
}))
  Object.defineProperty(HTMLElement.prototype, name, { configurable: true, get: () => value });

// They hear so, too. react-native-web keeps the first observer that it makes, so all tests need the same.
globalThis.ResizeObserver = class {
  constructor(private readonly tell: ResizeObserverCallback) {}
  observe(target: Element) {
    queueMicrotask(() => this.tell([{ target, contentRect: box } as unknown as ResizeObserverEntry], this));
  }
  unobserve() {}
  disconnect() {}
};
