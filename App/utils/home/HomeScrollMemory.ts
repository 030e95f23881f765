/** How long (ms) a saved scroll position can be restored after `armHomeScrollRestore`. */
export const HOME_RESTORE_WINDOW_MS = 10_000;

/** The scroll position of a page in the home tab, and the row that was under the header. */
export interface HomeScrollSnapshot {
  offset: number;
  maxOffset: number;
  anchor: { index: number; fraction: number } | null;
}

const atStart = () => ({
  armedAt: 0,
  lastTab: null as number | null,
  pendingTab: null as number | null,
  saved: new Map<string, HomeScrollSnapshot>(),
  pending: new Map<string, HomeScrollSnapshot>(),
});
let memory = atStart();
const isInTime = () => Date.now() - memory.armedAt <= HOME_RESTORE_WINDOW_MS;

export const saveHomeScroll = (page: string, snapshot: HomeScrollSnapshot) => void memory.saved.set(page, snapshot);
export const forgetHomeScroll = (page: string) => void memory.saved.delete(page);
export const saveHomeTabIndex = (index: number) => {
  memory.lastTab = index;
};

/** Must be called before the home tab is remounted, so that it restores its scroll position. */
export function armHomeScrollRestore() {
  memory.armedAt = Date.now();
  memory.pendingTab = memory.lastTab;
  memory.pending = new Map([...memory.saved].filter(([, { offset }]) => offset > 0));
}

export const peekPendingHomeScroll = (page: string) => (isInTime() && memory.pending.get(page)) || null;
export const clearPendingHomeScroll = (page: string) => void memory.pending.delete(page);
export function takePendingHomeTabIndex() {
  const index = isInTime() ? memory.pendingTab : null;
  memory.pendingTab = null;
  return index;
}
export const resetHomeScrollMemory = () => {
  memory = atStart();
};
