import type { TextKey } from '@/i18n';
import type { FlashSaleDetail } from '@/services/promotions/records';
import { checkTimeisAfter, checkTimeisBefore } from '@/utils/dates/DateUtils';
import { hasPeriod, hasQuota } from '../flashSale';

export interface Situation {
  isExpressDelivery: boolean;
  outOfStock: boolean;
  /** How the cart gets to the shopper; neither, while they have not said. */
  isHD: boolean;
  isCC: boolean;
  /** The product can be collected from a store. */
  isClickCollect: boolean;
  /** The product cannot come the way that the cart goes. */
  showDeliveryTagConly: boolean;
  /** The cart has a store to collect from. */
  storePickUpInfo?: unknown;
  /** No store has the product, so there is nothing to look up. */
  hideButton?: boolean;
  flashSaleDetail?: FlashSaleDetail;
}

/** What a footer that sells nothing says. */
interface Wording {
  kind: 'wording';
  text: TextKey;
  /** The cart's icon beside the text is crossed out. */
  activeFlashSale?: boolean;
  /** It is about the delivery method. */
  isSeperatedDelivery?: boolean;
}
export type FooterChoice =
  | { kind: 'cart' | 'outOfStock' | 'notAvailable' }
  | { kind: 'stores'; title: TextKey }
  | Wording;

const sell = (outOfStock: boolean) => ({ kind: outOfStock ? 'outOfStock' : 'cart' }) as const;
const only = (text: TextKey): Wording => ({ kind: 'wording', text, isSeperatedDelivery: true });

/** Why a flash sale prevents buying now, if it does. */
function flashSaleWording(sale: FlashSaleDetail = {}): Wording | undefined {
  if (!hasPeriod(sale)) return undefined;
  const isOver = checkTimeisAfter(sale.endDate);
  const hasBegun = !checkTimeisBefore(sale.startDate);
  if (hasBegun && !isOver && hasQuota(sale)) return undefined;
  const text = !hasBegun ? 'comingSoonLabel' : isOver ? 'endedLabel' : 'soldOutLabel';
  return { kind: 'wording', text: `goodsDetail.${text}`, activeFlashSale: hasBegun && !isOver && !hasQuota(sale) };
}

/** Decides what is at the foot of a product's page. */
export function chooseFooter(now: Situation): FooterChoice {
  const { outOfStock, isHD, isCC, isClickCollect } = now;
  if (now.isExpressDelivery) return sell(outOfStock);
  const wording = flashSaleWording(now.flashSaleDetail);
  if (wording) return wording;
  if (now.showDeliveryTagConly && isCC) return only('goodsDetail.homeDeliveryOnly');
  if (now.showDeliveryTagConly && isHD) return only('goodsDetail.clickAndCollectOnly');
  if (isHD) return sell(outOfStock);
  if (isCC && isClickCollect) {
    if (!now.storePickUpInfo && now.hideButton) return { kind: 'notAvailable' };
    return outOfStock ? { kind: 'stores', title: 'goodsDetail.CNCCheckAvailability' } : { kind: 'cart' };
  }
  return isClickCollect || !outOfStock ? { kind: 'cart' } : { kind: 'stores', title: 'goodsDetail.checkOtherStores' };
}
