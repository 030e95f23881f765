import { stripBpPrefix } from '@/utils/cart/ids';

/** As long (ms) as a page takes to be taken down here and drawn there, also on a slow device. */
const MOVE = 1500;
let moving: { product: string; until: number } | undefined;

/**
 * When a window gets or loses the room for two panes, the page of the product that is open is made again in its new
 * place. What the shopper has done on it moves along.
 */
export const movePage = ({ itemCode }: { itemCode: string }) =>
  void (moving = { product: stripBpPrefix(itemCode), until: Date.now() + MOVE });

export const isPageMoving = (itemCode = '') =>
  moving !== undefined && moving.product === stripBpPrefix(itemCode) && Date.now() < moving.until;
