type Listener = (...args: unknown[]) => void;

/** Events that can have several listeners. All others keep only the first, until it is removed. */
const allowMultipleList = new Set(['HomePageGoToTop', 'ShopTriedAgain', 'TriedAgain']);
const events = new Map<string, Listener[]>();

/** Events between screens that do not know each other. */
export const EventEmitter = {
  on(event: string, listener: Listener) {
    const listeners = events.get(event) ?? [];
    if (!listeners.length || allowMultipleList.has(event)) events.set(event, [...listeners, listener]);
  },
  off(event: string, listener: Listener) {
    events.set(event, events.get(event)?.filter((one) => one !== listener) ?? []);
  },
  emit(event: string, ...args: unknown[]) {
    events.get(event)?.forEach((listener) => listener(...args));
  },
  hasListener: (event: string) => Boolean(events.get(event)?.length),
};
