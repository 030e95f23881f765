import type { Ref } from 'react';
import { FlatList, StyleSheet, type FlatListProps } from 'react-native';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { PullToRefresh } from '@/components/kit/PullToRefresh';
import { ListLoading } from '@/components/loading/ListLoading';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Order } from '@/services/orders/records';
import { OrderLoadStatus } from '../OrderLoadStatus';
import { SwipeableOrderCard } from './SwipeableOrderCard';
import type { useOrderHistory } from './useOrderHistory';

type ListProps = FlatListProps<Order> & { ref?: Ref<FlatList<Order>> };
const List = PullToRefresh<ListProps>(FlatList);

interface Props {
  history: ReturnType<typeof useOrderHistory>;
  /** Leads members without orders to the products. */
  goShopping: () => void;
  /** The test ID of the text for an empty list. */
  emptyId?: string;
  ref?: Ref<FlatList<Order>>;
}

/** A member's orders as cards, page by page. */
export function OrderCards({ history, goShopping, emptyId, ref }: Props) {
  const { items, state, hasMore, refresh, loadMore, recentOrder } = history;
  if (!items) return <OrderLoadStatus hasFailed={state === 'failed'} title="order.historyFailed" retry={refresh} />;
  if (!items.length)
    return (
      <Notice
        image={Images.cartEmptyPlaceholder}
        ids={{ title: emptyId }}
        title={I18n.t('order.noOrderYet')}
        label={I18n.t('payment.goOnShopping')}
        onPress={goShopping}
      />
    );
  return (
    <List
      ref={ref}
      data={items}
      keyExtractor={({ displayCode = '' }) => displayCode}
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
        state === 'failed' ? <NetErrorButton onPress={loadMore} isBelow /> : <ListLoading hasMore={hasMore} />
      }
      contentContainerStyle={styles.list}
    />
  );
}

const styles = StyleSheet.create({
  list: { ...centeredColumn, gap: 10, padding: 10 },
});
