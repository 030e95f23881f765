import { alertError } from '@/components/popup/alerts';
import type { CartEntry } from '@/services/cart/records';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { INSUFFICIENT_STOCK } from '@/utils/cart/refusalCodes';

/**
 * Products that had to be removed from the cart, gifts first. Lines whose quantity was only reduced are not included.
 */
export const fullyRemovedEntries = (removed: readonly CartEntry[] = []) =>
  removed
    .filter(({ reasonCode }) => reasonCode !== INSUFFICIENT_STOCK)
    .toSorted((one, other) => Number(other.freegift === true) - Number(one.freegift === true));

/** Takes products off the list of removed ones, or all of them if `entries` is null. */
export function dismissRemovedEntries(
  entries: readonly CartEntry[] | null,
  onSuccess: () => void,
  onFailure: (code: string) => void,
) {
  const removedCartEntries =
    entries && entries.map(({ product, freegift = false }) => ({ productCode: product?.code, freegift }));
  AppStore.dispatch(
    CartActions.ccsRemovedCartEntries(
      { removeAll: !entries, removedCartEntries },
      ({ removedCartEntries: remainingEntries = [] }) => {
        const { currentCart, answeredEntries } = AppStore.getState().cart;
        AppStore.dispatch(
          CartActions.setCurrentCart({ ...currentCart, entries: answeredEntries, removedEntries: remainingEntries }),
        );
        onSuccess();
      },
      onFailure,
    ),
  );
}

/** Shown when products could not be removed from the list. */
export const alertRemovalFailed = (code: string) => alertError({ content: mapHybrisErrorCodeToMessage(code) });
