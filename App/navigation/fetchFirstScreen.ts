import { findFocusedRoute } from '@react-navigation/core';
import { Platform } from 'react-native';
import { linking } from './linking';
import { screens } from './screens';
import { tabScreens, type TabScreen } from './tabs/tabScreens';

const all: Readonly<Record<string, TabScreen | undefined>> = { ...screens, ...tabScreens };

/** Fetches the code of the screen that the browser's address names, while the shop is still asked whether it is open. */
export async function fetchFirstScreen() {
  if (Platform.OS !== 'web') return;
  const state = linking.getStateFromPath?.(location.pathname, linking.config);
  const page = state?.routes.at(-1);
  const route = page?.name === 'Tab' && state ? findFocusedRoute(state) : page;
  await all[route?.name ?? '']?.component.load?.();
}
