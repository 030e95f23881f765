import { useMemo } from 'react';
import { useExpressStore } from '@/components/express/useExpressStore';
import { useAnswer } from '@/components/kit/useAnswer';
import { getCategoryTagBarData } from '@/services/category/tagBar';
import type { CategoryBarEntry } from '@/utils/listing/categoryBar';

/** A category's name and its subcategories, after an entry for the whole category. */
export function useCategoryTags(code?: string) {
  const store = useExpressStore();
  const { answer, state, refresh } = useAnswer({
    key: code && [code, store].join('/'),
    isPublic: true,
    request: () => getCategoryTagBarData(code ?? '', store),
  });
  const tags = useMemo(
    () => answer?.allSubcategories?.map((part): CategoryBarEntry => ({ categoryCode: part.code, name: part.name })),
    [answer],
  );
  return { name: answer?.name, tags, hasFailed: state === 'failed', retry: refresh };
}
