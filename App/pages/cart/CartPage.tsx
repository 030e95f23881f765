/*
 * Puts the cart and "Buy it again" on two layers that tabs, swipes and links switch between.
 * useTabs holds the selection and reports views, and the rest of the page derives from its `tab`
 * which layer is covered. The cart's layer shows a list, an empty cart, an error or a placeholder,
 * depending on what the store knows. The second layer is first mounted when it is first selected,
 * and then stays mounted so that it keeps its state.
 */
import { useFocusEffect, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { cartContentStyle } from '@/components/cart-list/cartContentStyle';
import { CartEmpty } from '@/components/cart-list/CartEmpty';
import { CartList1 } from '@/components/cart-list/CartList1';
import { CartPlaceholder } from '@/components/cart-list/placeholders/CartPlaceholder';
import { useBusyOverlay } from '@/components/cart-list/useBusyOverlay';
import { useCartRefresh } from '@/components/cart-list/useCartRefresh';
import { InViewContext } from '@/components/home/InViewContext';
import { dragEndsPress } from '@/components/kit/dragEndsPress';
import HomeLoading from '@/components/kit/HomeLoading';
import { lazyComponent } from '@/components/kit/lazyComponent';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { CoverableLayer } from '@/components/popup/Overlays';
import { SubstitutionSheet } from '@/components/substitutes/SubstitutionSheet';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { isFirstItemPending, missingGuestItems } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { isGroupedByTime } from '@/utils/cart/timeslots';
import { CartTabs } from './CartTabs';
import { Header } from './Header';
import { CartListCCS } from './times/CartListCCS';
import { DeliveryCard } from './times/DeliveryCard';
import { fullyRemovedEntries } from './times/removed';
import { WorldCupPromotion } from './times/WorldCupPromotion';
import { createSwipeGesture } from './turning/createSwipeGesture';
import { useSwipeTouches } from './turning/useSwipeTouches';

const SCREEN = { screen_class: 'cart', screen_name: 'cart', content_group: 'cart' };

const boughtList = FAEventLogger.getGeneralItemListData('cartBuyItAgain');
/**
 * The code of this list is loaded when it is first rendered, so opening the cart doesn't wait for
 * it. If that fails, the button tries again.
 */
const BoughtList = lazyComponent(() => import('@/components/buy-it-again/BuyItAgainProducts'), {
  name: 'buy it again',
  Waiting: HomeLoading,
  Failed: ({ retry }) => <NetErrorButton onPress={retry} />,
});

/** The selected tab. Links to the cart always open the cart's own tab, not "Buy it again". */
function useTabs() {
  const tabRequest = useRoute<RouteProp<RouteParams, 'Cart'>>().params?.shouldSetTabToMyCart;
  // `since` is the link request that the state already reflects. `wasTurned` remembers that the
  // second tab has been opened, and never goes back to false.
  const [{ tab, wasTurned, since }, setState] = useState({ tab: 0, wasTurned: false, since: tabRequest });
  // Setting state during rendering makes React start over before it draws the old tab. Storing the
  // request in `since` ends this after one round; without it the page would render forever.
  if (since !== tabRequest) setState({ tab: 0, wasTurned, since: tabRequest });
  useFocusEffect(
    useCallback(() => {
      UxcamService.setScreenTag(UxcamEventNames[tab ? 'MY_CART_BUY_IT_AGAIN_TAB' : 'MY_CART']);
      // Runs when the page gains focus and when the tab changes while it has focus. Returning from
      // another page or from the second tab therefore counts as a new view of the cart.
      if (!tab) FAEventLogger.sendScreenViewEvent(SCREEN, false);
    }, [tab]),
  );
  const selectTab = (next: number) =>
    setState((previous) => ({ ...previous, tab: next, wasTurned: previous.wasTurned || next === 1 }));
  return { tab, wasTurned, selectTab };
}

/** The cart's products and total, and the checkout button. */
export default function CartPage() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams, 'Cart'>>();
  const entries = useSelector(({ cart }: RootState) => cart.currentCart.entries);
  // A count that is missing or not a number becomes 0, which also turns off sharing.
  const count = useSelector(({ cart }: RootState) => Number(cart.currentCart.totalUnitCount) || 0);
  const isAwaited = useSelector(isFirstItemPending);
  // Truthy while the guest's products have yet to reach the member's cart, and 'failed' if moving
  // them went wrong.
  const guestItems = useSelector(missingGuestItems);
  const { tab, wasTurned, selectTab } = useTabs();
  const isLoading = useSelector(({ cart }: RootState) => cart.loadingApi === true);
  const isTimed = useSelector(({ cart }: RootState) => isGroupedByTime(cart.currentCart));
  const List = isTimed ? CartListCCS : CartList1;
  // The cart can be empty because its last product can't be delivered. The list then explains this.
  const hasGone = useSelector(
    ({ cart: { currentCart } }: RootState) =>
      isGroupedByTime(currentCart) && fullyRemovedEntries(currentCart.removedEntries).length > 0,
  );
  const { refresh, hasFailed } = useCartRefresh('STANDARD', tab === 0);
  useBusyOverlay(tab === 0);
  // Created once, so that a render in the middle of a swipe doesn't replace the gesture. A swipe
  // forward selects tab 1, a swipe back tab 0.
  const [gesture] = useState(() => createSwipeGesture((isForward) => selectTab(isForward ? 1 : 0)));
  const touchHandlers = useSwipeTouches(gesture);
  // The order of the checks matters. Lines to show come first, then the failed move of a guest's
  // products, and the empty cart follows once nothing is outstanding. What is left is an error or
  // still loading.
  const renderBody = () => {
    // An empty array together with removed products still gets the list. Undefined entries mean
    // that no cart is known yet.
    if (entries?.length || (entries && hasGone))
      return <List entries={entries} refresh={refresh} offers={<WorldCupPromotion />} />;
    if (guestItems === 'failed' && !isAwaited)
      return <NetErrorButton onPress={() => AppStore.dispatch(BaseActions.moveCartToMember())} />;
    // An empty array alone doesn't prove an empty cart: a first product may be on its way, or a
    // guest's products may be missing.
    if (entries && !isAwaited && !guestItems)
      return (
        <CartEmpty>
          {isTimed && (
            <View style={styles.delivery}>
              <DeliveryCard refresh={refresh} />
            </View>
          )}
        </CartEmpty>
      );
    // While a request is running, the placeholder replaces the error, so a retry is visible at
    // once.
    return hasFailed && !isLoading ? <NetErrorButton onPress={refresh} /> : <CartPlaceholder />;
  };
  return (
    <View style={styles.page}>
      <Header
        title={I18n.t('myCartTab')}
        canBack
        isShow
        isShowEdit={false}
        enableShare={count > 0}
        toWishListPage={() => navigation.navigate('WishList')}
        toEditPage={() => navigation.navigate('CartEdit', { noAnimation: true })}
      />
      <CartTabs index={tab} count={count} onChoose={selectTab} />
      <View {...touchHandlers} style={styles.body}>
        {/* Not the same view, because phones don't ask the one that has taken a touch whether it scrolls something. */}
        <View {...dragEndsPress} style={styles.body}>
          <CoverableLayer isCovered={tab === 1} style={[StyleSheet.absoluteFill, tab === 1 && styles.behind]}>
            <InViewContext value={tab === 0}>{renderBody()}</InViewContext>
          </CoverableLayer>
          {wasTurned && (
            <CoverableLayer
              isCovered={tab === 0}
              style={[StyleSheet.absoluteFill, styles.page, tab === 0 && styles.behind]}
            >
              <BoughtList list={boughtList} countsViews={tab === 1} />
            </CoverableLayer>
          )}
        </View>
      </View>
      <SubstitutionSheet />
    </View>
  );
}

/**
 * Both layers fill the same area. The covered one is transparent and lies behind the other instead
 * of being unmounted.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page, overflow: 'hidden' },
  delivery: cartContentStyle,
  // A hidden tab keeps its size, and with it its scroll position.
  behind: { opacity: 0, zIndex: -1 },
});
