import { call, put, select } from 'typed-redux-saga';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { alertError } from '@/components/popup/alerts';
import { CmsApi } from '@/services/home/CmsApi';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { parseModules } from '@/utils/home/moduleConfig';
import { analyticsNameOf } from '@/utils/home/tabs';
import { ignoringErrors } from '../base/ignoringErrors';
import CategoryActions from '../category/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import CustomModuleActions from './slice';

type Action<Name extends keyof typeof CustomModuleActions> = ReturnType<(typeof CustomModuleActions)[Name]>;

/** Loads the home page without showing that it is loading. Returns whether that has succeeded. */
export const loadPage = ignoringErrors(function* (configKey: string) {
  const { data } = yield* call(CmsApi.getCustomConfig, configKey);
  // An incomplete answer must not replace the current page.
  if (!Array.isArray(data?.homepage)) return false;
  const tabs = data.homepage.filter((tab) => tab?.configKey === configKey);
  if (tabs.length === 0) return false;
  yield* put(
    CustomModuleActions.setCustomConfig(
      tabs,
      parseModules(data.quickLink?.configJson),
      parseModules(data.promotionButton?.configJson),
      data.quickLinkGroupTypeList ?? [],
    ),
  );
  return true;
});

/** Loads the home page: its tabs with their modules, and the quick links. */
export function* getCustomConfig({ configKey }: Action<'getCustomConfig'>) {
  yield* put(CustomModuleActions.setHomeLoading(true));
  const isLoaded = yield* loadPage(configKey);
  yield* put(CustomModuleActions.setHasHomeFailed(!isLoaded));
  yield* put(CustomModuleActions.setHomeLoading(false));
}

/** Reports the selected tab, and selects the same category in the menu. */
export function* setHomePageNumber({ page, options = {} }: Action<'setHomePageNumber'>) {
  const { customModuleStore, category } = yield* select((root: RootState) => root);
  const tab = customModuleStore.homeConfig[page];
  if (options.name) FAEventLogger.sendHomeTabEventLog(options.name);
  else if (customModuleStore.homeConfig.length > 0) FAEventLogger.sendHomeTabEventLog(tab ? analyticsNameOf(tab) : '');
  if (options.categoryCode && category.categories)
    yield* put(
      CategoryActions.setCategoryPageNumber(
        category.categories.findIndex(({ categoryCode }) => categoryCode === options.categoryCode),
      ),
    );
}

/** If the request fails, the module stays as it is. */
export const getHybrisCmsComponents = ignoringErrors(function* ({
  payload,
  onSuccess,
}: Action<'getHybrisCmsComponents'>) {
  const { component = [] } = yield* call(CmsApi.getHybrisCmsComponents, payload);
  onSuccess?.(component);
});

const bundleRequests = createLatestGuard();

export function* getBundleList({ data, onSuccess }: Action<'getBundleList'>) {
  const isNewest = bundleRequests.start('bundle');
  try {
    const list = yield* call(CmsApi.getBundleList, data, { lang: commerceLanguage(), curr: 'HKD' });
    if (isNewest()) yield* put(CustomModuleActions.setBundleList(list));
    onSuccess?.(list.bundleDatalist);
  } catch (error) {
    if (error instanceof Error) throw error;
    alertError({ content: (error as ApiError).message });
  }
}

export const workers = { getCustomConfig, setHomePageNumber, getHybrisCmsComponents, getBundleList } satisfies Workers<
  typeof CustomModuleActions
>;
