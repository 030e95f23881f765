import { useWindowDimensions } from 'react-native';
import { special } from '@/components/theme';
import type { ModuleItem } from '@/services/home/records';
import { useShownList } from '../products/useShownList';
import type { CustomModuleProps } from '../props';
import { distinct, goToPLP, isFilled, MemberTile, TileRow, useTileLists, useWideTile, WIDE_TILE } from './MemberTile';
import { useTileProducts } from './useTileProducts';

interface Props extends CustomModuleProps {
  data: ModuleItem;
  /** The number of tiles in the row. */
  count: number;
}

export function MemberPriceBanner({ data, count, ...props }: Props) {
  const { lang, categoryCode, titleEn, isViewable = false } = props;
  const { itemListData } = useTileLists(data, lang, categoryCode, titleEn);
  const products = distinct(useTileProducts(data, props, true));
  useShownList(products, itemListData, isViewable);
  return (
    <MemberTile
      data={data}
      lang={lang}
      products={products}
      itemListData={itemListData}
      colour={special.tiles.member}
      width={useWideTile(count)}
      height={WIDE_TILE}
      room={useWindowDimensions().width}
      onOpen={() => goToPLP(data, props, { itemListData })}
    />
  );
}

/** A wide tile for each list that the shop's staff have chosen. */
export default function MemberPriceModule(props: CustomModuleProps) {
  const itemList = props.config.itemList.filter(isFilled);
  if (itemList.length === 0) return null;
  return (
    <TileRow>
      {itemList.map((item, index) => (
        <MemberPriceBanner key={`${item.id}-${index}`} {...props} data={item} count={itemList.length} />
      ))}
    </TileRow>
  );
}
