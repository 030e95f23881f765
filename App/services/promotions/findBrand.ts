import { PromotionApi } from './PromotionApi';
import type { BrandDetail } from './records';

/** Brand details from the app's own back end. Links may contain the brand's name instead of its code. */
export async function findBrand(code: string): Promise<BrandDetail> {
  const named = /^\d+$/.test(code) ? undefined : await PromotionApi.getBrandCode(code).catch(() => undefined);
  const { data = {} } = await PromotionApi.getBrandDetail(named?.data?.brandCode || code);
  return data;
}
