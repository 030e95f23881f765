import { get } from '@/services/cart/requests';
import { withoutPrefix } from '@/utils/cart/ids';
import type { FlashSale } from './records';

export const PromotionApi = {
  getFlashSaleGoodsDetail: (itemCode: string) =>
    get<FlashSale>(['products', withoutPrefix(itemCode), 'flashSale'], { fields: 'FULL', curr: 'HKD' }),
};
