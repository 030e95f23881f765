import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import { getImageSearch } from '@/services/scan/ScanApi';
import AppStore from '@/store/AppStore';

/** The recommendation service returns only codes, so the products are then loaded from the catalogue. */
async function fetchRecommendations(photo: string): Promise<readonly Product[]> {
  const codes = (await NexoClient.requestImageSearch(photo))?.top_10_similar_product_code;
  if (!codes) throw new Error();
  if (!codes.length) return [];
  const { products = [] } = await ProductApi.searchProductList({
    currentPage: 0,
    query: codes.map((code) => `BP_${code}`).join(' '),
    fields: 'FULL',
    pageSize: codes.length,
    curr: 'HKD',
    ignoreSort: true,
  });
  NexoClient.postNexoProductImpression(products);
  return products;
}

/** Searches with an image. The shop configures which of two services is used. */
export const searchByImage = (photo: string) =>
  AppStore.getState().base.buConfig?.IMAGE_SEARCH?.IMAGE_SEARCH_SEARCH_TYPE === 'NEXO'
    ? fetchRecommendations(photo)
    : getImageSearch({ image: photo });
