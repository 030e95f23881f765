import { useMemo } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { NavigationService } from '@/navigation/NavigationService';
import type { ModuleItem } from '@/services/home/records';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { useReportEachView } from '../products/useReportListView';
import type { CustomModuleProps } from '../props';
import {
  uniqueProducts,
  goToPLP,
  hasTileContent,
  isInStock,
  MemberTile,
  SquareBannerType as BuyItAgainType,
  TilePlaceholder,
  TileRow,
  useTileAnalytics,
  useWideTileWidth,
  WIDE_TILE_HEIGHT,
} from './MemberTile';
import { useBoughtBefore } from './useBoughtBefore';
import { useTileProducts } from './useTileProducts';

const { MemberPrice, NewIn, BuyItAgain } = BuyItAgainType;
const MAX_PRODUCTS = 6;

interface Props extends CustomModuleProps {
  data: ModuleItem;
  buyItAgainProductList: readonly Product[];
  /** The number of tiles in the row. */
  count: number;
}

export function BuyItAgainBanner({ data, buyItAgainProductList, count, ...props }: Props) {
  const { lang, categoryCode, titleEn, isViewable = false } = props;
  const { itemListData } = useTileAnalytics(data, lang, categoryCode, titleEn);
  const isBought = data.id === BuyItAgain;
  // Pages without tabs don't set `isFocus`, but show products too.
  const tileProducts = useTileProducts(data, { ...props, isFocus: props.isFocus ?? true }, false);
  const products = useMemo(
    () => uniqueProducts(isBought ? buyItAgainProductList.filter(isInStock) : tileProducts),
    [isBought, buyItAgainProductList, tileProducts],
  );
  useReportEachView(products, itemListData, isViewable);
  return (
    <MemberTile
      data={data}
      lang={lang}
      products={products.slice(0, MAX_PRODUCTS)}
      itemListData={itemListData}
      hideDeliveryMethodTag={isBought}
      width={useWideTileWidth(count)}
      height={WIDE_TILE_HEIGHT}
      pageWidth={useWindowDimensions().width}
      onOpen={() => (isBought ? NavigationService.navigate('BuyItAgain') : goToPLP(data, props))}
    />
  );
}

/** Wide tiles for member prices and past purchases. Without purchases, there are new products instead. */
export default function BuyItAgainModule(props: CustomModuleProps) {
  const itemList = props.config.itemList.filter(hasTileContent);
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const { products, state } = useBoughtBefore(100);
  const kinds: readonly (string | undefined)[] = [MemberPrice, products.length > 0 ? BuyItAgain : NewIn];
  const tiles = itemList.filter(({ id }) => (isLogin ? kinds.includes(id) : id !== BuyItAgain));
  if (itemList.length === 0 || state === 'failed') return null;
  if (state === 'loading') return <TilePlaceholder height={WIDE_TILE_HEIGHT} />;
  if (tiles.length === 0) return null;
  return (
    <TileRow>
      {tiles.map((item, index) => (
        <BuyItAgainBanner
          key={`${item.id}-${index}`}
          {...props}
          data={item}
          buyItAgainProductList={products}
          count={tiles.length}
        />
      ))}
    </TileRow>
  );
}
