import type { StyleProp, ViewStyle } from 'react-native';
import type { Product } from '@/services/product/records';

export interface HeartProps {
  data?: Product;
  /** Used when `data` has no code. */
  itemCode?: string | number;
  /** Opens the screen's `AddToModalForm`. */
  setShowModal: (show: boolean) => void;
  /** Tells that sheet which product it is about. */
  setItemCode?: (code: string) => void;
  setCurrentItem?: (product: Product | undefined) => void;
  itemListData?: { item_list_id?: string; item_list_name?: string };
  itemIndex?: string;
  searchType?: string;
  logFrom?: 'mylist' | 'buyitagain' | 'recentlyview' | 'notifyme';
  /** The kind of screen, for the way back after a login. */
  cameFrom?: string;
  style?: StyleProp<ViewStyle>;
  heartStyle?: StyleProp<ViewStyle>;
}

/** Puts a product on a wishlist: a member picks the list, a guest logs in first. */
export const Heart = (_props: HeartProps) => null;
