import { useSelector } from 'react-redux';
import { formatMoney } from '@/components/kit/Money';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { formatPrice } from '@/utils/money';
import { flashSalePriceOf, isMarkDownPrice } from '@/utils/product/card';
import { getFullProductName } from '@/utils/product/names';
import type { GoodsCardProps } from './cardProps';

/** The product's prices, in order of precedence: the first one available applies, and the next one is struck through. */
export function pricesOf({ data, comparedPrice }: GoodsCardProps, isCollected: boolean) {
  const { zuduPrice, price, zuduMarkDownPrice } = data;
  const listPrice = zuduPrice ?? price;
  const isMarkedDown = isMarkDownPrice(data);
  const markDownPrice = isMarkedDown ? zuduMarkDownPrice : undefined;
  const isCompared = comparedPrice && comparedPrice !== listPrice?.value && !isMarkedDown;
  const flashSalePrice = flashSalePriceOf(data, isCollected);
  return {
    flashSalePrice,
    memberPrice: flashSalePrice ? undefined : data.zuduMarkDownMemPrice,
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
