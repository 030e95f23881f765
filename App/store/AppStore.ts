import type { Store } from '@reduxjs/toolkit';
import type { RootState } from './reducers';

let store: Store<RootState> | undefined;
const requireStore = () => {
  if (!store) throw new Error('The store is read before it is built');
  return store;
};

/** The store, for code outside components. It imports no slice, so any module can import it without a cycle. */
const AppStore: Pick<Store<RootState>, 'getState' | 'dispatch' | 'subscribe'> = {
  getState: () => requireStore().getState(),
  dispatch: (action) => requireStore().dispatch(action),
  subscribe: (listener) => requireStore().subscribe(listener),
};
export default AppStore;

export const isStoreBuilt = () => store !== undefined;
export const setAppStore = (next: Store<RootState>) => {
  store = next;
};
