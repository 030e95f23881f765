import { useAnswer } from '@/components/kit/useAnswer';
import { CmsApi } from '@/services/home/CmsApi';
import type { PromotionComponent } from '@/services/promotions/records';

/** Ids and codes are in one text, with blanks between them. */
export const idsOf = (text = '') => text.split(' ').filter(Boolean);

/** The components that another one names. */
export function useComponents(ids?: string): readonly PromotionComponent[] {
  const componentIds = idsOf(ids).join(',');
  const { answer } = useAnswer({
    key: componentIds || undefined,
    isPublic: true,
    ask: () => CmsApi.getHybrisCmsComponents({ componentIds, pageSize: 0 }),
  });
  return answer?.component ?? [];
}
