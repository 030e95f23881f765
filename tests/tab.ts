import { vi } from 'vitest';
import type { PopupOptions } from '@/components/popup/Popup';
import type { RouteName, RouteParams } from '@/navigation/params';

export interface Screen {
  key: string;
  name: RouteName;
  params?: RouteParams[RouteName];
}
type Fetch = (request: Request) => Promise<Response>;

/**
 * Loads the app once more, like another browser tab: the tabs share only the device's storage. Nothing is rendered; the
 * fake navigation only tracks which screens would be open.
 */
export async function loadTab() {
  vi.resetModules();
  // Workers that are loaded on demand would belong to the tab that was loaded last.
  vi.doMock('@/store/watch', async (original) => {
    const watching = await original<typeof import('@/store/watch')>();
    const watchLazily: typeof watching.watchLazily = (load, how) => {
      const workers = load();
      return watching.watchLazily(() => workers, how);
    };
    return { ...watching, watchLazily };
  });
  vi.doMock('@/platform/backKey', async (original) => ({
    ...(await original<typeof import('@/platform/backKey')>()),
    beforeFrame: () => () => undefined,
  }));
  const load = async () => ({
    ...(await import('@/analytics/click-stream/analyticsHttp')),
    ...(await import('@/components/loading/Loading')),
    ...(await import('@/components/popup/Popup')),
    ...(await import('@/i18n')),
    ...(await import('@/navigation/NavigationService')),
    ...(await import('@/pages/checkout/placing/order')),
    ...(await import('@/pages/checkout/placing/placeOrder')),
    ...(await import('@/services/authorization/AuthorizationServerApi')),
    ...(await import('@/services/http/ApiClient')),
    ...(await import('@/services/http/errorMessages')),
    ...(await import('@/services/payment/CheckoutPaymentApi')),
    ...(await import('@/store/answers')),
    ...(await import('@/store/AppStore')),
    AppStore: (await import('@/store/AppStore')).default,
    ...(await import('@/store/createAppStore')),
    ...(await import('@/store/payment/choosing/choosePayment')),
    ...(await import('@/store/payment/leavePayment')),
    ...(await import('@/store/payment/paymentResult')),
    ...(await import('@/store/payment/paymentReturn')),
    ...(await import('@/store/reducers')),
    ...(await import('@/store/rootWorker')),
    ...(await import('@/utils/MemberStore')),
    AccountActions: (await import('@/store/account/slice')).default,
    BaseActions: (await import('@/store/base/slice')).default,
    CartActions: (await import('@/store/cart/slice')).default,
  });
  const app = await load();
  await vi.dynamicImportSettled();
  app.connectResponseHandlers();

  const tab = {
    app,
    isOpen: false,
    screens: [] as Screen[],
    isCovered: false,
    fetch: undefined as Fetch | undefined,
    say: undefined as ((options: PopupOptions) => void) | undefined,
    onScreen: undefined as ((screen: Screen) => void) | undefined,
    /** Receives the URL when another app is opened. */
    onApp: undefined as ((url: string) => void) | undefined,
  };
  const closed = async () => {
    throw new TypeError('fetch failed');
  };
  const fetch = (input: string | URL | Request, init?: RequestInit) =>
    (tab.isOpen && tab.fetch ? tab.fetch : closed)(new Request(input, init));
  for (const client of [app.http, app.unloggedHttp, app.authorizationClient, app.analyticsHttp])
    Object.assign(client.defaults, { adapter: 'fetch', env: { fetch } });

  // A closed tab saves nothing more.
  const { setItem } = app.MemberStore;
  vi.spyOn(app.MemberStore, 'setItem').mockImplementation(async (...item) =>
    tab.isOpen ? setItem(...item) : undefined,
  );
  vi.spyOn(await import('@/platform/otherApps'), 'openApp').mockImplementation(async (url) => tab.onApp?.(url));

  let isPinned = false;
  app.setLoadingView({
    show: () => void (tab.isCovered = true),
    hidden: () => void (tab.isCovered = isPinned),
    pin: (always) => void (isPinned = always),
  });
  app.setPopupOpener((_, options) => {
    if (tab.isOpen) tab.say?.(options);
    return { show() {}, hidden() {} };
  });

  const { NavigationService } = app;
  const { navigationRef } = NavigationService;
  const listeners = new Set<() => void>();
  let screens = 0;
  function go(next: readonly Screen[]) {
    if (!tab.isOpen) return;
    const front = tab.screens.at(-1);
    tab.screens = [...next];
    const now = tab.screens.at(-1);
    if (now && now !== front) tab.onScreen?.(now);
    for (const listener of listeners) listener();
  }
  const screen = (name: RouteName, params?: RouteParams[RouteName]): Screen => ({ key: `${++screens}`, name, params });
  const open = (name: RouteName, params?: RouteParams[RouteName]) => go([...tab.screens, screen(name, params)]);
  const goBack = () => go(tab.screens.length > 1 ? tab.screens.slice(0, -1) : tab.screens);
  vi.spyOn(navigationRef, 'isReady').mockImplementation(() => tab.isOpen);
  vi.spyOn(navigationRef, 'getCurrentRoute').mockImplementation(() => tab.screens.at(-1) as never);
  vi.spyOn(navigationRef, 'getRootState').mockImplementation(() => ({ routes: tab.screens }) as never);
  vi.spyOn(navigationRef, 'addListener').mockImplementation((_, listener) => {
    const notifyListener = () => (listener as () => void)();
    listeners.add(notifyListener);
    return () => void listeners.delete(notifyListener);
  });
  vi.spyOn(NavigationService, 'push').mockImplementation(open);
  vi.spyOn(NavigationService, 'navigate').mockImplementation(open);
  vi.spyOn(NavigationService, 'goBack').mockImplementation(goBack);
  vi.spyOn(NavigationService, 'jump').mockImplementation((...routes) =>
    go(routes.map(({ name, params }) => screen(name, params))),
  );
  return Object.assign(tab, { open, goBack });
}
export type Tab = Awaited<ReturnType<typeof loadTab>>;
