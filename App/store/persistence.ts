import type { Action, Reducer, Store } from '@reduxjs/toolkit';
import type { TextStore } from '@/platform/storage';

type Fields = Readonly<Record<string, unknown>>;
type Slices = Readonly<Record<string, Fields>>;

const RESTORED = 'persist/REHYDRATE';

/**
 * Merges the saved fields into the state when they have been read. Fields that were not saved keep their initial
 * values.
 */
export const withRestoredState =
  <S, A extends Action>(reducer: Reducer<S, A>): Reducer<S, A> =>
  (state, action) => {
    if (action.type !== RESTORED || !state) return reducer(state, action);
    const { saved } = action as A & { saved: Slices };
    const slices = state as Slices;
    const restored = Object.keys(saved).map((name) => [name, { ...slices[name], ...saved[name] }]);
    return { ...state, ...Object.fromEntries(restored) };
  };

const parse = <T>(text: string | null | undefined, onError: (error: unknown) => void): T | undefined => {
  try {
    return text ? (JSON.parse(text) as T) : undefined;
  } catch (error) {
    onError(error);
    return undefined;
  }
};

/** JSON writes NaN and infinity as null, so a null field gets its initial value. */
const withoutNull = (fields: Fields) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== null));

interface PersistenceOptions {
  key: string;
  /** The slices to save. */
  whitelist: readonly string[];
  /** Selects the fields of a slice to save and restore. Slices without an entry are saved whole. */
  transforms: Readonly<Partial<Record<string, (slice: Fields) => Fields>>>;
  onError: (error: unknown) => void;
  /** Set in a browser, where several tabs write to the same storage. */
  shared?: {
    slice: string;
    /** Fields that all tabs share, and that change together. */
    fields: readonly string[];
    /** The ID of the logged-in member, or an empty string. */
    personIn: (fields: Fields) => string;
    /** Called once when the member in another tab is a different one. This tab saves nothing from then on. */
    onOver: () => void;
    /** Whether newer code in another tab has deleted the saved state, which this tab must not bring back. */
    isOutdated: () => Promise<boolean>;
  };
  delay?: number;
}

/** Saves the chosen slices on the device, as one JSON object whose values are JSON strings. */
export function persistence(
  store: Pick<Store, 'getState' | 'dispatch' | 'subscribe'>,
  storage: TextStore,
  { key, whitelist, transforms, onError, shared, delay = 100 }: PersistenceOptions,
) {
  const pick = (name: string, slice: Fields) => transforms[name]?.(slice) ?? slice;
  const texts: Record<string, string> = {};
  const seen: Record<string, unknown> = {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  let lastWrite = Promise.resolve();
  let restored = false;

  /** Adopts what other tabs have saved since this one last read or wrote. */
  async function follow() {
    if (!shared || !restored) return;
    const outer = parse<Record<string, string>>(await storage.getItem(key), onError) ?? {};
    const { slice, fields } = shared;
    const own = pick(slice, (store.getState() as Slices)[slice] ?? {});
    // Another tab may run older code, which saves fields in their old shape.
    const read = (text?: string) => {
      const saved = parse<Fields>(text, onError);
      return saved && pick(slice, saved);
    };
    const before = read(texts[slice]) ?? {};
    const theirs = read(outer[slice]) ?? before;
    for (const name of whitelist) if (outer[name]) texts[name] = outer[name];
    const differ = (one: Fields, other: Fields) =>
      fields.some((field) => JSON.stringify(one[field]) !== JSON.stringify(other[field]));
    const [was, is, next] = [before, own, theirs].map(shared.personIn);
    // This tab's changes are newer than what the other one saved. But a login or logout there outweighs a renewed token
    // here.
    const isNewer = differ(own, before) && (is !== was || next === was);
    if (isNewer || !differ(theirs, before)) return;
    if (next !== is) {
      restored = false;
      shared.onOver();
      // While logged out, each tab keeps its own tokens, because a login may be in progress in it.
    } else if (next)
      store.dispatch({ type: RESTORED, saved: { [slice]: Object.fromEntries(fields.map((f) => [f, theirs[f]])) } });
  }

  async function write() {
    await follow();
    if (!restored || (await shared?.isOutdated())) return;
    const state = store.getState() as Slices;
    let changed = false;
    for (const name of whitelist) {
      const slice = state[name];
      if (!slice || slice === seen[name]) continue;
      seen[name] = slice;
      const text = JSON.stringify(pick(name, slice));
      changed ||= text !== texts[name];
      texts[name] = text;
    }
    if (changed) await storage.setItem(key, JSON.stringify(texts));
  }

  function save() {
    timer = undefined;
    lastWrite = lastWrite.then(write).catch(onError);
  }

  store.subscribe(() => {
    if (restored) timer ??= setTimeout(save, delay);
  });

  return {
    /**
     * Restores the saved state and saves every change from then on. A slice that cannot be parsed keeps its initial
     * state. If the storage cannot be read at all, it is not written to either, so that a temporary fault doesn't log
     * the member out.
     */
    restore: async () => {
      const outer = parse<Record<string, string>>(await storage.getItem(key), onError) ?? {};
      const saved: Record<string, Fields> = {};
      for (const name of whitelist) {
        const fields = parse<Fields>(outer[name], onError);
        if (!fields) continue;
        saved[name] = pick(name, withoutNull(fields));
        texts[name] = JSON.stringify(saved[name]);
      }
      store.dispatch({ type: RESTORED, saved });
      restored = true;
      save();
    },
    /** Adopts what another tab has just saved. */
    follow: () => (lastWrite = lastWrite.then(follow).catch(onError)),
    /** Saves pending changes now, because the app may be about to be closed. */
    flush: () => {
      clearTimeout(timer);
      if (restored) save();
      return lastWrite;
    },
  };
}
