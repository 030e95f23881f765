import type { ComponentProps } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { CartList1 } from '../list/CartList1';
import { DeliveryCard } from './DeliveryCard';

/** The cart with the choice of its delivery and times, and with what can be had beside it. */
export function CartListCCS({ entries, refresh }: Pick<ComponentProps<typeof CartList1>, 'entries' | 'refresh'>) {
  const isWaiting = useSelector(({ cart }: RootState) => cart.timeslotList === null);
  return (
    <CartList1
      entries={entries}
      refresh={refresh}
      delivery={<DeliveryCard refresh={refresh} />}
      isIncomplete={isWaiting}
    />
  );
}
