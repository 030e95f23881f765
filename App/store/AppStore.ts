import type { Store } from '@reduxjs/toolkit';
import type { RootState } from './reducers';

let store: Store<RootState> | undefined;
const built = () => {
  if (!store) throw new Error('The store is read before it is built');
  return store;
};

/** The store, for code outside components. It imports no slice, so any module can import it without a cycle. */
const AppStore: Pick<Store<RootState>, 'getState' | 'dispatch' | 'subscribe'> = {
  getState: () => built().getState(),
  dispatch: (action) => built().dispatch(action),
  subscribe: (listener) => built().subscribe(listener),
};
export default AppStore;

export const isStoreBuilt = () => store !== undefined;
export const setAppStore = (next: Store<RootState>) => {
  store = next;
};
