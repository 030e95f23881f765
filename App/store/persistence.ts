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

const parseJson = <T>(text: string | null | undefined, onError: (error: unknown) => void): T | undefined => {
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

const isDifferent = (one: Fields, other: Fields, field: string) =>
  JSON.stringify(one[field]) !== JSON.stringify(other[field]);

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
    /** Fields that this tab adopts, one by one, when another has changed them. By slice. */
    settings: Readonly<Record<string, readonly string[]>>;
    /** The ID of the logged-in member, or an empty string. */
    memberIdOf: (fields: Fields) => string;
    /** Called once when the member in another tab is a different one. This tab saves nothing from then on. */
    onMemberChange: () => void;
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
  const lastSeenSlices: Record<string, unknown> = {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  let lastWrite = Promise.resolve();
  let isRestored = false;

  /** Without this, the next save of this tab would undo what the shopper has set or deleted in another one. */
  function adoptSettings(settings: Readonly<Record<string, readonly string[]>>, savedSlices: Record<string, string>) {
    for (const [name, fields] of Object.entries(settings)) {
      if (savedSlices[name] === texts[name]) continue;
      const before = parseJson<Fields>(texts[name], onError) ?? {};
      const next = withoutNull(parseJson<Fields>(savedSlices[name], onError) ?? {});
      const current = (store.getState() as Slices)[name] ?? {};
      const changed = fields.filter(
        (field) => field in next && isDifferent(next, before, field) && !isDifferent(current, before, field),
      );
      if (changed.length)
        store.dispatch({ type: RESTORED, saved: { [name]: Object.fromEntries(changed.map((f) => [f, next[f]])) } });
    }
  }

  /** Adopts what other tabs have saved since this one last read or wrote. */
  async function adoptOtherTabs() {
    if (!shared || !isRestored) return;
    const savedSlices = parseJson<Record<string, string>>(await storage.getItem(key), onError) ?? {};
    const { slice, fields } = shared;
    const currentSlice = pick(slice, (store.getState() as Slices)[slice] ?? {});
    // Another tab may run older code, which saves fields in their old shape.
    const read = (text?: string) => {
      const saved = parseJson<Fields>(text, onError);
      return saved && pick(slice, saved);
    };
    const before = read(texts[slice]) ?? {};
    const savedSlice = read(savedSlices[slice]) ?? before;
    adoptSettings(shared.settings, savedSlices);
    for (const name of whitelist) if (savedSlices[name]) texts[name] = savedSlices[name];
    const hasDifferentFields = (one: Fields, other: Fields) => fields.some((field) => isDifferent(one, other, field));
    const [was, is, next] = [before, currentSlice, savedSlice].map(shared.memberIdOf);
    // This tab's changes are newer than what the other one saved. But a login or logout there outweighs a renewed token
    // here.
    const isNewer = hasDifferentFields(currentSlice, before) && (is !== was || next === was);
    if (isNewer || !hasDifferentFields(savedSlice, before)) return;
    if (next !== is) {
      isRestored = false;
      shared.onMemberChange();
      // While logged out, each tab keeps its own tokens, because a login may be in progress in it.
    } else if (next)
      store.dispatch({ type: RESTORED, saved: { [slice]: Object.fromEntries(fields.map((f) => [f, savedSlice[f]])) } });
  }

  async function write() {
    await adoptOtherTabs();
    if (!isRestored || (await shared?.isOutdated())) return;
    const state = store.getState() as Slices;
    let hasChanged = false;
    for (const name of whitelist) {
      const slice = state[name];
      if (!slice || slice === lastSeenSlices[name]) continue;
      lastSeenSlices[name] = slice;
      const text = JSON.stringify(pick(name, slice));
      hasChanged ||= text !== texts[name];
      texts[name] = text;
    }
    if (hasChanged) await storage.setItem(key, JSON.stringify(texts));
  }

  function save() {
    timer = undefined;
    lastWrite = lastWrite.then(write).catch(onError);
  }

  store.subscribe(() => {
    if (isRestored) timer ??= setTimeout(save, delay);
  });

  return {
    /**
     * Restores the saved state and saves every change from then on. A slice that cannot be parsed keeps its initial
     * state. If the storage cannot be read at all, it is not written to either, so that a temporary fault doesn't log
     * the member out.
     */
    restore: async () => {
      const savedSlices = parseJson<Record<string, string>>(await storage.getItem(key), onError) ?? {};
      const restoredSlices: Record<string, Fields> = {};
      for (const name of whitelist) {
        const fields = parseJson<Fields>(savedSlices[name], onError);
        if (!fields) continue;
        restoredSlices[name] = pick(name, withoutNull(fields));
        texts[name] = JSON.stringify(restoredSlices[name]);
      }
      store.dispatch({ type: RESTORED, saved: restoredSlices });
      isRestored = true;
      save();
    },
    /** Adopts what another tab has just saved. */
    adoptOtherTabs: () => (lastWrite = lastWrite.then(adoptOtherTabs).catch(onError)),
    /** Saves pending changes now, because the app may be about to be closed. */
    flush: () => {
      clearTimeout(timer);
      if (isRestored) save();
      return lastWrite;
    },
  };
}
