import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ApiError } from '@/services/http/options';
import { ProductApi, type ProductSearch } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';

/** Searches for products that a page can do without. An error is only reported, and returns an empty list. */
export async function findProducts(search: ProductSearch): Promise<readonly Product[]> {
  try {
    return (await ProductApi.searchProductList(search)).products ?? [];
  } catch (error) {
    const { message, code } = error as ApiError;
    FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
    return [];
  }
}
