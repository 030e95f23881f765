import { PromotionApi } from './PromotionApi';
import type { BrandDetail } from './records';

/** The brand as the app's own back end shows it. Links may name it instead of its code. */
export async function findBrand(code: string): Promise<BrandDetail> {
  const named = /^\d+$/.test(code) ? undefined : await PromotionApi.getBrandCode(code).catch(() => undefined);
  const { data = {} } = await PromotionApi.getBrandDetail(named?.data?.brandCode || code);
  return data;
}
