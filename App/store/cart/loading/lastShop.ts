import { isScreenOpen, NavigationService } from '@/navigation/NavigationService';
import { reloadProofStorage } from '@/platform/reload';
import type { CartUsage, CartWsDTO } from '@/services/cart/records';
import { isExpressMode } from '@/utils/cart/modes';

const SHOP_KEY = 'shop';
const EXPRESS = 'EXPRESS';

let isKnown = false;
/** Call with each cart that becomes the current one. */
export function rememberShop(cart: CartWsDTO) {
  isKnown = true;
  reloadProofStorage.keep(SHOP_KEY, isExpressMode(cart) ? EXPRESS : '');
}

/** Whether the page that was reloaded belonged to the express shop. */
export const wasInExpressShop = () => reloadProofStorage.recall(SHOP_KEY) === EXPRESS;

/** Whether the focused page is that of the usual tabs, which never belong to the express shop. */
export const areStandardTabsFocused = () =>
  NavigationService.navigationRef.isReady() &&
  NavigationService.navigationRef.getRootState()?.routes.at(-1)?.name === 'Tab';

/**
 * The kind of cart to load first. URLs of the express shop need the express cart. After a reload, pages that both shops
 * have, such as a product or the checkout, stay in the shop that the shopper was in.
 */
export function initialCartUsage(): CartUsage {
  const isStandard = areStandardTabsFocused() || isScreenOpen('Cart');
  const isExpress = isScreenOpen('ExpressTabs') || (!isStandard && wasInExpressShop());
  return isExpress && !isKnown ? EXPRESS : 'STANDARD';
}
