import { useMemo, type ComponentProps } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { CartList1, type DeliveryProps } from '../list/CartList1';
import { RowPlaceContext } from '@/components/cart-rows/RowPlace';
import { AdjustMyCCSCart } from './AdjustMyCCSCart';
import { CartCCSOOSWarning } from './CartCCSOOSWarning';
import { DeliveryCard } from './DeliveryCard';
import { FreeGiftSection } from './FreeGiftSection';
import { RedemptionOfferSection } from './RedemptionOfferSection';
import { TOO_FEW } from './removed';

const Delivery = ({ refresh, glances, showDelivery }: DeliveryProps) => (
  <>
    <DeliveryCard refresh={refresh} glances={glances} />
    <AdjustMyCCSCart showDelivery={showDelivery} />
  </>
);

const offers = (
  <>
    <FreeGiftSection />
    <RedemptionOfferSection />
  </>
);

/** The cart with the choice of its delivery and times, and with what can be had beside it. */
export function CartListCCS({ entries, refresh }: Pick<ComponentProps<typeof CartList1>, 'entries' | 'refresh'>) {
  const isWaiting = useSelector(({ cart }: RootState) => cart.timeslotList === null);
  // Store stock only matters for carts that are collected.
  const stockFulfillment = useSelector(({ cart }: RootState) =>
    isCC(cart.currentCart) ? cart.stockFulfillment : undefined,
  );
  const removed = useSelector(({ cart }: RootState) => cart.currentCart.removedEntries);
  const place = useMemo(
    () => ({
      stockFulfillment,
      insufficientStockProducts: removed?.filter(({ reasonCode }) => reasonCode === TOO_FEW),
    }),
    [stockFulfillment, removed],
  );
  return (
    <RowPlaceContext value={place}>
      <CartList1
        entries={entries}
        refresh={refresh}
        Delivery={Delivery}
        Notice={CartCCSOOSWarning}
        offers={offers}
        isIncomplete={isWaiting}
      />
    </RowPlaceContext>
  );
}
