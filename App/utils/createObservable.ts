/** Holds a value outside React. Components subscribe with `useSyncExternalStore`, so that only they re-render. */
export function createObservable<Value>(value: Value) {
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
export type ObservableValue<Value> = ReturnType<typeof createObservable<Value>>;
