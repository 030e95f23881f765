import type { Store } from '@reduxjs/toolkit';
import { reportError } from '@/platform/errors';
import { otherTabs } from '@/platform/otherTabs';
import { restartApp } from '@/platform/restart';
import { DeviceStore, type TextStore } from '@/platform/storage';
import type { BaseState } from './base/slice';
import { persistence } from './persistence';
import type { SearchState } from './search/slice';
import StartupActions from './start-up/slice';

type Fields = Readonly<Record<string, unknown>>;
const filterFields = (keep: (name: string) => boolean) => (slice: Fields) =>
  Object.fromEntries(Object.entries(slice).filter(([name]) => keep(name)));
const pickFields = (...names: string[]) => filterFields((name) => names.includes(name));
const omitFields = (...names: string[]) => filterFields((name) => !names.includes(name));

export const PersistConfig = {
  /** If false, nothing is saved or restored, so each start is like the first. */
  active: true,
  /**
   * Raising it deletes the saved state on every device: a last resort when saved fields change
   * (`docs/decisions/saved-state.md`).
   */
  reducerVersion: '1.0',
  storeConfig: {
    key: 'primary',
    whitelist: ['base', 'biometrics', 'search', 'customModuleStore'],
    /** The fields to save of each slice. Slices without an entry are saved whole. */
    transforms: {
      base: omitFields(
        // Credentials, fetched again at each start.
        'deviceToken',
        'materialToken',
        // Valid only until the app closes.
        'isMaintenance',
        'isFetchingAppResumeFromBackground',
        'latitudeAndLongitudeLoading',
        'isQrCode',
        'queueItToken',
        // Set before the previous run's state is restored, which would overwrite it.
        'appOpenFromPush',
      ),
      search: pickFields('searchHistory', 'expressSearchHistory', 'viewedProductsCode'),
      customModuleStore: pickFields('quickLinkConfig', 'appTranslation'),
    },
  },
};

const VERSION_KEY = 'reducerVersion';
const STATE_KEY = `persist:${PersistConfig.storeConfig.key}`;

/** Browser tabs share one login. Each tab adopts newer tokens, and restarts after a login or logout in another tab. */
const LOGIN = {
  slice: 'base',
  fields: ['isLogin', 'profileInfo', 'tokens', 'veltraToken'] satisfies (keyof BaseState)[],
  settings: {
    base: ['cmsNotificationEnable', 'hasOptedOut'] satisfies (keyof BaseState)[],
    search: ['searchHistory', 'expressSearchHistory'] satisfies (keyof SearchState)[],
  },
  // A tab that still had the previous login's "Keep me logged in" would save it for this one.
  memberIdOf: ({ isLogin, profileInfo, session }: Pick<BaseState, 'isLogin' | 'profileInfo' | 'session'>) =>
    isLogin && profileInfo?.uid ? `${profileInfo.uid} ${session?.isSave === true}` : '',
  onMemberChange: () => void restartApp(),
};

async function dropOutdated(storage: TextStore) {
  const unreadable = Symbol('unreadable');
  const version = await storage.getItem(VERSION_KEY).catch(() => unreadable);
  if (version === PersistConfig.reducerVersion) return;
  // An unreadable version doesn't mean that the state is outdated.
  if (version !== unreadable) await storage.removeItem(STATE_KEY);
  await storage.setItem(VERSION_KEY, PersistConfig.reducerVersion);
}

/**
 * Restores the state of the last run, unless it was saved under another `reducerVersion`, and saves every change from
 * then on. Dispatches "START_UP" when it has finished, even if it failed; the state must not be relied on before.
 */
export function updateReducers(store: Store, storage: TextStore = DeviceStore) {
  const onError = (error: unknown) => reportError(error, 'saved state');
  const isOutdated = async () => (await storage.getItem(VERSION_KEY)) !== PersistConfig.reducerVersion;
  const statePersistence = persistence(store, storage, {
    ...PersistConfig.storeConfig,
    key: STATE_KEY,
    onError,
    shared: otherTabs.exist ? { ...LOGIN, isOutdated } : undefined,
  });
  otherTabs.agree = statePersistence.flush;
  otherTabs.onChange(STATE_KEY, () => void statePersistence.adoptOtherTabs());
  const restore = async () => {
    await dropOutdated(storage);
    await statePersistence.restore();
  };
  const startApp = () => void store.dispatch(StartupActions.startUp());
  if (PersistConfig.active) void restore().catch(onError).then(startApp);
  else setTimeout(startApp);
  return statePersistence;
}
