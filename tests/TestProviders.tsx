import type { PropsWithChildren } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider, type ProviderProps } from 'react-redux';

const NO_RIM = { top: 0, right: 0, bottom: 0, left: 0 };

/** The providers around every page, with the test's store. */
export const TestProviders = ({ store, children }: PropsWithChildren<Pick<ProviderProps, 'store'>>) => (
  <Provider store={store}>
    <SafeAreaInsetsContext value={NO_RIM}>{children}</SafeAreaInsetsContext>
  </Provider>
);
