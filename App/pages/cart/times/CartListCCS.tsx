/*
 * Configures the shared cart list for carts with a choice of delivery: it plugs in the delivery
 * card, the adjustment part, the warning about removed products and additional offers. Stock data
 * from the store reaches the rows through a context instead of through props of the list.
 */
import { useMemo, type ComponentProps } from 'react';
import { useSelector } from 'react-redux';
import { CartList1, type DeliveryProps } from '@/components/cart-list/CartList1';
import { FreeGiftSection } from '@/components/cart-list/FreeGiftSection';
import { RowSettingsContext } from '@/components/cart-rows/RowSettings';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { INSUFFICIENT_STOCK } from '@/utils/cart/refusalCodes';
import { AdjustMyCCSCart } from './AdjustMyCCSCart';
import { CartCCSOOSWarning } from './CartCCSOOSWarning';
import { DeliveryCard } from './DeliveryCard';
import { RedemptionOfferSection } from './RedemptionOfferSection';

/**
 * Kept at module level so that its identity is stable. Defined inside CartListCCS, it would be a
 * new component type on each render, and React would remount the card.
 */
const Delivery = ({ refresh, highlightCount, showDelivery }: DeliveryProps) => (
  <>
    <DeliveryCard refresh={refresh} highlightCount={highlightCount} />
    <AdjustMyCCSCart showDelivery={showDelivery} />
  </>
);

/** The cart list with the choice of delivery method and times, and with more offers. */
export function CartListCCS({
  entries,
  refresh,
  offers,
}: Pick<ComponentProps<typeof CartList1>, 'entries' | 'refresh' | 'offers'>) {
  // Null means that the timeslots are still awaited; an empty list counts as an answer.
  const isWaiting = useSelector(({ cart }: RootState) => cart.timeslotList === null);
  // Store stock only matters for carts that are collected.
  const stockFulfillment = useSelector(({ cart }: RootState) =>
    isCC(cart.currentCart) ? cart.stockFulfillment : undefined,
  );
  const removedEntries = useSelector(({ cart }: RootState) => cart.currentCart.removedEntries);
  // Memoized because a new object would make all readers of the context render again. Without
  // removed entries, insufficientStockProducts is undefined, not an empty list.
  const rowSettings = useMemo(
    () => ({
      stockFulfillment,
      insufficientStockProducts: removedEntries?.filter(({ reasonCode }) => reasonCode === INSUFFICIENT_STOCK),
    }),
    [stockFulfillment, removedEntries],
  );
  return (
    <RowSettingsContext value={rowSettings}>
      <CartList1
        entries={entries}
        refresh={refresh}
        Delivery={Delivery}
        Notice={CartCCSOOSWarning}
        offers={
          <>
            <FreeGiftSection />
            <RedemptionOfferSection />
            {offers}
          </>
        }
        isIncomplete={isWaiting}
      />
    </RowSettingsContext>
  );
}
