/*
 * Puts together the placeholders for the whole cart page: the delivery part, the lines and the
 * order summary. The cart already in the store and the express check decide which variants are
 * drawn, so the layout can be chosen before the new cart has loaded.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { isGroupedByTime } from '@/utils/cart/timeslots';
import { cartContentStyle } from '../cartContentStyle';
import { CartItemsSkeleton, ExpressCartItemsSkeleton } from './CartItemsSkeletons';
import ClickAndCollectStoreDateSkeleton from './ClickAndCollectStoreDateSkeleton';
import DeliveryAddressSkeleton from './DeliveryAddressSkeleton';
import DeliveryThresholdSkeleton from './DeliveryThresholdSkeleton';
import HomeDeliveryAddressSkeleton from './HomeDeliveryAddressSkeleton';
import OrderSummarySkeleton from './OrderSummarySkeleton';
import { SkeletonCard } from './SkeletonCard';

const DeliveryTitleSkeleton = () => (
  <SkeletonCard style={styles.title}>
    <DeliveryAddressSkeleton />
  </SkeletonCard>
);

/** Has the same layout as the loaded cart, so that nothing moves when it arrives. */
export function CartPlaceholder() {
  const isExpress = useIsExpress();
  const isTimed = useSelector(({ cart }: RootState) => isGroupedByTime(cart.currentCart));
  const isPickup = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  // Used only for a cart grouped by time. Otherwise the title placeholder appears, for pick-up as
  // well as for home delivery.
  const DeliverySkeleton = isPickup ? ClickAndCollectStoreDateSkeleton : HomeDeliveryAddressSkeleton;
  // The parts inside are aria-hidden by default, so a screen reader finds just this one progress
  // bar with its loading label.
  return (
    <ScrollView
      role="progressbar"
      accessibilityLabel={I18n.t('loading')}
      scrollEnabled={false}
      contentContainerStyle={[cartContentStyle, styles.cards]}
    >
      {isTimed ? <DeliverySkeleton /> : <DeliveryTitleSkeleton />}
      {isExpress ? (
        <ExpressCartItemsSkeleton />
      ) : (
        <>
          <DeliveryThresholdSkeleton style={styles.fee} />
          <CartItemsSkeleton />
        </>
      )}
      <OrderSummarySkeleton />
    </ScrollView>
  );
}

// The heights match the content that replaces the placeholders.
const styles = StyleSheet.create({
  cards: { gap: 10 },
  title: { paddingVertical: 10 },
  fee: { paddingVertical: 14 },
});
