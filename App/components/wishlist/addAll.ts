import { showCartMessage } from '@/components/cart/addedToast';
import { batchAddProduct, getBatchAddProductParamWithItem } from '@/components/cart/batchAddProduct';
import { I18n } from '@/i18n';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import CartActions from '@/store/cart/slice';
import { checkZuduSupportedDeliveryMethod, isDeliveryUndecided } from '@/utils/cart/delivery';
import { isCC, isHD } from '@/utils/cart/modes';
import { getFullProductName } from '@/utils/product/names';
import { checkIsOutOfStock } from '@/utils/product/stock';

/** So many products are named in a message, and the others counted. */
const NAMED = 3;

function canBeHad(product: Product) {
  const { currentCart } = AppStore.getState().cart;
  return !checkIsOutOfStock(product) && checkZuduSupportedDeliveryMethod(product, isHD(currentCart), isCC(currentCart));
}

/** Adds one more piece, and tells whether it is in the cart, or else whether the shopper has been told why nothing is. */
const addOne = (data: Product, request: AddToCartParams) =>
  new Promise<'added' | 'refused' | 'failed'>((resolve) => {
    const outcomes = {
      addToCartSuccess: () => resolve('added'),
      onFailure: (held: number) => resolve(held >= request.quantity ? 'added' : 'refused'),
      addToCartFailure: () => resolve('failed'),
    } satisfies Partial<AddToCartParams>;
    const { comeFrom } = request;
    batchAddProduct({ data, comeFrom }, { ...request, ...outcomes, hideMsg: true }, { isImmediate: true });
  });

/**
 * Puts one more piece of each product into the cart, and says once what is there now and what could not be had. Who has
 * not said yet where the goods go is asked for that first.
 */
export async function addAll(products: readonly Product[], comeFrom: string) {
  const wanted = products.flatMap((product) => {
    const request = canBeHad(product) && getBatchAddProductParamWithItem(product, comeFrom);
    return request ? { product, request } : [];
  });
  const [first, ...others] = wanted.map(({ request }) => request);
  if (first && isDeliveryUndecided()) {
    AppStore.dispatch(CartActions.setAddItemCache({ ...first, others }));
    AppStore.dispatch(CartActions.setCurrentPage(currentRoute() ?? {}));
    NavigationService.navigate('Delivery', { comeFrom: 'selectModalHD' });
    return;
  }
  const outcomes = await Promise.all(wanted.map(({ product, request }) => addOne(product, request)));
  if (first && outcomes.every((outcome) => outcome === 'failed')) return;
  const added = wanted.filter((_, at) => outcomes[at] === 'added').map(({ product }) => product);
  const missing = products.filter((product) => !added.includes(product)).map(getFullProductName);
  const [named, more] = [missing.slice(0, NAMED), missing.length - NAMED];
  const text = [
    ...(added.length ? [I18n.t('numberStep.addedToCart')] : []),
    ...(missing.length ? [I18n.t('wishlist.notAdded'), ...named] : []),
    ...(more > 0 ? [`+ ${more}`] : []),
  ];
  showCartMessage(text.join('\n'), { leadsToCart: added.length > 0, duration: missing.length ? 5000 : undefined });
}
