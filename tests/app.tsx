import type { PropsWithChildren } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { setAppStore } from '@/store/AppStore';
import { cacheMiddleware } from '@/store/cachePlaces';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';

const { store } = createAppStore(reducers, function* () {}, [cacheMiddleware]);
setAppStore(store);

/** Unlike the app's own, it neither saves anything nor finds what another test has saved. */
export { store };

/** What every page stands in. */
export const App = ({ children }: PropsWithChildren) => (
  <Provider store={store}>
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>{children}</SafeAreaInsetsContext>
  </Provider>
);
