import { AppState } from 'react-native';
import { flushPendingTaps } from '@/utils/lastTaps';
import { setAppStore } from './AppStore';
import { sendAdds } from './cart/adding/addQueue';
import { createAppStore } from './createAppStore';
import { cacheMiddleware } from './lazyCaches';
import { syncCartWithOtherTabs } from './otherTabs';
import { updateReducers } from './PersistBootstrap';
import { withRestoredState } from './persistence';
import { reducers } from './reducers';
import { rootWorker } from './rootWorker';

export const { store } = createAppStore(withRestoredState(reducers), rootWorker, [cacheMiddleware]);
setAppStore(store);

const statePersistence = updateReducers(store);
syncCartWithOtherTabs();
// The system may kill an app in the background at any moment.
AppState.addEventListener('change', (state) => {
  if (state === 'active') return;
  flushPendingTaps();
  void statePersistence.flush();
  sendAdds();
});
