/** Holds a value outside of React. Components follow it with `useSyncExternalStore`, so that only they are drawn again. */
export function createLive<Value>(value: Value) {
  const listeners = new Set<() => void>();
  return {
    get: () => value,
    set: (next: Value) => {
      if (Object.is(next, value)) return;
      value = next;
      for (const listener of listeners) listener();
    },
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
export type Live<Value> = ReturnType<typeof createLive<Value>>;
