import type { Product } from '@/services/product/records';
import { multiBuyText } from '@/utils/product/card';

export interface OfferTag {
  text: string;
  /** An offer for members, an offer for all shoppers, or a further one if the shop shows several. */
  variant: 'member' | 'offer' | 'other';
}

/** The offers in a product's row. Those for members take precedence. */
export function offerTags(product: Product, showsSeveral: boolean): OfferTag[] {
  const { zuduFirstMemberMultiBuyDatas: memberTiers = [], zuduFirstMultiBuyDatas: generalTiers = [] } = product;
  const { topPromotion, promotionFirstTag, promotionTags = [] } = product;
  const [offer] = memberTiers.length ? memberTiers : generalTiers;
  const tagStyle = memberTiers.length ? 'member' : 'offer';
  const several = multiBuyText(offer);
  const badge = topPromotion?.badge?.description;
  if (!showsSeveral) {
    if (several) return [{ text: several, variant: tagStyle }];
    const text = badge || promotionFirstTag;
    return text ? [{ text, variant: 'offer' }] : [];
  }
  const others = promotionTags.map(({ name = '' }): OfferTag => ({ text: name, variant: 'other' }));
  const main: OfferTag[] = offer ? [{ text: several || badge || '', variant: tagStyle }] : [];
  return [...main, ...others].slice(0, 2).filter(({ text }) => text);
}

/** The offers in a row of the list `comeFrom`. */
export function listedTags(product: Product, comeFrom: string, showsSeveral: boolean) {
  if (comeFrom === 'cartWishList') return [];
  const promotion = offerTags({ promotionFirstTag: product.promotionFirstTag }, false);
  if (comeFrom === 'mylist') {
    // A suggested product shows its promotion next to a price for several items.
    const tags = [...offerTags({ ...product, promotionTags: [] }, true), ...promotion];
    // An offer without such a price can have the promotion's text.
    return tags.filter(({ text }, index) => text !== tags[index - 1]?.text);
  }
  const hasOnlyPromotion = comeFrom === 'notifyme' ? !showsSeveral : ['cartBuyAgainList', 'receipt'].includes(comeFrom);
  return hasOnlyPromotion ? promotion : offerTags(product, showsSeveral);
}
