import {
  type NavigationAction,
  type NavigationState,
  type ParamListBase,
  type Router,
  StackRouter,
  type StackRouterOptions,
  type TabNavigationState,
  TabRouter,
  type TabRouterOptions,
} from '@react-navigation/core';
import AppStore from '@/store/AppStore';
import { currentRoute, NavigationService } from './NavigationService';

export interface ScreenRules {
  /** Guests are redirected to the login first. */
  membersOnly?: boolean;
  /** Opens without a connection. Other screens are then replaced by the network error page. */
  worksOffline?: boolean;
  path?: string;
  query?: object;
}
let rules: Readonly<Record<string, ScreenRules | undefined>> = {};
/** The screens import the modules that need these rules, so the rules are registered here instead of being imported. */
export const setScreenRules = (screens: typeof rules) => {
  rules = screens;
};

export const needsLogin = (name?: string) =>
  name !== undefined && rules[name]?.membersOnly === true && !AppStore.getState().base.isLogin;

/**
 * The focused page, with only the params that are in its URL, because another shopper may log in next. Undefined if the
 * page has no URL, or one with a query.
 */
export function currentRouteWithUrlParams() {
  const page = NavigationService.navigationRef.getRootState()?.routes.at(-1);
  const { name = '', params = {} } = (page?.name === 'Tab' ? currentRoute() : page) ?? {};
  const { path, query } = rules[name] ?? {};
  if (path === undefined || query) return undefined;
  const parts = path.split(/[/:?]+/);
  return { name, params: Object.fromEntries(Object.entries(params).filter(([key]) => parts.includes(key))) };
}

/** The page that opens after a login, unless the caller names another. */
export const loginSuccess2Page: { name: string; params: object } = { name: 'Tab', params: { screen: 'Explore' } };
export const setLoginSuccess2Page = (name = 'Account', params = {}) =>
  void Object.assign(loginSuccess2Page, { name, params });

type Params = Readonly<Record<string, unknown>> & { params?: Readonly<Record<string, unknown>> };
interface Payload {
  name?: string;
  params?: Params;
}

/** Marks a page to be skipped when going back, such as a form that has been sent. */
const MARKER = '$$REMOVE_PAGE';
const withoutMarker = <P extends object | undefined>(params: P): P =>
  params && (Object.fromEntries(Object.entries(params).filter(([key]) => key !== MARKER)) as P);

function removePage<S extends NavigationState>(state: S, page: unknown): S {
  const at = state.routes.findIndex(({ name }) => name === page);
  if (at < 0 || state.routes.length < 2) return state;
  const routes = state.routes.filter((_, i) => i !== at);
  const index = Math.min(state.index > at ? state.index - 1 : state.index, routes.length - 1);
  return { ...state, routes, index };
}

const needsNetwork = (name: string, action: string) =>
  ['NAVIGATE', 'PUSH'].includes(action) && !rules[name]?.worksOffline && AppStore.getState().base.isConnected === false;

/**
 * Redirects guests from members' screens to the login, opens the network error page when offline, and removes marked
 * pages.
 */
export const withAppIntercepts = <S extends NavigationState, A extends NavigationAction>(
  router: Router<S, A>,
): Router<S, A> => ({
  ...router,
  // In a browser, a URL opens its page without a navigation action, so guests are redirected here as well. The tabs
  // contain no login screen.
  getRehydratedState(state, options) {
    if (!options.routeNames.includes('Login')) return router.getRehydratedState(state, options);
    const routes = state.routes.map((route) =>
      needsLogin(route.name)
        ? { key: route.key, name: 'Login', params: { name: route.name, params: route.params } }
        : route,
    );
    return router.getRehydratedState({ ...state, routes } as typeof state, options);
  },
  getStateForAction(state, action, options) {
    const { name, params, ...payload } = (action.payload ?? {}) as Payload;
    if (!name) return router.getStateForAction(state, action, options);
    const page = params?.[MARKER] ?? params?.params?.[MARKER];
    const cleaned = page
      ? { ...withoutMarker(params), ...(params?.params && { params: withoutMarker(params.params) }) }
      : params;
    const targetRoute = needsLogin(name)
      ? { name: 'Login', params: { name, params: cleaned } }
      : { name, params: cleaned };
    // Tabs can be opened offline, because they still show what has been loaded.
    const isStack = options.routeNames.includes('NetError');
    const target =
      isStack && needsNetwork(targetRoute.name, action.type) ? { name: 'NetError', params: targetRoute } : targetRoute;
    // Going back to a screen keeps its params.
    const mergeParams = action.type === 'POP_TO' && !target.params && { merge: true };
    return router.getStateForAction(
      page ? removePage(state, page) : state,
      { ...action, payload: { ...payload, ...target, ...mergeParams } },
      options,
    );
  },
});

export const MyStackRouter = (options: StackRouterOptions) => withAppIntercepts(StackRouter(options));
export const MyTabRouter = <Params extends ParamListBase, A extends NavigationAction>(options: TabRouterOptions) =>
  withAppIntercepts(TabRouter(options) as Router<TabNavigationState<Params>, A>);
