import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import { dismissSheets } from '@/components/sheet/SheetHost';
import { addProductToWishlist } from '@/components/wishlist/addToWishlist';
import { WishlistPicker } from '@/components/wishlist/WishlistPicker';
import type { CartProduct } from '@/services/cart/records';
import AddToCartSourceLabels from '@/utils/cart/AddToCartSourceLabels';
import { stripBpPrefix } from '@/utils/cart/ids';

interface Props {
  product: CartProduct;
  /** Called once the product is on a list. */
  onOK: () => void;
  onClosed: () => void;
  comeFrom?: 'CartOOS';
}

/** Adds a product to one of the member's lists. The caller can then remove it from the cart. */
export function CartWishListSheet({ product, onOK, onClosed, comeFrom }: Props) {
  const itemCode = stripBpPrefix(product.code ?? '');
  const chooseList = async (code: string, isNew: boolean) => {
    Loading.show(true, true);
    const form = { itemCode, showModal: true, setShowModal: dismissSheets, onOk: onOK };
    const isThere = await addProductToWishlist(form, code);
    Loading.hidden();
    if (!isThere || isNew) return;
    const label = comeFrom === 'CartOOS' ? AddToCartSourceLabels.CART_UNAVAILABLE : '';
    NexoClient.postAddToWishlistEvent(product, undefined, { recommendation_id: '' });
    UxcamEvents.addToWishlistEvent({ productName: product.name, price: product.zuduPrice?.value }, label);
  };
  return <WishlistPicker onChoose={chooseList} onClosed={onClosed} />;
}
