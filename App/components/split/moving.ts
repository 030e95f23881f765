import { stripBpPrefix } from '@/utils/cart/ids';

/** How long (ms) a page takes to unmount and mount again, even on a slow device. */
const MOVE_DURATION = 1500;
let movingProduct: { product: string; until: number } | undefined;

/**
 * Call this when a product page moves into or out of the pane beside a list. It is mounted again there, but keeps what
 * the shopper has done on it.
 */
export const markPageMoving = ({ itemCode }: { itemCode: string }) => {
  movingProduct = { product: stripBpPrefix(itemCode), until: Date.now() + MOVE_DURATION };
};

export const isPageMoving = (itemCode = '') =>
  movingProduct !== undefined && movingProduct.product === stripBpPrefix(itemCode) && Date.now() < movingProduct.until;
