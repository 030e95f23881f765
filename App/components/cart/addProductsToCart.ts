import type { AnyItemListRef } from '@/analytics/events/records';
import { Loading } from '@/components/loading/Loading';
import { I18n } from '@/i18n';
import type { CartProduct } from '@/services/cart/records';
import { supportsCartDelivery } from '@/utils/cart/delivery';
import { stripBpPrefix } from '@/utils/cart/ids';
import { cartEntryData } from '@/utils/cart/products';
import { showCartMessage } from './addedToast';
import { batchAddProduct, getBatchAddProductParamWithItem } from './batchAddProduct';
import { promptForDeliveryIfNeeded } from './promptForDeliveryIfNeeded';

export interface Goods {
  product?: CartProduct;
  /** Defaults to 1. */
  quantity?: number;
}

/** Merges lines of the same product, and adds up their quantities: a purchase can have it in several lines. */
function together(goods: readonly Goods[]) {
  const all = new Map<string, { product: CartProduct; pieces: number }>();
  for (const { product = {}, quantity = 1 } of goods) {
    // Products sold only in stores have no code. They are listed among the unavailable ones.
    const key = stripBpPrefix(product.code ?? '') || product.name;
    if (key && quantity > 0) all.set(key, { product, pieces: quantity + (all.get(key)?.pieces ?? 0) });
  }
  return [...all.values()];
}

/** The request that adds the product to what the cart holds; empty if it is not available. */
function requestFor({ product, pieces }: { product: CartProduct; pieces: number }, comeFrom: string) {
  const one = getBatchAddProductParamWithItem(product, comeFrom);
  if (!one || cartEntryData(product, 'outOfStock') || !supportsCartDelivery(product)) return [];
  return { product, pieces, request: { ...one, quantity: one.quantity - 1 + pieces } };
}
type Wanted = Exclude<ReturnType<typeof requestFor>, readonly never[]>;

/** Resolves with the quantity added, or with undefined if none was and the shopper has been told why. */
const add = ({ product: data, pieces, request }: Wanted, itemListData?: AnyItemListRef) =>
  new Promise<number | undefined>((end) => {
    const outcomes = {
      addToCartSuccess: ({ added = pieces }) => end(added),
      onFailure: (held: number) => end(held - (request.quantity - pieces)),
      addToCartFailure: () => end(undefined),
    };
    const context = { data, itemListData, comeFrom: request.comeFrom };
    batchAddProduct(context, { ...request, ...outcomes, hideMsg: true }, { isImmediate: true });
  });

/** How many products a message lists by name. The others are counted. */
const NAMED = 3;

function tell(hasAdded: boolean, missing: readonly CartProduct[]) {
  const more = missing.length - NAMED;
  const text = [
    ...(hasAdded ? [I18n.t('numberStep.addedToCart')] : []),
    ...(missing.length ? [I18n.t('cart.notAdded')] : []),
    ...missing.slice(0, NAMED).map((product) => cartEntryData(product, 'name')),
    ...(more > 0 ? [`+ ${more}`] : []),
  ];
  showCartMessage(text.join('\n'), { leadsToCart: hasAdded, duration: missing.length ? 5000 : undefined });
}

/**
 * Adds a list of products to the cart, on top of what it holds, and names those that were not available. A shopper who
 * has not chosen a delivery place is asked first. Resolves with false if all requests failed, so that the caller can
 * offer a retry.
 */
export async function addProductsToCart(goods: readonly Goods[], comeFrom: string, itemListData?: AnyItemListRef) {
  const all = together(goods);
  const wanted = all.flatMap((one) => requestFor(one, comeFrom));
  const [first, ...others] = wanted.map(({ request }) => request);
  if (first && promptForDeliveryIfNeeded({ ...first, others })) return true;
  Loading.show(true, true);
  const added = await Promise.all(wanted.map((one) => add(one, itemListData)));
  Loading.hidden();
  if (first && added.every((pieces) => pieces === undefined)) return false;
  const isWhole = ({ product }: { product: CartProduct }) =>
    wanted.some((one, at) => one.product === product && (added[at] ?? 0) >= one.pieces);
  tell(
    added.some((pieces = 0) => pieces > 0),
    all.filter((one) => !isWhole(one)).map(({ product }) => product),
  );
  return true;
}
