import type { CmsPage } from '@/services/product/pageRecords';

export interface ExpressHotKeyword {
  linkName: string;
  /** The category's page in the web shop. */
  url?: string;
}

/** The words that the shop recommends to those who shop by express. */
export function getHotKeyWordSuccess({ contentSlots }: CmsPage) {
  const slot = contentSlots?.contentSlot?.find(({ slotId }) => slotId === 'HdeHotKeywordItemSlot');
  return (slot?.components?.component ?? []).flatMap(({ linkName, url }): ExpressHotKeyword[] =>
    typeof linkName === 'string' && linkName ? [{ linkName, url: typeof url === 'string' ? url : undefined }] : [],
  );
}

/** "/c/" or "/lc/" stands before a category's code. */
export const categoryCodeIn = (url = '') => /\/l?c\/([\w-]+)/.exec(url)?.[1];
