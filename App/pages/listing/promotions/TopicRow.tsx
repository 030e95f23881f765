import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { withErrorReport } from '@/analytics/events/withErrorReport';
import { useAnswer } from '@/components/kit/useAnswer';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { TitledProductRow } from '@/custom-module/products/TitledProductRow';
import { I18n } from '@/i18n';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import { TestIds } from '@/utils/testIds';
import type { Topic } from './topics';

const FIRST_PAGE = { currentPage: 0, pageSize: 20, query: ':igcBestSeller' };

/** Products from one of a brand's topics. Takes no space if there are none. */
export function TopicRow({ topicId, type, title, brandCode }: Topic & { brandCode: string }) {
  const navigation = useAppNavigation();
  const { answer: products, state } = useAnswer({
    key: `${type} ${topicId}`,
    isPublic: true,
    request: async () =>
      normalizeSearchResult(
        (await withErrorReport(PromotionApi.getTopicList({ id: topicId, type, ...FIRST_PAGE }))).data,
      ).products,
  });
  // Reserves its space from the start, so that the list below does not shift.
  if (products?.length === 0 || (!products && state === 'failed')) return null;
  return (
    <TitledProductRow
      title={title}
      label={products && `${I18n.t('viewAll')} (${products.length})`}
      openID={TestIds.btnBrandIndexTouchableOpacity1}
      onOpen={() => navigation.singlePush('TopicDetail', { topicId, type })}
      products={products}
      itemListData={FAEventLogger.getGeneralItemListData('brandPlp', { brandCode, brandName: title })}
    />
  );
}
