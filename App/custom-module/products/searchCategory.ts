import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ShowProducts } from '@/components/product/row/useLatestLoad';
import type { CartWsDTO } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import AppStore from '@/store/AppStore';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import { cncDeliveryMode, DeliveryModeType } from '@/utils/cart/modes';
import { SortType } from '@/utils/listing/SortType';

const { expressPickUp, selfPickUp, homeDelivery } = cncDeliveryMode;
const isOneOf = (code: string | undefined, ...modes: string[]) => modes.includes(code ?? '');

/** Where the products of a category have to be in stock. */
export function findDeliveryParam({ deliveryMode, pickupStore, selectedDistrict }: CartWsDTO) {
  if (isOneOf(deliveryMode?.code, expressPickUp, selfPickUp) && pickupStore)
    return { storeNumber: pickupStore.zuduStoreNumber };
  return isOneOf(deliveryMode?.code, DeliveryModeType.HDE, homeDelivery) && selectedDistrict
    ? { district: selectedDistrict }
    : {};
}

/** One of the subcategories of a category. */
export interface Subcategory {
  categoryCode?: string;
  /** A part that stands for several categories shows the module's whole category. */
  subCategoryCodes?: readonly string[];
}

/** The best sellers of a category, or of one part of it. */
export async function searchCategory(categoryCode: string | undefined, part: Subcategory, show: ShowProducts) {
  const narrower = part.subCategoryCodes ? '' : `:category:${part.categoryCode}`;
  try {
    const answer = await ProductApi.searchProductList({
      pageSize: 6,
      query: `::allCategories:${categoryCode}${narrower}`,
      fields: 'FULL',
      curr: 'HKD',
      sort: SortType.Popularity,
      filterOOS: true,
      ...findDeliveryParam(AppStore.getState().cart.currentCart),
    });
    show(normalizeSearchResult(answer).products ?? []);
  } catch (error) {
    const { message, code } = error as ApiError;
    FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
  }
}
