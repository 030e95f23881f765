import { useEffect, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { contentWidthBetweenInsets } from '@/components/theme/HorizontalInsets';
import { isDualPaneLayout } from '@/components/theme/ResponsiveLayout';
import { NavigationService } from '@/navigation/NavigationService';
import type { ModuleItem } from '@/services/home/records';
import type { Product } from '@/services/product/records';
import type { CustomModuleProps } from '../props';
import {
  uniqueProducts,
  goToPLP,
  hasTileContent,
  isInStock,
  MARGIN,
  MemberTile,
  SquareBannerType,
  TilePlaceholder,
  TileRow,
  useTileAnalytics,
} from './MemberTile';
import { useBoughtBefore } from './useBoughtBefore';
import { useTileProducts } from './useTileProducts';

const { MemberPrice, NewIn, BuyItAgain } = SquareBannerType;
const HEIGHT = 165;

interface Props extends CustomModuleProps {
  data: ModuleItem;
  buyItAgainProductList?: readonly Product[];
}

/** A half-width tile with two products, or four new ones in a wide window. */
export function SquareBanner({ data, buyItAgainProductList = [], ...props }: Props) {
  const { lang, isViewable, categoryCode, categoryNameEn = props.titleEn } = props;
  const { width } = useWindowDimensions();
  const availableWidth = contentWidthBetweenInsets(width, useSafeAreaInsets());
  const { itemListData, listing } = useTileAnalytics(data, lang, categoryCode, categoryNameEn);
  const isBought = data.id === BuyItAgain;
  const tileProducts = useTileProducts(data, props);
  const maxProducts = data.id === NewIn && isDualPaneLayout(width) ? 4 : 2;
  const products = uniqueProducts(isBought ? buyItAgainProductList.filter(isInStock) : tileProducts).slice(
    0,
    maxProducts,
  );

  const isReported = useRef(false);
  useEffect(() => {
    if (!isViewable || isReported.current || products.length === 0) return;
    isReported.current = true;
    const { item_list_id, item_list_name } = itemListData;
    FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
  });

  return (
    <MemberTile
      data={data}
      lang={lang}
      products={products}
      itemListData={itemListData}
      width={(availableWidth - 3 * MARGIN) / 2}
      height={HEIGHT}
      pageWidth={availableWidth}
      onOpen={() =>
        isBought ? NavigationService.navigate('BuyItAgain', { itemListData }) : goToPLP(data, props, listing)
      }
    />
  );
}

/** Two tiles. One of them shows members their past purchases, if there are any. */
export default function SquareBannerModule(props: CustomModuleProps) {
  const { products, state } = useBoughtBefore(10);
  const [memberPrice, newIn, buyItAgain] = [MemberPrice, NewIn, BuyItAgain].map((kind) =>
    props.config.itemList.find((item) => item.id === kind && hasTileContent(item)),
  );
  const chosen = products.length > 0 ? [memberPrice ?? newIn, buyItAgain] : [memberPrice, newIn];
  const tiles = chosen.filter((item) => item !== undefined);
  if (tiles.length === 0) return null;
  if (state === 'loading') return <TilePlaceholder height={HEIGHT} />;
  return (
    <TileRow>
      {tiles.map((item) => (
        <SquareBanner key={item.id} {...props} data={item} buyItAgainProductList={products} />
      ))}
    </TileRow>
  );
}
