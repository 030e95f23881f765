import { NavigationContainer, type NavigationState, type PartialState } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { dismissSheets } from '@/components/sheet/SheetHost';
import { mainTabs } from '@/components/shell/mainTabs';
import { I18n, type TextKey } from '@/i18n';
import { reportError } from '@/platform/errors';
import { setPageTitle } from '@/platform/pageName';
import { whenScreenLoaded } from '@/services/http/whenScreenLoaded';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CheckoutReviewHelper from '@/store/checkout/CheckoutReviewHelper';
import type { RootState } from '@/store/reducers';
import { expressTabs } from './express/expressTabScreens';
import { fetchNextPage } from './fetchNextPage';
import { linking } from './linking';
import { loadSearchPages } from './loadSearchPages';
import { MainStack } from './MainStack';
import { currentRoute, NavigationService } from './NavigationService';
import { PrivacyCover } from './PrivacyCover';

type State = NavigationState | PartialState<NavigationState>;

const activeRoute = ({ routes, index = 0 }: State): State['routes'][number] | undefined => {
  const route = routes[index];
  return route?.state ? activeRoute(route.state) : route;
};

// Analytics are only loaded when there is something to report, and their errors never affect the navigation.
const reportVisit = (report: (screens: typeof import('@/analytics/screens')) => void) =>
  void import('@/analytics/screens').then(report).catch((error: unknown) => reportError(error, 'screen visit'));

const tabLabels: Partial<Record<string, { label: TextKey }>> = { ...expressTabs, ...mainTabs };
/** A tab is named after its label, because its page renders later. Other pages are named after their heading. */
function updatePageTitle() {
  const label = tabLabels[currentRoute()?.name ?? '']?.label;
  setPageTitle(label && I18n.t(label));
}

let lastState: NavigationState | undefined;
let lastRoute = '';

/** Params can name the first tab, which would otherwise be restored instead of the current one. */
const withoutFirstTab = (route: NavigationState['routes'][number]) =>
  route.state ? { ...route, params: { ...route.params, screen: undefined } } : route;

function handleStateChange(state?: NavigationState) {
  const route = state && activeRoute(state);
  if (!route) return;
  const visit = {
    name: route.name,
    previous: lastRoute,
    params: route.params,
    pageParams: state.routes.at(-1)?.params,
  };
  // The maintenance page is not restored when the shop reopens.
  if (route.name !== 'MaintainPage') lastState = { ...state, routes: state.routes.map(withoutFirstTab) };
  lastRoute = route.name;
  updatePageTitle();
  // A page opened by its URL may not know the name of what it shows until then.
  void whenScreenLoaded().then(updatePageTitle);
  void fetchNextPage(state.routes.at(-1)?.name);
  AppStore.dispatch(BaseActions.getRouteName(visit.name));
  AppStore.dispatch(BaseActions.setPrevRouteName(visit.previous));
  reportVisit(({ reportScreenView }) => reportScreenView(visit));
  if (route.name === 'CheckoutPaymentGateway') CheckoutReviewHelper.startCheckoutTimeIncrementer();
  else CheckoutReviewHelper.stopCheckoutTimeIncrementer();
}

/** Renders the only navigation container, and keeps track of the current screen. */
export function NavigationHost() {
  // A new language remounts every screen. The container stays, and with it the navigation state.
  const lang = useSelector(({ base }: RootState) => base.lang);
  useEffect(updatePageTitle, [lang]);

  return (
    <>
      <NavigationContainer
        ref={NavigationService.navigationRef}
        initialState={lastState}
        linking={linking}
        // The default title is the name of the screen, which is not meant for shoppers.
        documentTitle={{ enabled: false }}
        onReady={() => {
          handleStateChange(NavigationService.navigationRef.getRootState());
          reportVisit(({ trackNavigation }) => trackNavigation(NavigationService.navigationRef));
          void loadSearchPages();
        }}
        onStateChange={(state) => {
          handleStateChange(state);
          dismissSheets();
        }}
      >
        <MainStack key={lang} />
      </NavigationContainer>
      <PrivacyCover />
    </>
  );
}
