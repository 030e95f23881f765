import type { StyleProp, ViewStyle } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { BuyAgainAddToCart } from '@/components/product/BuyAgainAddToCart';
import { StockAlarm } from '@/components/wishlist';
import type { CartProduct } from '@/services/cart/records';
import { cartEntryData, entryComponent } from '@/utils/cart/products';

/** What past purchases are called in reports. */
export const PURCHASES = FAEventLogger.getGeneralItemListData('myAccountViewAllProduct');

interface Props {
  product: CartProduct;
  /** Its place in the list, for reports. */
  index?: number;
  style?: StyleProp<ViewStyle>;
}

/** Puts a product of a past purchase into the cart, or tells the member when there is some again. */
export function BuyAgain({ product, index, style }: Props) {
  const isOut = cartEntryData(product, entryComponent.IS_OUTOFSTOCK) === true;
  return isOut ? (
    <StockAlarm data={product} itemCode={product.code ?? ''} comeFrom="PurchaseItem" toastBottom style={style} />
  ) : (
    <BuyAgainAddToCart
      data={product}
      itemIndex={index}
      itemListData={PURCHASES}
      comeFrom="PurchasedItem"
      numberStepStyle={style}
    />
  );
}
