import { useFocusEffect, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { FlatList, StyleSheet, type FlatListProps } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { PullToRefresh } from '@/components/kit/PullToRefresh';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { ListLoading } from '@/components/loading/ListLoading';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import type { Order } from '@/services/orders/records';
import { isExpressMode } from '@/utils/cart/modes';
import { Awaited } from '../Awaited';
import { SwipeableOrderCard } from './SwipeableOrderCard';
import { useOrderHistory } from './useOrderHistory';

const List = PullToRefresh<FlatListProps<Order>>(FlatList);
const SCREEN = { screen_class: 'others', screen_name: 'others_order history', content_group: 'others' };

/** A survey leads to the order that it asks about, if that is among those that are there. */
function useSurveyedOrder(orders?: readonly Order[]) {
  const { params } = useRoute<RouteProp<RouteParams, 'OrderHistoryIndex'>>();
  const navigation = useAppNavigation();
  const { navigateToDetail = false, boOrderCode } = params ?? {};
  const open = useEffectEvent(() => {
    if (!navigateToDetail || !boOrderCode || !orders?.length) return;
    const order = orders.find((one) => one.boOrderCode === boOrderCode);
    navigation.setParams({ navigateToDetail: false, boOrderCode: undefined });
    if (order)
      navigation.navigate('OrderDetail', {
        orderNo: order.displayCode ?? '',
        comeFrom: 'OrderHistoryList',
        isExpressDelivery: isExpressMode(order),
        surveyBoOrderCode: boOrderCode,
      });
  });
  useEffect(() => open(), [navigateToDetail, boOrderCode, orders]);
}

/** What the member has ordered online. */
export function OrderHistoryList() {
  const { items, state, hasMore, refresh, loadMore, recentOrder } = useOrderHistory();
  useSurveyedOrder(items);
  useFocusEffect(
    useCallback(() => {
      FAEventLogger.sendScreenViewEvent(SCREEN, false);
    }, []),
  );

  if (!items) return <Awaited hasFailed={state === 'failed'} title="order.historyFailed" retry={refresh} />;
  if (!items.length)
    return (
      <Notice
        picture={Images.cartEmptyPlaceholder}
        title={I18n.t('order.noOrderYet')}
        label={I18n.t('payment.goOnShopping')}
        onPress={NavigationService.popToHomeTab}
      />
    );
  return (
    <List
      data={items}
      keyExtractor={({ code = '' }) => code}
      renderItem={({ item, index }) => (
        <SwipeableOrderCard
          data={item}
          showImg={index === 0}
          recentOrder={recentOrder?.displayCode === item.displayCode ? recentOrder : undefined}
        />
      )}
      initialNumToRender={5}
      listLoading={state === 'loading'}
      onRefresh={refresh}
      onEndReached={() => state === 'loaded' && loadMore()}
      onEndReachedThreshold={0.5}
      ListFooterComponent={
        state === 'failed' ? (
          <NetErrorButton onPress={loadMore} style={styles.retry} />
        ) : (
          <ListLoading hasMore={hasMore} />
        )
      }
      contentContainerStyle={styles.list}
    />
  );
}

const styles = StyleSheet.create({
  list: { gap: 10, width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center', padding: 10 },
  retry: { flex: 0, paddingTop: 50 },
});
