import type { Middleware } from '@reduxjs/toolkit';
import { Linking } from 'react-native';
import { beforeEach, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import '@/navigation/links/router';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';

export const HOME = ['Tab', { screen: 'Explore' }];

/** Handlers by action type, in place of the workers: no server is asked here. */
export const actionHandlers: Record<string, (action: never) => void> = {};
const recordAnswers: Middleware = () => (next) => (action) => {
  const result = next(action);
  actionHandlers[(action as { type: string }).type]?.(action as never);
  return result;
};

export let store: ReturnType<typeof createAppStore>['store'];
export const configure = (buConfig: Parameters<typeof BaseActions.getBuConfigFromCmsSuccess>[0]) =>
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess(buConfig));

beforeEach(() => {
  for (const type of Object.keys(actionHandlers)) delete actionHandlers[type];
  ({ store } = createAppStore(reducers, function* () {}, [recordAnswers]));
  setAppStore(store);
  configure({});
  store.dispatch(BaseActions.changeLanguageSuccess({ lang: 'EN' }));
});

let navigated: unknown[] = [];
const go = (...[name, params]: readonly unknown[]) => void navigated.push(params === undefined ? name : [name, params]);
for (const way of ['navigate', 'push', 'popTo'] as const) vi.spyOn(NavigationService, way).mockImplementation(go);
vi.spyOn(NavigationService, 'popToHomeTab').mockImplementation(() => go(...HOME));
// Android does not reveal most apps, not even those that open web pages.
vi.spyOn(Linking, 'canOpenURL').mockResolvedValue(false);
vi.spyOn(Linking, 'openURL').mockImplementation(async (url) => void navigated.push(url));

/**
 * Where a link leads, in order, once everything that it triggers has settled: screens with their parameters, and URLs
 * that open outside the app.
 */
export async function navigationAfter(follow: () => unknown) {
  navigated = [];
  follow();
  await new Promise((resolve) => setTimeout(resolve));
  return navigated;
}
