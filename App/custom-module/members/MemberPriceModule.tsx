import { useMemo } from 'react';
import { useWindowDimensions } from 'react-native';
import { featureColors } from '@/components/theme';
import type { ModuleItem } from '@/services/home/records';
import { useReportEachView } from '../products/useReportListView';
import type { CustomModuleProps } from '../props';
import {
  uniqueProducts,
  goToPLP,
  hasTileContent,
  MemberTile,
  TileRow,
  useTileAnalytics,
  useWideTileWidth,
  WIDE_TILE_HEIGHT,
} from './MemberTile';
import { useTileProducts } from './useTileProducts';

interface Props extends CustomModuleProps {
  data: ModuleItem;
  /** The number of tiles in the row. */
  count: number;
}

export function MemberPriceBanner({ data, count, ...props }: Props) {
  const { lang, categoryCode, titleEn, isViewable = false } = props;
  const { itemListData } = useTileAnalytics(data, lang, categoryCode, titleEn);
  const tileProducts = useTileProducts(data, props, true);
  const products = useMemo(() => uniqueProducts(tileProducts), [tileProducts]);
  useReportEachView(products, itemListData, isViewable);
  return (
    <MemberTile
      data={data}
      lang={lang}
      products={products}
      itemListData={itemListData}
      colour={featureColors.tiles.member}
      width={useWideTileWidth(count)}
      height={WIDE_TILE_HEIGHT}
      pageWidth={useWindowDimensions().width}
      onOpen={() => goToPLP(data, props, { itemListData })}
    />
  );
}

/** A wide tile for each list that the shop's staff have chosen. */
export default function MemberPriceModule(props: CustomModuleProps) {
  const itemList = props.config.itemList.filter(hasTileContent);
  if (itemList.length === 0) return null;
  return (
    <TileRow>
      {itemList.map((item, index) => (
        <MemberPriceBanner key={`${item.id}-${index}`} {...props} data={item} count={itemList.length} />
      ))}
    </TileRow>
  );
}
