/*
 * Merges the lines of a past purchase by product, drops what is sold out and then takes one of
 * three ways: it says that nothing can be had, parks the goods and opens the delivery choice, or
 * adds them and waits for all the answers. Each answer becomes the share of the wanted pieces that
 * arrived, and these shares decide the closing message. Quantities are passed on as new totals,
 * not as increments, so each starts from what the cart holds.
 */
import type { AnyList } from '@/analytics/events/records';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { Loading } from '@/components/loading/Loading';
import { palette } from '@/components/theme';
import { GoToCartToastActionButton } from '@/components/toast/GoToCartToastActionButton';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { CartProduct } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { isExpressNow, quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { isDeliveryUndecided } from '@/utils/cart/delivery';
import { withoutPrefix } from '@/utils/cart/ids';
import { cartEntryData, entryComponent } from '@/utils/cart/products';

export interface Goods {
  product?: CartProduct;
  quantity?: number;
}

/** Each product once, with all its pieces: a purchase can have it in several lines. */
function together(goods: readonly Goods[]) {
  const all = new Map<string, { itemCode: string; data: CartProduct; pieces: number }>();
  for (const { product = {}, quantity = 0 } of goods) {
    if (!product.code || quantity <= 0) continue;
    // Codes with and without a prefix must meet under one key: 1 of 301000 and 2 of BP_301000
    // become one item with 3 pieces. The product data of the last line is kept.
    const itemCode = withoutPrefix(product.code);
    all.set(itemCode, { itemCode, data: product, pieces: quantity + (all.get(itemCode)?.pieces ?? 0) });
  }
  return [...all.values()];
}

const say = (text: string, leadsToCart: boolean) =>
  Toast.show(
    text,
    {
      duration: leadsToCart ? 3500 : 2000,
      position: Toast.positions.ABOVE_BOTTOMBAR,
      backgroundColor: palette.dark,
      isExpress: isExpressNow(AppStore.getState()),
    },
    { navigation: 'buyItAgain' },
    undefined,
    undefined,
    leadsToCart ? <GoToCartToastActionButton /> : undefined,
  );

/** Puts what was bought before into the cart, on top of what that holds, and says what could not be had. */
export async function buyAgain(goods: readonly Goods[], itemListData?: AnyList) {
  const all = together(goods);
  // `all` is still needed below, because sold-out products count as missing in the message.
  const wanted = all.filter(({ data }) => cartEntryData(data, entryComponent.IS_OUTOFSTOCK) !== true);
  if (!wanted.length) {
    say(I18n.t('order.history.oos'), false);
    return;
  }
  const comeFrom = 'buyItAgain';
  if (isDeliveryUndecided()) {
    // `first` is never undefined here, since an empty `wanted` has already returned.
    const [first, ...others] = wanted.map(({ itemCode, pieces }) => ({
      itemCode,
      quantity: quantityOf(AppStore.getState(), itemCode) + pieces,
      comeFrom,
    }));
    // Read before the navigation, which would change the current route. Both dispatches also come
    // first, so the goods and the way back are stored when the next page opens.
    const { name, params } = currentRoute() ?? {};
    AppStore.dispatch(CartActions.setAddItemCache({ ...first, others }));
    AppStore.dispatch(CartActions.setCurrentPage({ name, params }));
    NavigationService.navigate('Delivery', { comeFrom: 'selectModalHD' });
    return;
  }
  // The promise never rejects. It ends through one of the three callbacks with a share, where 1
  // means that all pieces arrived, so one failing product doesn't cut short the wait for the
  // others.
  const add = ({ itemCode, data, pieces }: (typeof wanted)[number]) =>
    new Promise<number>((end) => {
      const before = quantityOf(AppStore.getState(), itemCode);
      const request = {
        itemCode,
        quantity: before + pieces,
        comeFrom,
        hideMsg: true,
        addToCartSuccess: ({ added = pieces }) => end(added / pieces),
        // Here `held` is a total for the cart. With 2 before, 4 wanted and 3 held, the share is 1
        // / 4; `Math.max` keeps it from going below 0.
        onFailure: (held: number) => end(Math.max(0, held - before) / pieces),
        addToCartFailure: () => end(0),
      };
      batchAddProduct({ data, itemListData, comeFrom }, request, { isImmediate: true });
    });
  Loading.show(true, true);
  const shares = await Promise.all(wanted.map(add));
  Loading.hidden();
  // Counts products, not pieces. Of three products with one sold out and shares of 1 and 0, 3 - 1
  // = 2 are missing.
  const missing = all.length - shares.filter((share) => share >= 1).length;
  // When every share is 0, neither branch applies and nothing is said here.
  if (!missing) say(I18n.t('numberStep.addedToCart'), true);
  else if (shares.some((share) => share > 0)) say(I18n.t('order.partlyAdded', { n: missing }), true);
}
