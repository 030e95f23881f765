import type { CartWsDTO } from '@/services/cart/records';
import type { ModuleItem } from '@/services/home/records';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import { isCC } from '@/utils/cart/modes';
import type { Stock } from './tileProducts';

const HOME: Stock = { stockDeliveryMode: 'HomeDelivery' };

/** Where the products have to be in stock. */
export function getDealsPickedDeliveryParams(cart?: CartWsDTO): Stock {
  if (!isCC(cart)) return HOME;
  const storeNumber = cart?.pickupStore?.zuduStoreNumber;
  return { stockDeliveryMode: 'ClickAndCollect', ...(storeNumber && { storeNumber }) };
}

/** Codes arrive as a list, or as one string. */
export function getProductCodes(value: unknown): readonly string[] {
  if (typeof value === 'string') return value.split(/[\s,]+/).filter(Boolean);
  return Array.isArray(value) ? value.map(String).filter(Boolean) : [];
}

/** The default number of products in a tab. */
const DEFAULT_COUNT = 20;
export const carouselLimitOf = ({ productsInCarouselLimit }: Pick<ModuleItem, 'productsInCarouselLimit'>) => {
  const limit = Number(productsInCarouselLimit);
  return limit > 0 ? limit : DEFAULT_COUNT;
};

async function search(request: object, stock: Stock): Promise<readonly Product[]> {
  const answer = await ProductApi.searchProductList({
    currentPage: 0,
    fields: 'PRODUCT_CAROUSEL',
    filterOOS: true,
    ...request,
    ...stock,
  });
  return normalizeSearchResult(answer).products ?? [];
}

/** The server accepts at most this many codes in one search. */
const MAX_CODES = 50;

export async function hydrateProductCodes(codes: readonly string[], pageSize: number, params: Stock) {
  const query = [...new Set(codes)].slice(0, MAX_CODES).join(' ');
  return query ? search({ pageSize, query, ignoreSort: true, productCodeOnly: true }, params) : [];
}

/** Answers may be wrapped in another `data` field. */
const unwrapData = <T extends object>(answer: T & { data?: T }) => answer.data ?? answer;
const codesIn = (deals: readonly { products?: unknown }[] = []) =>
  deals.flatMap(({ products }) => getProductCodes(products));

type Deals = Pick<ModuleItem, 'categoryLevel' | 'solrQuery' | 'productCodes' | 'productsInCarouselLimit'>;
/**
 * The products of a tab: those with a kind of offer, the results of a search, or those that the shop's staff have
 * named.
 */
export async function loadDealsPickedProducts(tab: Deals, deliveryParams = HOME) {
  const pageSize = carouselLimitOf(tab);
  const kind = String(tab.categoryLevel ?? '')
    .toLowerCase()
    .replace(/[\s-]+/g, '_');
  if (kind === 'multi_buy' || kind === 'multibuy') {
    const { zuduMultiBuys, zuduMultibuys } = unwrapData(await PromotionApi.getDealsPickedMultiBuy());
    return hydrateProductCodes(codesIn(zuduMultiBuys ?? zuduMultibuys), pageSize, deliveryParams);
  }
  if (kind === 'free_gift' || kind === 'freegift') {
    const { zuduFreeGifts } = unwrapData(await PromotionApi.getDealsPickedFreeGift());
    return hydrateProductCodes(codesIn(zuduFreeGifts), pageSize, deliveryParams);
  }
  return tab.solrQuery
    ? search({ pageSize, query: tab.solrQuery }, deliveryParams)
    : hydrateProductCodes(getProductCodes(tab.productCodes), pageSize, deliveryParams);
}
