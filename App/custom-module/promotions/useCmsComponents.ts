import { useAnswer } from '@/components/kit/useAnswer';
import { CmsApi } from '@/services/home/CmsApi';
import type { PromotionComponent } from '@/services/promotions/records';

/** IDs and codes arrive as one space-separated string. */
export const splitIds = (text = '') => text.split(' ').filter(Boolean);

/** Loads the components with these IDs. */
export function useCmsComponents(ids?: string): readonly PromotionComponent[] {
  const componentIds = splitIds(ids).join(',');
  const { answer } = useAnswer({
    key: componentIds || undefined,
    isPublic: true,
    request: () => CmsApi.getHybrisCmsComponents({ componentIds, pageSize: 0 }),
  });
  return answer?.component ?? [];
}
