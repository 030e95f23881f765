import { createContext, useContext } from 'react';
import type { CartEntry } from '@/services/cart/records';
import type { QuantityEdit } from '@/utils/cart/removals';

/** What a list tells its rows. It must stay the same record, or every row is redrawn. */
export interface RowPlace {
  /** On the edit screen changes are collected; in the second way lines are only ticked. */
  cameFrom?: 'CartEdit' | 'RemoveOrWishlist';
  /** Rows of shared lists and past orders are read-only. */
  comeFrom?: 'ShareList' | 'PurchasedItem';
  /** The products that can be collected within the hour. */
  stockFulfillment?: {
    stockFulfilmentList?: readonly { deliveryMode?: string; productCodes?: string | readonly string[] }[];
  };
  /** Lines that the shop has reduced because there was not enough in stock. */
  insufficientStockProducts?: readonly (CartEntry & { originQuantity?: number })[];
  /** How far the lines are scrolled, for the edit screen to begin there. */
  editCartScrollTo?: () => number;
  updateCartQuantity?: (edit: QuantityEdit) => void;
  undoRemovals?: () => void;
  undoWishlistMoves?: () => void;
  selectOne?: (choice: { code?: string; checked: boolean; isFA: boolean }) => void;
}
export const RowPlaceContext = createContext<RowPlace>({});
export const useRowPlace = () => useContext(RowPlaceContext);
