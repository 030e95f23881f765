import type { PriceValue } from '@/services/cart/records';
import type { Product } from '@/services/product/records';
import { flashSalePriceOf, markDownPriceOf, multiBuyText } from '@/utils/product/card';

/** The texts of a small product cell. */
export interface AmazonTilePresentation {
  displayPrice: string;
  /** The price without the offer; empty if there is no offer. */
  originalPrice: string;
  priceType: 'flashSale' | 'memberPrice' | 'promotion' | 'retail';
  promotionText: string;
  promotionType: 'multiBuy' | 'promotion';
}

const priceText = ({ formattedValue, value }: PriceValue = {}) =>
  formattedValue || (typeof value === 'number' ? `$${value.toFixed(2)}` : '');

/** A product's special price, or else its retail price, and its best offer. */
export function getAmazonTileProductPresentation(product: Product, isCollected = false): AmazonTilePresentation {
  const { zuduMarkDownMemPrice, zuduPrice, price } = product;
  const { promotionTags, promotionFirstTag, topPromotion } = product;
  const retail = priceText(zuduPrice ?? price);
  const offers = [
    ['flashSale', priceText(flashSalePriceOf(product, isCollected))],
    ['memberPrice', priceText(zuduMarkDownMemPrice)],
    ['promotion', priceText(markDownPriceOf(product))],
  ] as const;
  const [priceType, displayPrice] = offers.find(([, text]) => text) ?? (['retail', retail] as const);
  const [several] = product.zuduFirstMultiBuyDatas ?? [];
  const multiBuy = several && (multiBuyText(several) || topPromotion?.badge?.description);
  const promotion =
    promotionTags?.[0]?.name || promotionFirstTag || topPromotion?.tag?.label || topPromotion?.title || '';
  return {
    displayPrice,
    originalPrice: retail === displayPrice ? '' : retail,
    priceType,
    promotionText: multiBuy || promotion,
    promotionType: multiBuy ? 'multiBuy' : 'promotion',
  };
}

export const isAmazonTileProductOutOfStock = ({ stock }: Product) =>
  stock?.stockLevelStatus === 'outOfStock' || (typeof stock?.stockLevel === 'number' && stock.stockLevel <= 0);
