import { get } from '@/services/http/commerce';
import type { BrandRecord } from '@/services/product/searchRecords';

export const BrandApi = {
  /** The brands with these codes, which have commas between them. */
  getBrandList: (params: { codes: string }) => get<{ brands?: readonly BrandRecord[] }>(['brands'], params),
};
