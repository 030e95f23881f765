import { stripBpPrefix } from '@/utils/cart/ids';

/** How long (ms) a page takes to unmount and mount again, even on a slow device. */
const MOVE = 1500;
let moving: { product: string; until: number } | undefined;

/**
 * Call this when a product page moves into or out of the pane beside a list. It is mounted again there, but keeps what
 * the shopper has done on it.
 */
export const markPageMoving = ({ itemCode }: { itemCode: string }) => {
  moving = { product: stripBpPrefix(itemCode), until: Date.now() + MOVE };
};

export const isPageMoving = (itemCode = '') =>
  moving !== undefined && moving.product === stripBpPrefix(itemCode) && Date.now() < moving.until;
