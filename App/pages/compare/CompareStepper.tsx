import { withOnAddToCart, type AddToCartProps } from '@/components/cart/withOnAddToCart';
import { useCardStepper, useRaisedLimit } from '@/components/product/useCardStepper';
import { NumberStep } from '@/components/stepper';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { cartEntryData, entryComponent, getProductName } from '@/utils/cart/products';
import { getPlpCardItemCode } from '@/utils/listing/cells';
import { checkIsOutOfStock } from '@/utils/product/stock';

const changeAnimTime = (time: number) => void AppStore.dispatch(CartActions.changeAnimTime(time));

function Stepper({ data, onAddToCart }: { data: Product } & AddToCartProps) {
  const itemCode = getPlpCardItemCode(data);
  const quantity = useCardStepper(itemCode, { data, isUnreported: true }, onAddToCart);
  const raiseLimit = useRaisedLimit(itemCode);
  const max = cartEntryData(data, entryComponent.MAX_ORDER_QUANTITY);
  return (
    <NumberStep
      itemCode={itemCode}
      productName={getProductName(data)}
      size="small"
      theme={checkIsOutOfStock(data) ? 'red' : 'white'}
      {...quantity}
      min={0}
      max={raiseLimit(max && Math.max(0, max))}
      disabled={max === 0 || cartEntryData(data, entryComponent.STOCK_LEVEL) === 0}
      garbage
      autoExpand
      greyBackground
      onChangeAnimTime={changeAnimTime}
    />
  );
}

/** Adds a compared product to the cart. */
export const CompareStepper = withOnAddToCart<{ data: Product }>(Stepper);
