import type { TextKey } from '@/i18n';
import type { FlashSaleDetail } from '@/services/promotions/records';
import { checkTimeisAfter, checkTimeisBefore } from '@/utils/dates/DateUtils';
import { hasSalePeriod, hasSaleQuota } from '../flashSale';

export interface FooterConditions {
  isExpressDelivery: boolean;
  outOfStock: boolean;
  /** The delivery method of the cart. Both are false until the shopper has chosen one. */
  isHD: boolean;
  isCC: boolean;
  /** The product can be collected from a store. */
  isClickCollect: boolean;
  /** The product is only available with the other delivery method. */
  showDeliveryTagConly: boolean;
  /** The store that the cart is collected from. */
  storePickUpInfo?: unknown;
  /** No store has the product, so there is nothing to look up. */
  hideButton?: boolean;
  flashSaleDetail?: FlashSaleDetail;
}

/** A footer that only shows a text. */
interface Wording {
  kind: 'wording';
  text: TextKey;
  /** Shows a crossed-out cart beside the text. */
  activeFlashSale?: boolean;
  /** Whether the text is about the delivery method. */
  isSeperatedDelivery?: boolean;
}
export type FooterChoice =
  | { kind: 'cart' | 'outOfStock' | 'notAvailable' }
  | { kind: 'stores'; title: TextKey }
  | Wording;

const cartOrOutOfStock = (outOfStock: boolean) => ({ kind: outOfStock ? 'outOfStock' : 'cart' }) as const;
const separateDelivery = (text: TextKey): Wording => ({ kind: 'wording', text, isSeperatedDelivery: true });

/** Why a flash sale currently prevents buying, if it does. */
function flashSaleWording(sale: FlashSaleDetail = {}): Wording | undefined {
  if (!hasSalePeriod(sale)) return undefined;
  const isOver = checkTimeisAfter(sale.endDate);
  const hasBegun = !checkTimeisBefore(sale.startDate);
  if (hasBegun && !isOver && hasSaleQuota(sale)) return undefined;
  const text = !hasBegun ? 'comingSoonLabel' : isOver ? 'endedLabel' : 'soldOutLabel';
  return { kind: 'wording', text: `goodsDetail.${text}`, activeFlashSale: hasBegun && !isOver && !hasSaleQuota(sale) };
}

export function chooseFooter(conditions: FooterConditions): FooterChoice {
  const { outOfStock, isHD, isCC, isClickCollect } = conditions;
  if (conditions.isExpressDelivery) return cartOrOutOfStock(outOfStock);
  const wording = flashSaleWording(conditions.flashSaleDetail);
  if (wording) return wording;
  if (conditions.showDeliveryTagConly && isCC) return separateDelivery('goodsDetail.homeDeliveryOnly');
  if (conditions.showDeliveryTagConly && isHD) return separateDelivery('goodsDetail.clickAndCollectOnly');
  if (isHD) return cartOrOutOfStock(outOfStock);
  if (isCC && isClickCollect) {
    if (!conditions.storePickUpInfo && conditions.hideButton) return { kind: 'notAvailable' };
    return outOfStock ? { kind: 'stores', title: 'goodsDetail.CNCCheckAvailability' } : { kind: 'cart' };
  }
  return isClickCollect || !outOfStock ? { kind: 'cart' } : { kind: 'stores', title: 'goodsDetail.checkOtherStores' };
}
