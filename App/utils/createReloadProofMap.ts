import { reloadProofStorage } from '@/platform/reload';

/** Damaged data, or that of another version, counts as none, because the app could not open otherwise. */
function recallMap<Value>(name: string) {
  try {
    return new Map(JSON.parse(reloadProofStorage.recall(name) ?? '[]') as [key: string, value: Value][]);
  } catch {
    return new Map<string, Value>();
  }
}

/** A map that survives a reload of the page: phones discard browser tabs in the background, and load them again. */
export function createReloadProofMap<Value>(name: string) {
  const map = recallMap<Value>(name);
  const save = () => reloadProofStorage.keep(name, JSON.stringify([...map]));
  return {
    has: (key: string) => map.has(key),
    get: (key: string) => map.get(key),
    set(key: string, value: Value) {
      map.set(key, value);
      save();
    },
    delete(key: string) {
      map.delete(key);
      save();
    },
  };
}
