import { useSelector } from 'react-redux';
import { logError } from '@/analytics/events/logError';
import { useAnswer } from '@/components/kit/useAnswer';
import { CartApi } from '@/services/cart/CartApi';
import type { Store } from '@/services/delivery/records';
import { StoreApi } from '@/services/delivery/StoreApi';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';

/** The cart's pick-up store, or else the one where the member usually collects. */
export function usePreselectedStore(): Store | undefined {
  const ofCart = useSelector(({ cart: { currentCart } }: RootState) =>
    isCC(currentCart) ? currentCart.pickupStore : undefined,
  );
  const member = useSelector(({ base }: RootState) => base.profileInfo?.uid);
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const { answer: preferredStore } = useAnswer({
    key: ofCart || !member ? undefined : lang,
    async request() {
      try {
        const { storeNumber } = await CartApi.getPreferenceAddress({ type: 'PICKUP_IN_STORE' });
        return storeNumber ? await StoreApi.getStoreDetail(storeNumber) : undefined;
      } catch (error) {
        logError(error);
        return undefined;
      }
    },
  });
  return ofCart ?? preferredStore;
}
