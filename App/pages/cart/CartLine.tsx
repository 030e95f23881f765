/*
 * Draws a line of the cart, with a stepper for the quantity and a link to similar products if it
 * is sold out. The stepper shows the quantity the store holds for the product code, and a change
 * goes out through batchAddProduct. Gifts get neither stepper nor link, just their quantity as
 * text.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { itemOfLine, ProductRow } from '@/components/cart/ProductRow';
import { useCartQuantity } from '@/components/cart/useCartQuantity';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { NumberStep } from '@/components/stepper';
import type { CartEntry, CartProduct } from '@/services/cart/records';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { getMaxAddToCartQuantity } from '@/utils/product/stock';
import { FindSimilar } from './FindSimilar';

const isSoldOut = (product: CartProduct) => cartEntryData(product, entryComponent.IS_OUTOFSTOCK) === true;

/** What cannot be had any more can still be taken out piece by piece. */
function limitOf(product: CartProduct, quantity: number) {
  // Undefined if the product sets no maximum, and the stepper then gets no limit from here. A
  // maximum of 0 has to be told apart from that.
  const maxOrderQuantity = cartEntryData(product, entryComponent.MAX_ORDER_QUANTITY);
  // The present quantity as the limit blocks adding but not removing: 5 pieces of a sold-out
  // product can become 4, not 6.
  if (isSoldOut(product) || maxOrderQuantity === 0) return quantity;
  return maxOrderQuantity && getMaxAddToCartQuantity({ ...product, maxOrderQuantity });
}

/**
 * Built once when the module loads and shared by the lines, for adding as well as for reporting.
 */
const itemListData = FAEventLogger.getGeneralItemListData('cartCartTab');

function LineStepper({ product, itemCode }: { product: CartProduct; itemCode: string }) {
  // The quantity comes from the store and not from the line, so it can be ahead of the cart that
  // the line was rendered from.
  const { value, valueUpdateTime } = useCartQuantity(itemCode);
  const change = (quantity: number) =>
    batchAddProduct(
      { data: product, itemListData },
      {
        itemCode,
        quantity,
        hideMsg: true,
        addToCartSuccess({ added = 0 }) {
          // `quantity` is the new total and `added` the difference, so the old total is what
          // remains: going from 3 to 5 adds 2, and 5 - 2 = 3.
          const editingQuantity = { qty: quantity, qtyRaw: quantity - added };
          // What goes out of the cart is reported wherever it was taken out.
          if (added > 0) FAEventLogger.sendCartItemUpdateEventHandler({ editingQuantity, data: product, itemListData });
        },
      },
    );
  return (
    <NumberStep
      itemCode={itemCode}
      size="small"
      rounded
      noAnimate
      garbage
      value={value}
      valueUpdateTime={valueUpdateTime}
      max={limitOf(product, value)}
      onChange={change}
      style={styles.stepper}
    />
  );
}

/** A line of the cart. Gifts come and go with what they belong to. */
export const CartLine = memo(({ line }: { line: CartEntry }) => {
  const navigation = useAppNavigation();
  const { product, isGwp, quantity } = line;
  const itemCode = product?.code;
  // A missing flag counts as no gift.
  const isGift = isGwp === true;
  return (
    <ProductRow
      {...itemOfLine(line)}
      quantity={isGift ? quantity : undefined}
      onPress={itemCode ? () => navigation.singlePush('ProductDetail', { itemCode }) : undefined}
    >
      {itemCode && !isGift && <LineStepper product={product} itemCode={itemCode} />}
      {product && !isGift && isSoldOut(product) && <FindSimilar product={product} />}
    </ProductRow>
  );
});

// The number can be tapped too.
const styles = StyleSheet.create({ stepper: { width: 124 } });
