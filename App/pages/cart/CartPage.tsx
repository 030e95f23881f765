import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { RootState } from '@/store/reducers';
import { hasTimes } from '@/utils/cart/timeslots';
import { CartEmpty } from './CartEmpty';
import { Header } from './Header';
import { CartList1 } from './list/CartList1';
import { CartListCCS } from './times/CartListCCS';
import { goneFrom } from './times/removed';
import { SubstitutionSheet } from './SubstitutionSheet';
import { useBusyOverlay } from './useBusyOverlay';
import { useCartRefresh } from './useCartRefresh';

const SCREEN = { screen_class: 'cart', screen_name: 'cart', content_group: 'cart' };

/** What is in the cart, what it comes to, and the way to order it. */
export default function CartPage() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams, 'Cart'>>();
  const entries = useSelector(({ cart }: RootState) => cart.currentCart.entries);
  const enableShare = useSelector(({ cart }: RootState) => Number(cart.currentCart.totalUnitCount) > 0);
  const isLoading = useSelector(({ cart }: RootState) => cart.loadingApi === true);
  const List = useSelector(({ cart }: RootState) => hasTimes(cart.currentCart)) ? CartListCCS : CartList1;
  // The last product may just have become one that cannot come.
  const hasGone = useSelector(
    ({ cart: { currentCart } }: RootState) => hasTimes(currentCart) && goneFrom(currentCart.removedEntries).length > 0,
  );
  const { refresh, hasFailed } = useCartRefresh();
  useBusyOverlay();
  useEffect(() => FAEventLogger.sendScreenViewEvent(SCREEN, false), []);

  const body = () => {
    if (entries?.length || (entries && hasGone)) return <List entries={entries} refresh={refresh} />;
    if (entries) return <CartEmpty />;
    return hasFailed && !isLoading ? (
      <NetErrorButton onPress={refresh} />
    ) : (
      <ActivityIndicator color={palette.brand} style={styles.waiting} />
    );
  };
  return (
    <View style={styles.page}>
      <Header
        title={I18n.t('myCartTab')}
        enableShare={enableShare}
        toWishListPage={() => navigation.navigate('WishList')}
      />
      <View style={styles.body}>{body()}</View>
      <SubstitutionSheet />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page, overflow: 'hidden' },
  waiting: { flex: 1 },
});
