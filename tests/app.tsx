import type { PropsWithChildren } from 'react';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { cacheMiddleware } from '@/store/lazyCaches';
import { reducers } from '@/store/reducers';
import { TestProviders } from './TestProviders';

const { store } = createAppStore(reducers, function* () {}, [cacheMiddleware]);
setAppStore(store);

/** Unlike the app's own store, this one neither saves its state nor restores what another test has saved. */
export { store };

/** The providers around every page. */
export const App = ({ children }: PropsWithChildren) => <TestProviders store={store}>{children}</TestProviders>;
