import type { ListPair } from '@/analytics/events/records';
import { GoodsCard } from '@/components/product/GoodsCard';
import type { Product } from '@/services/product/records';

interface Props {
  data: Product;
  isMainScreen?: boolean;
  positionIndex: number;
  isFromHomePage?: boolean;
  itemListData?: ListPair;
}

/** The product card of a brand's promotion. */
export const BrandPromotionGoodsCard = ({ data, isMainScreen, positionIndex, itemListData }: Props) => (
  <GoodsCard
    data={data}
    isMainScreen={isMainScreen}
    positionIndex={positionIndex}
    itemListData={itemListData}
    isHomepagePLP
    containerStyle={{ width: 149, minHeight: 312 }}
    imageStyle={{ width: 133, height: 133 }}
  />
);
