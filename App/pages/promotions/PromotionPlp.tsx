import { useRoute, type RouteProp } from '@react-navigation/native';
import { useAnswer } from '@/components/kit/useAnswer';
import { PromotionIntro } from '@/components/promotions/PromotionIntro';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { TypeOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { TestIds } from '@/utils/testIds';
import { CuratedProducts } from './CuratedProducts';

/** A promotion from the app's own back end, with its description, terms and products. */
export default function PromotionPlp() {
  const { promoId } = useRoute<RouteProp<RouteParams, 'PromotionPlp'>>().params;
  const promotion = useAnswer({
    key: promoId,
    isPublic: true,
    request: () => PromotionApi.getPlpInfo(promoId),
  });
  const { name, url, promoDesc, promoTerms } = promotion.answer?.data ?? {};
  return (
    <CuratedProducts
      of={promoId}
      title={name || (promotion.state === 'loading' ? undefined : I18n.t('promotionTab'))}
      filterType={TypeOfItemFilter.PROMOTION}
      requestPage={(page) => PromotionApi.getPlpGoods({ promoId, sortType: 1, ...page })}
      headRequest={promotion}
      head={
        <PromotionIntro
          image={url}
          text={promoDesc}
          terms={promoTerms}
          toggleID={TestIds.btnPromotionPlpTouchableOpacity1}
        />
      }
    />
  );
}
