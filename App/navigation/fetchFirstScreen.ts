import { findFocusedRoute } from '@react-navigation/core';
import { Platform } from 'react-native';
import { expressTabs } from './express/expressTabScreens';
import { linking } from './linking';
import { screens } from './screens';
import { tabScreens, type TabScreen } from './tabs/tabScreens';

type Parts = Readonly<Record<string, Pick<TabScreen, 'component'> | undefined>>;
const all: Parts = { ...screens, ...tabScreens };
const inExpress: Parts = expressTabs;

/**
 * Fetches the code of the screen that the browser's address names, while the app still checks whether the shop is open. It
 * runs when the screen is drawn: before that it would keep the tabs waiting.
 */
export function fetchFirstScreen() {
  if (Platform.OS !== 'web') return;
  const state = linking.getStateFromPath?.(location.pathname, linking.config);
  const page = state?.routes.at(-1)?.name ?? '';
  const tab = (state && findFocusedRoute(state)?.name) ?? '';
  const parts = page === 'ExpressTabs' ? [screens[page], inExpress[tab]] : [all[page === 'Tab' ? tab : page]];
  // `import()` looks at this (scripts/bundle/load.js).
  Object.assign(globalThis, { isFetchingOnly: true });
  // If this fails, it is tried again when the screen is drawn.
  for (const part of parts) part?.component.load?.().catch(() => undefined);
  Object.assign(globalThis, { isFetchingOnly: false });
}
