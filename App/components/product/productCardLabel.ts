import { useSelector } from 'react-redux';
import { formatMoney } from '@/components/kit/Money';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { formatPrice } from '@/utils/money';
import { isMarkDownPrice } from '@/utils/product/card';
import { getFullProductName } from '@/utils/product/names';
import type { GoodsCardProps } from './cardProps';

/**
 * The product's prices, in order of precedence: the first one available applies, and the next one is struck through.
 * The flash sale is for home delivery only, so its price does not apply to a pick-up cart.
 */
export function pricesOf({ data, isFlashSale, comparedPrice }: GoodsCardProps, isCollected: boolean) {
  const { zuduPrice, price, zuduMarkDownPrice, flashSalePrice } = data;
  // While the sale has stock left, its price applies wherever the product is shown.
  const isInSale = !isCollected && (isFlashSale || Boolean(flashSalePrice?.remainingQuota));
  const listPrice = zuduPrice ?? price;
  const isMarkedDown = isMarkDownPrice(data);
  const markDownPrice = isMarkedDown ? zuduMarkDownPrice : undefined;
  const isCompared = comparedPrice && comparedPrice !== listPrice?.value && !isMarkedDown;
  return {
    flashSalePrice: isInSale ? flashSalePrice?.flashSalePriceData : undefined,
    memberPrice: data.zuduMarkDownMemPrice,
    promoPrice: isCompared ? listPrice : markDownPrice,
    retailPrice: isCompared ? comparedPrice : listPrice,
  };
}

/** `pricesOf` for the current cart. */
export function usePricesOf() {
  const isCollected = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  return (card: GoodsCardProps) => pricesOf(card, isCollected);
}

export const ratingOf = ({ reviewAvgRating, averageRating }: Product) =>
  Number(reviewAvgRating) || Number(averageRating) || 0;

type Price = ReturnType<typeof pricesOf>['retailPrice'];
const spokenPrice = (price: Price) => (typeof price === 'object' ? formatPrice(price) : price && formatMoney(price));

/** The card's content as a label for screen readers. `offer` is the text on the image. */
export function productCardLabel(card: GoodsCardProps, offer: string, prices: ReturnType<typeof pricesOf>) {
  const { data, hideRatingSalesPerPeriod } = card;
  const { flashSalePrice, memberPrice, promoPrice, retailPrice } = prices;
  const [price, oldPrice] = [flashSalePrice ?? memberPrice, promoPrice, retailPrice].flatMap(
    (price) => spokenPrice(price) || [],
  );
  const rating = hideRatingSalesPerPeriod ? 0 : ratingOf(data);
  return [
    getFullProductName(data),
    data.contentSizeUnit,
    price,
    oldPrice && I18n.t('goodsCard.oldPrice', { n: oldPrice }),
    offer,
    rating && I18n.t('rating.outOfFive', { n: rating.toFixed(1) }),
  ]
    .filter(Boolean)
    .join(', ');
}
