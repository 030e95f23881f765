import type { Product } from '@/services/product/records';
import { multiBuyText } from '@/utils/product/card';

export interface OfferTag {
  text: string;
  /** What several pieces cost members, what they cost everybody, and any other offer where a shop shows several. */
  look: 'member' | 'offer' | 'other';
}

/** What a row says of the product's offers. Members have offers of their own, which come first. */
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
