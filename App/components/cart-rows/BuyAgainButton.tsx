import type { StyleProp, ViewStyle } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { BuyAgainAddToCart } from '@/components/product/BuyAgainAddToCart';
import { StockAlarm } from '@/components/wishlist';
import type { CartProduct } from '@/services/cart/records';
import { cartEntryData, entryComponent } from '@/utils/cart/products';

/** Identifies the list of past purchases in analytics. */
export const PURCHASES_LIST_DATA = FAEventLogger.getGeneralItemListData('myAccountViewAllProduct');

/** Analytics have no name for the list of a receipt's products. */
const ANALYTICS = {
  PurchasedItem: { itemListData: PURCHASES_LIST_DATA },
  storeReceipt: { isUnreported: true },
};

interface Props {
  product: CartProduct;
  /** Position in the list, for analytics. */
  index?: number;
  /** The kind of purchase: an order, or a receipt from a store. */
  comeFrom?: keyof typeof ANALYTICS;
  style?: StyleProp<ViewStyle>;
}

/** Adds a product of a past purchase to the cart or, if it is sold out, offers to notify the member when it is back. */
export function BuyAgainButton({ product, index, comeFrom = 'PurchasedItem', style }: Props) {
  const isOut = cartEntryData(product, entryComponent.IS_OUTOFSTOCK) === true;
  return isOut ? (
    <StockAlarm data={product} itemCode={product.code ?? ''} comeFrom="PurchaseItem" toastBottom style={style} />
  ) : (
    <BuyAgainAddToCart
      data={product}
      itemIndex={index}
      {...ANALYTICS[comeFrom]}
      comeFrom={comeFrom}
      numberStepStyle={style}
    />
  );
}
