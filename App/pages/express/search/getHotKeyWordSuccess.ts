import type { CmsPage } from '@/services/product/pageRecords';

export interface ExpressHotKeyword {
  linkName: string;
  /** The category's page in the web shop. */
  url?: string;
}

/** The keywords that the shop recommends in the express search. */
export function getHotKeyWordSuccess({ contentSlots }: CmsPage) {
  const slot = contentSlots?.contentSlot?.find(({ slotId }) => slotId === 'HdeHotKeywordItemSlot');
  return (slot?.components?.component ?? []).flatMap(({ linkName, url }): ExpressHotKeyword[] => {
    if (typeof linkName !== 'string' || !linkName) return [];
    return [{ linkName, url: typeof url === 'string' ? url : undefined }];
  });
}

/** In a URL, "/c/" or "/lc/" precedes the category's code. */
export const categoryCodeIn = (url = '') => /\/l?c\/([\w-]+)/.exec(url)?.[1];
