import { useMemo } from 'react';
import type { ListPair } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import { PromotionGoodsCard } from '@/components/product/PromotionGoodsCard';
import type { Product } from '@/services/product/records';
import { sortProductsForOutOfStock } from '@/utils/product/stock';
import { HorizontalGoodsList } from './HorizontalGoodsList';
import { ProductPlaceholder } from './ProductPlaceholder';
import type { ShownProducts } from './useNewestProducts';

export interface ProductsProps {
  shown: ShownProducts;
  hasRanks?: boolean;
  componentId: string;
  itemListData: ListPair;
  isFromHomePage?: boolean;
}
export interface CardSize {
  width: number;
  minHeight: number;
  picture: number;
}

/** On the home page, what can be bought comes first. Nothing at all while the products are on their way. */
export const useInOrder = ({ shown: { products }, isFromHomePage }: ProductsProps) =>
  useMemo(() => {
    if (products === null) return [];
    return isFromHomePage ? sortProductsForOutOfStock(products) : products;
  }, [products, isFromHomePage]);

interface CardRowProps {
  products: readonly Product[];
  card: CardSize;
  itemListData: ListPair;
  componentId?: string;
  hasRanks?: boolean;
  /** What led to these products. */
  nexoReferrerData?: Recommendation;
  /** Room before the first card and after the last. */
  inset?: number;
}

/** Cards of one size side by side. */
export const CardRow = ({ products, card, hasRanks, inset = 4, ...place }: CardRowProps) => (
  <HorizontalGoodsList
    data={products}
    contentContainerStyle={{ paddingHorizontal: inset }}
    renderItem={({ item, index }) => (
      <PromotionGoodsCard
        data={item}
        index={index}
        rank={hasRanks}
        {...place}
        stretchHeight
        imageStyle={{ width: card.picture, height: card.picture }}
        containerStyle={{ width: card.width, minHeight: card.minHeight }}
      />
    )}
  />
);

/** Products in one row, which scrolls sideways. */
export function ProductRow({ card, ...props }: ProductsProps & { card: CardSize }) {
  const products = useInOrder(props);
  if (!products) return <ProductPlaceholder key={props.shown.load} card={card} />;
  return products.length > 0 && <CardRow {...props} products={products} card={card} />;
}
