import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, View, type FlatList } from 'react-native';
import { useSelector } from 'react-redux';
import { ShopHeader } from '@/components/header/ShopHeader';
import { OrderCards } from '@/components/orders/history/OrderCards';
import { ORDERS_PAGE_SIZE, useOrderHistory } from '@/components/orders/history/useOrderHistory';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { useExpressGoBack } from '../useExpressGoBack';

/** The member's express orders. */
export default function ExpressOrderHistoryList() {
  const history = useOrderHistory('HOME_EXPRESS');
  const { items, refresh } = history;
  const list = useRef<FlatList<Order>>(null);
  const leave = useExpressGoBack();

  // A single page is reloaded at each visit. A longer list stays as the shopper left it, unless the cart has been
  // replaced, as it is when an order is placed.
  const cart = useSelector((state: RootState) => state.cart.currentCart.code);
  const lastVisit = useRef({ count: 0, cart });
  useEffect(() => {
    lastVisit.current.count = items?.length ?? 0;
  }, [items]);
  useFocusEffect(
    useCallback(() => {
      if (lastVisit.current.count <= ORDERS_PAGE_SIZE || lastVisit.current.cart !== cart) refresh();
      lastVisit.current.cart = cart;
    }, [refresh, cart]),
  );

  const navigation = useNavigation<{ addListener: (type: 'tabPress', listener: () => void) => () => void }>();
  useEffect(
    () => navigation.addListener('tabPress', () => list.current?.scrollToOffset({ offset: 0, animated: true })),
    [navigation],
  );

  return (
    <View style={styles.page}>
      <ShopHeader title={I18n.t('express.orderHistoryPageTitle')} clickGoBack={leave} backID={TestIds.btnCartBack} />
      <View
        {...testID(
          items?.length ? TestIds.expressOrderHistoryViewOrderList : TestIds.expressOrderHistoryViewEmptyOrderList,
        )}
        style={styles.page}
      >
        <OrderCards
          ref={list}
          history={history}
          goShopping={NavigationService.popToExpressHomeTab}
          emptyId={TestIds.expressOrderHistoryTextEmptyOrderList}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
