import { alertError } from '@/components/popup/alerts';
import type { CartEntry } from '@/services/cart/records';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { TOO_FEW } from '@/utils/cart/refusalCodes';

/**
 * Products that had to be removed from the cart, gifts first. A line of which there were too few is still there, and
 * smaller.
 */
export const goneFrom = (removed: readonly CartEntry[] = []) =>
  removed
    .filter(({ reasonCode }) => reasonCode !== TOO_FEW)
    .toSorted((one, other) => Number(other.freegift === true) - Number(one.freegift === true));

/** Removes some or all products from that list, and then calls `onSuccess`. */
export function forgetRemoved(
  entries: readonly CartEntry[] | null,
  onSuccess: () => void,
  onFailure: (code: string) => void,
) {
  const removedCartEntries =
    entries && entries.map(({ product, freegift = false }) => ({ productCode: product?.code, freegift }));
  AppStore.dispatch(
    CartActions.ccsRemovedCartEntries(
      { removeAll: !entries, removedCartEntries },
      ({ removedCartEntries: left = [] }) => {
        const { currentCart, answeredEntries } = AppStore.getState().cart;
        AppStore.dispatch(
          CartActions.setCurrentCart({ ...currentCart, entries: answeredEntries, removedEntries: left }),
        );
        onSuccess();
      },
      onFailure,
    ),
  );
}

/** The products are still on the list. */
export const explainRemoval = (code: string) => alertError({ content: mapHybrisErrorCodeToMessage(code) });
