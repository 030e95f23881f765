import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { CartApi } from '@/services/cart/CartApi';
import type { Store } from '@/services/delivery/records';
import { StoreApi } from '@/services/delivery/StoreApi';
import type { ApiError } from '@/services/http/options';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';

/** The store where the cart is collected, or else the one where the member usually collects. */
export function useTickedStore(): Store | undefined {
  const ofCart = useSelector(({ cart: { currentCart } }: RootState) =>
    isCC(currentCart) ? currentCart.pickupStore : undefined,
  );
  const member = useSelector(({ base }: RootState) => base.profileInfo?.uid);
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const key = ofCart || !member ? undefined : `${member} ${lang}`;
  const [usual, setUsual] = useState<{ key: string; store: Store }>();
  useEffect(() => {
    if (!key) return undefined;
    let isWanted = true;
    const look = async () => {
      const { storeNumber } = await CartApi.getPreferenceAddress({ type: 'PICKUP_IN_STORE' });
      const store = storeNumber ? await StoreApi.getStoreDetail(storeNumber) : undefined;
      if (store && isWanted) setUsual({ key, store });
    };
    look().catch(({ message, errorCode }: ApiError) =>
      FAEventLogger.sendErrorMessageEventLog({ message, error_code: errorCode }),
    );
    return () => void (isWanted = false);
  }, [key]);
  return ofCart ?? (usual && usual.key === key ? usual.store : undefined);
}
