import { InsiderService } from '@/analytics/insider/InsiderService';
import type { CartEntry, CartWsDTO } from '@/services/cart/records';
import { isExpressMode } from '@/utils/cart/modes';
import { cartEntryData, entryComponent } from '@/utils/cart/products';

/**
 * The lines reported so far, and their number in the last report. A changed line is a new object, so it is reported
 * again.
 */
const reportedEntries = new WeakSet<CartEntry>();
let count: number | undefined = -1;
let reportedCode: string | undefined;

/** Reports the cart's content to the marketing service, once for each change. */
export function reportCart(cart: CartWsDTO) {
  const { code, entries, subTotal, cashOrCreditPaidPrice } = cart;
  if (entries?.length === count && entries?.every((line) => reportedEntries.has(line)) !== false) return;
  // The service knows only the last cart. An empty express cart must not replace the usual one, which may have products.
  if (!entries?.length && isExpressMode(cart) && code !== reportedCode) return;
  reportedCode = code;
  count = entries?.length;
  for (const line of entries ?? []) reportedEntries.add(line);
  InsiderService.sendEvent('custom_cart_page_viewed', {
    total_cart_amount: subTotal?.value,
    total_pay_amount: cashOrCreditPaidPrice?.value,
    quantity: entries?.length,
  });
  if (!entries) return;
  const products = entries.map(({ product, totalPrice, quantity = 1 }) =>
    InsiderService.createNewProduct({
      code: product?.code ?? '',
      name: `${cartEntryData(product, entryComponent.PRODUCT_NAME) ?? ''}${cartEntryData(product, entryComponent.SIZE) ?? ''}`,
      taxonomy: [''],
      price: totalPrice?.value ?? '0',
      url: cartEntryData(product, entryComponent.IMAGE),
      currency: 'HKD',
      quantity,
    }),
  );
  InsiderService.visitCartPage(products);
}
