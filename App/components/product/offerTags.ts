import type { Product } from '@/services/product/records';
import { multiBuyText } from '@/utils/product/card';

export interface OfferTag {
  text: string;
  /** An offer for members, an offer for all shoppers, or a further one if the shop shows several. */
  look: 'member' | 'offer' | 'other';
}

/** The offers in a product's row. Those for members take precedence. */
export function offerTags(product: Product, showsSeveral: boolean): OfferTag[] {
  const { zuduFirstMemberMultiBuyDatas: own = [], zuduFirstMultiBuyDatas: general = [] } = product;
  const { topPromotion, promotionFirstTag, promotionTags = [] } = product;
  const [offer] = own.length ? own : general;
  const look = own.length ? 'member' : 'offer';
  const several = multiBuyText(offer);
  const badge = topPromotion?.badge?.description ?? '';
  const tags: OfferTag[] = showsSeveral
    ? [
        { text: offer ? several || badge : '', look },
        ...promotionTags.slice(0, offer ? 1 : 2).map(({ name = '' }) => ({ text: name, look: 'other' as const })),
      ]
    : [several ? { text: several, look } : { text: badge || (promotionFirstTag ?? ''), look: 'offer' }];
  return tags.filter(({ text }) => text);
}
