import type { Action, Reducer, Store } from '@reduxjs/toolkit';
import type { TextStore } from '@/platform/storage';

type Fields = Readonly<Record<string, unknown>>;
type Slices = Readonly<Record<string, Fields>>;

const RESTORED = 'persist/REHYDRATE';

/** Lays the saved fields over the ones in memory when they arrive; what was not saved keeps its initial value. */
export const withRestored =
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

/** JSON cannot represent NaN or infinity, and writes null instead: such a field keeps its initial value. */
const withoutNull = (fields: Fields) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== null));

interface PersistenceOptions {
  key: string;
  /** The slices that are saved. */
  whitelist: readonly string[];
  /** What is saved of a slice, and read back; without an entry, all of it. */
  transforms: Readonly<Partial<Record<string, (slice: Fields) => Fields>>>;
  onError: (error: unknown) => void;
  /** In a browser several tabs write to the same place. */
  shared?: {
    slice: string;
    /** Fields that all tabs have in common. They change together. */
    fields: readonly string[];
    /** Who is logged in, if anybody. */
    personIn: (fields: Fields) => string;
    /** Called once another tab has another person; from then on nothing is saved here. */
    onOver: () => void;
  };
  delay?: number;
}

/** Keeps the chosen slices on the device: one JSON object whose members are the JSON texts of the slices. */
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

  /** Goes on with what other tabs have written since this one last read or wrote. */
  async function follow() {
    if (!shared || !restored) return;
    const outer = parse<Record<string, string>>(await storage.getItem(key), onError) ?? {};
    const { slice, fields } = shared;
    const own = pick(slice, (store.getState() as Slices)[slice] ?? {});
    const before = parse<Fields>(texts[slice], onError) ?? {};
    const theirs = parse<Fields>(outer[slice], onError) ?? before;
    for (const name of whitelist) if (outer[name]) texts[name] = outer[name];
    const differ = (one: Fields, other: Fields) =>
      fields.some((field) => JSON.stringify(one[field]) !== JSON.stringify(other[field]));
    const [was, is, next] = [before, own, theirs].map(shared.personIn);
    // Changes in this tab are newer than what the other one saved. But a login or logout there outweighs a renewed token.
    const isNewer = differ(own, before) && (is !== was || next === was);
    if (isNewer || !differ(theirs, before)) return;
    if (next !== is) {
      restored = false;
      shared.onOver();
      // While nobody is logged in, each tab keeps its own tokens: somebody may be about to log in there.
    } else if (next)
      store.dispatch({ type: RESTORED, saved: { [slice]: Object.fromEntries(fields.map((f) => [f, theirs[f]])) } });
  }

  async function write() {
    await follow();
    if (!restored) return;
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
     * Brings the saved state back and saves every change from then on. A slice that cannot be read keeps its initial
     * state. A store that cannot be read at all is not written to either, so that a passing fault costs no login.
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
    /** Takes over what another tab has just written. */
    follow: () => (lastWrite = lastWrite.then(follow).catch(onError)),
    /** Saves pending changes now, because the app may be about to be closed. */
    flush: () => {
      clearTimeout(timer);
      if (restored) save();
      return lastWrite;
    },
  };
}
