import { useRoute, type RouteProp } from '@react-navigation/native';
import { I18n, type TextKey } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { TypeOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { CuratedProducts } from './CuratedProducts';

/** Links contain these names in English, whatever the shopper's language. */
const filters: Readonly<Record<string, { filterType: string; name: TextKey } | undefined>> = {
  'New Arrivals': { filterType: TypeOfItemFilter.New_Arrivals, name: 'promotion.newArrivals' },
  'Best Sellers': { filterType: TypeOfItemFilter.Best_Sellers, name: 'promotion.bestSellers' },
};

/** The new arrivals, the best sellers, or the products of a theme. */
export default function PromotionDetail() {
  const { promotionType = '', promotionName } = useRoute<RouteProp<RouteParams, 'PromotionDetail'>>().params ?? {};
  const list = Object.hasOwn(filters, promotionType) ? filters[promotionType] : undefined;
  return (
    <CuratedProducts
      of={promotionType}
      title={promotionName || (list ? I18n.t(list.name) : promotionType) || I18n.t('promotionTab')}
      filterType={list?.filterType ?? TypeOfItemFilter.Item_Theme}
      requestPage={(page) => PromotionApi.getPromotionGoods({ promotionType, ...page })}
    />
  );
}
