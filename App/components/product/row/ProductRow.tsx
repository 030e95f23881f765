import { useMemo } from 'react';
import type { ItemListRef, VantroParams } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import { PromotionGoodsCard } from '@/components/product/PromotionGoodsCard';
import { usePaneWidth } from '@/components/theme/windowLayout';
import type { Product } from '@/services/product/records';
import { sortProductsForOutOfStock } from '@/utils/product/stock';
import { HorizontalGoodsList } from './HorizontalGoodsList';
import { ProductPlaceholder } from './ProductPlaceholder';
import type { ShownProducts } from './useLatestLoad';

export interface ProductsProps {
  shown: ShownProducts;
  hasRanks?: boolean;
  componentId: string;
  itemListData: ItemListRef;
  isFromHomePage?: boolean;
}
export interface CardSize {
  width: number;
  minHeight: number;
  imageSize: number;
}

/** On the home page, sold-out products come last. Undefined while the products are loading. */
export const useSortedProducts = ({ shown: { products }, isFromHomePage }: ProductsProps) =>
  useMemo(() => {
    if (products === null) return [];
    return isFromHomePage ? sortProductsForOutOfStock(products) : products;
  }, [products, isFromHomePage]);

interface CardRowProps {
  products: readonly Product[];
  card: CardSize;
  itemListData?: ItemListRef;
  componentId?: string;
  hasRanks?: boolean;
  showsSeveralOffers?: boolean;
  /** Set if an advertiser has chosen the products. */
  vantroParams?: VantroParams;
  /** The recommendation that the products belong to, for analytics. */
  nexoReferrerData?: Recommendation;
  /** Space before the first card and after the last. */
  inset?: number;
  /** How many products of the list are shown elsewhere, before this row. */
  before?: number;
  /** Test ID of the cards. */
  cardID?: string;
}

const GAP = 8;
const MAX_WIDTH = 210;
const MAX_PICTURE = 150;

/** In a wide window, a few cards grow to fill the row, up to a maximum size. */
function growToFillRow({ width, imageSize, minHeight }: CardSize, row: number, count: number): CardSize {
  const stretchedWidth = Math.max(width, Math.min(MAX_WIDTH, Math.floor(row / count) - GAP));
  return {
    width: stretchedWidth,
    imageSize: Math.max(imageSize, Math.min(MAX_PICTURE, imageSize + stretchedWidth - width)),
    minHeight,
  };
}

/** Cards of the same size, side by side. */
export function ProductCardRow({ products, card, hasRanks, inset = 4, before = 0, ...place }: CardRowProps) {
  const { width, imageSize, minHeight } = growToFillRow(card, usePaneWidth() - 4 * inset, products.length);
  return (
    <HorizontalGoodsList
      data={products}
      contentContainerStyle={{ paddingHorizontal: inset }}
      renderItem={({ item, index }) => (
        <PromotionGoodsCard
          data={item}
          index={before + index}
          rank={hasRanks}
          {...place}
          stretchHeight
          imageStyle={{ width: imageSize, height: imageSize }}
          containerStyle={{ width, minHeight }}
        />
      )}
    />
  );
}

/** Products in one row, which scrolls horizontally. */
export function ProductRow({ card, ...props }: ProductsProps & { card: CardSize }) {
  const products = useSortedProducts(props);
  if (!products) return <ProductPlaceholder key={props.shown.load} card={card} />;
  return products.length > 0 && <ProductCardRow {...props} products={products} card={card} />;
}
