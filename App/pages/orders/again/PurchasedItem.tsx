/*
 * Lets a shopper buy the products of one order again, singly from their rows or together with one
 * button. The lines come from the route's own list or, without one, from an order loaded by its
 * number; until there are lines, a placeholder with a retry fills the body. The lines are then
 * used in two ways: cut into small chunks of grouped rows for the list, and reduced to paid
 * quantities for the button. Whether the page takes the express look is worked out once here and
 * passed down through a context.
 */
import { useFocusEffect, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { productEvents } from '@/analytics/events/productEvents';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { PURCHASES_LIST_DATA } from '@/components/cart-rows/BuyAgainButton';
import { CartItemSwipe } from '@/components/cart-rows/CartItemSwipe';
import { cartRows } from '@/components/cart-rows/cartRows';
import { RowSettingsContext, type RowSettings } from '@/components/cart-rows/RowSettings';
import { addProductsToCart } from '@/components/cart/addProductsToCart';
import { CartBtn } from '@/components/cart/CartBtn';
import { GroupHeaderCheckbox } from '@/components/cart/GroupHeaderCheckbox';
import { ShopHeader } from '@/components/header/ShopHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { SubstitutionSheet } from '@/components/substitutes/SubstitutionSheet';
import { palette, textStyles } from '@/components/theme';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { CartProduct } from '@/services/cart/records';
import type { OrderEntry } from '@/services/orders/records';
import { isExpressNow } from '@/store/cart/selectors';
import { getDeliveriesGroup } from '@/utils/cart/deliveryGroups';
import { isShortshipItemExist } from '@/utils/cart/orders';
import { TestIds } from '@/utils/testIds';
import { OrderPlaceholder } from '../OrderPlaceholder';
import { usePlacedOrder } from '../usePlacedOrder';

/**
 * Kept outside the component so that the context value is the same object on each render; a new
 * object each time would re-render the context's consumers.
 */
const ROWS: RowSettings = { comeFrom: 'PurchasedItem' };
/** Number of lines that are rendered at once. */
const CHUNK_SIZE = 4;

/** The lines grouped by who delivered them, in chunks. */
const toChunks = (entries: readonly OrderEntry[]) =>
  getDeliveriesGroup({ entries }).flatMap((group, groupIndex) => {
    // The rows are built for the whole group before they are cut, so a chunk is only a slice of
    // them and `from` tells where in the group it starts.
    const rows = cartRows(group.entries, { isFA: group.isFA, isOrdered: true });
    // Ten rows give three chunks that start at 0, 4 and 8; the third holds two rows and is last
    // because 12 >= 10. A group without rows gives no chunk and so no header either.
    return Array.from({ length: Math.ceil(rows.length / CHUNK_SIZE) }, (_, index) => ({
      key: `${groupIndex} ${index}`,
      group,
      rows: rows.slice(index * CHUNK_SIZE, (index + 1) * CHUNK_SIZE),
      from: index * CHUNK_SIZE,
      isLast: (index + 1) * CHUNK_SIZE >= rows.length,
    }));
  });

/**
 * The chunks of a group are separate list items that look like one card: only the first has the
 * group's header and round top corners, only the last has the round bottom corners. A group of up
 * to four rows has both on the same chunk.
 */
const renderChunk = ({ item: { group, rows, from, isLast } }: { item: ReturnType<typeof toChunks>[number] }) => (
  <View style={[styles.card, from === 0 && styles.first, isLast && styles.last]}>
    <CartItemSwipe
      rows={rows}
      from={from}
      isFA={group.isFA}
      ListHeaderComponent={
        from === 0 && (
          <GroupHeaderCheckbox group={group} haveShopshippedItem={isShortshipItemExist(group)} style={styles.head} />
        )
      }
    />
  </View>
);

/** The products that were paid for, without donated and free items. */
const goodsOf = (entries: readonly OrderEntry[]) =>
  entries
    .filter(({ isGwp }) => !isGwp)
    .map(({ product, quantity = 0, donationQuantity = 0, autoAddedQuantity = 0 }) => ({
      product,
      quantity: quantity - donationQuantity - autoAddedQuantity,
    }))
    .filter(({ quantity }) => quantity > 0);

/**
 * Passed to `addProductsToCart` as its last argument, so the event is sent from there and not from
 * this page.
 */
const reportAdded = (product: CartProduct, quantity: number) =>
  productEvents().didAddToCartEvent(product, quantity, undefined, PURCHASES_LIST_DATA, true);

/** The products of an order, to buy again one by one or all at once. */
export default function PurchasedItem() {
  const { params } = useRoute<RouteProp<RouteParams, 'PurchasedItem'>>();
  // After a reload, only the cart shows which shop this is.
  const isExpressShop = useSelector(isExpressNow);
  // The default applies only when the parameter is undefined. An explicit false from the previous
  // page wins even while the cart is an express one.
  const { orderNo, orderList, isExpressDelivery = isExpressShop, comeFrom } = params;
  // Hooks can't be called conditionally, so a list in the parameters is signalled by passing
  // undefined in place of the order number.
  const { order, problem, refresh } = usePlacedOrder(orderList ? undefined : orderNo);
  // The platform omits an empty list, for example after the shop has removed the last line.
  const entries = orderList ?? (order && (order.entries ?? []));
  // A line of 5 pieces with 1 donated and 1 added automatically counts as 3. Lines that come to 0
  // or less drop out, and when none are left the button is not drawn.
  const goods = goodsOf(entries ?? []);
  const buyAgain = useSingleFlight(() => addProductsToCart(goods, 'buyItAgain', PURCHASES_LIST_DATA, reportAdded));
  // Runs again when the express state changes, which can happen late if it is taken from the cart.
  // The list event is tied to arriving from the order's details with a list, and it carries that
  // list as it came, not the reduced `goods`.
  useEffect(() => {
    const { Express_Order_History_Purchased_Item, PURCHASED_ITEMS } = UxcamEventNames;
    UxcamService.setScreenTag(isExpressDelivery ? Express_Order_History_Purchased_Item : PURCHASED_ITEMS);
    if (comeFrom === 'orderDetail' && orderList)
      FAEventLogger.sendGeneralViewItemListEventLog({ ...PURCHASES_LIST_DATA, products: orderList });
  }, [isExpressDelivery, comeFrom, orderList]);
  // Unlike the effect above, this one runs each time the page gets the focus, so coming back to it
  // counts as another view. Without `useCallback` it would also run after each render while the
  // page is focused.
  useFocusEffect(
    useCallback(() => {
      FAEventLogger.sendFaPureViewItemListEvent(PURCHASES_LIST_DATA.item_list_name, PURCHASES_LIST_DATA.item_list_id);
    }, []),
  );

  const renderBody = () => {
    // An empty array is truthy, so an order without lines goes on to the list and shows just the
    // hint; only missing entries lead to the placeholder.
    if (!entries) return <OrderPlaceholder problem={problem} retry={refresh} />;
    return (
      <>
        <FlatList
          data={toChunks(entries)}
          keyExtractor={({ key }) => key}
          renderItem={renderChunk}
          initialNumToRender={3}
          ListHeaderComponent={<Text style={styles.hint}>{I18n.t('order.purchasedItemReminderMessage')}</Text>}
          contentContainerStyle={styles.list}
        />
        {goods.length > 0 && (
          <HalfRoundButton
            testID={TestIds.btnAddAllToCart}
            title={I18n.t('order.addAllToCart')}
            onPress={() => void buyAgain()}
          />
        )}
      </>
    );
  };
  return (
    <ExpressPageContext value={isExpressDelivery}>
      <View style={styles.page}>
        <ShopHeader
          title={I18n.t('order.history.buyAgain')}
          right={<CartBtn theme={isExpressDelivery ? 'light' : 'dark'} />}
        />
        <RowSettingsContext value={ROWS}>
          <View style={styles.body}>{renderBody()}</View>
        </RowSettingsContext>
        <SubstitutionSheet stop="70%" />
      </View>
    </ExpressPageContext>
  );
}

/**
 * Only the last chunk of a group has a bottom margin. A margin on `card` itself would open gaps
 * between the chunks of one group.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  hint: { ...textStyles.caption, paddingBottom: 10, textAlign: 'center' },
  list: { ...centeredColumn, padding: 10, paddingBottom: 90 },
  card: { overflow: 'hidden', backgroundColor: palette.card },
  first: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  head: { paddingTop: 12, paddingHorizontal: 14 },
  last: { marginBottom: 10, borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
});
