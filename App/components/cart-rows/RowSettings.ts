import { createContext, useContext } from 'react';
import type { CartEntry } from '@/services/cart/records';
import type { QuantityEdit } from '@/utils/cart/removals';

/** The context that a list provides for its rows. It must stay the same object, or every row re-renders. */
export interface RowSettings {
  /** The edit screen collects changes. With "RemoveOrWishlist", lines can only be ticked. */
  cameFrom?: 'CartEdit' | 'RemoveOrWishlist';
  /** Rows of shared lists and past orders are read-only. */
  comeFrom?: 'ShareList' | 'PurchasedItem';
  /** The products that are available for each pick-up method. */
  stockFulfillment?: {
    stockFulfilmentList?: readonly { deliveryMode?: string; productCodes?: string | readonly string[] }[];
  };
  /** Lines whose quantity the shop has reduced because of insufficient stock. */
  insufficientStockProducts?: readonly (CartEntry & { originQuantity?: number })[];
  /** The scroll position of the lines, at which the edit screen starts. */
  editCartScrollTo?: () => number;
  updateCartQuantity?: (edit: QuantityEdit) => void;
  undoRemovals?: () => void;
  undoWishlistMoves?: () => void;
  selectOne?: (choice: { code?: string; checked: boolean; isFA: boolean }) => void;
}
export const RowSettingsContext = createContext<RowSettings>({});
export const useRowSettings = () => useContext(RowSettingsContext);
