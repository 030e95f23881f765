import { useRoute, type RouteProp } from '@react-navigation/native';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { TypeOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { ProductPages } from './ProductPages';

const filterTypes: Readonly<Record<string, string | undefined>> = {
  'New Arrivals': TypeOfItemFilter.New_Arrivals,
  'Best Sellers': TypeOfItemFilter.Best_Sellers,
};

/** What is new in the shop, or what sells best. */
export default function PromotionDetail() {
  const { promotionType = '', promotionName } = useRoute<RouteProp<RouteParams, 'PromotionDetail'>>().params ?? {};
  return (
    <ProductPages
      of={promotionType}
      title={promotionName || promotionType || I18n.t('promotionTab')}
      filterType={filterTypes[promotionType] ?? TypeOfItemFilter.Item_Theme}
      ask={(page) => PromotionApi.getPromotionGoods({ promotionType, ...page })}
    />
  );
}
