import { useEffect, useState } from 'react';
import { BrandListApi } from '@/services/brands/BrandListApi';
import type { BrandList } from '@/utils/brands/brandList';
import { chunkQueue, missingChunkAt, withBrands, withPlaceholders } from '@/utils/brands/chunks';

export interface ItemBrandSearchCondition {
  /** Together with `value`, limits the brands, for example to those of a category. */
  type: string;
  value: string;
  keyword: string;
}

interface Sections {
  /** Undefined if it could not be loaded. */
  list?: BrandList;
  requestChunk?: ReturnType<typeof chunkQueue>;
}

const FIRST_PAGE = 50;
/** Debounce (ms) for typed keywords. */
const TYPING_DELAY = 300;

/** Loads the brands as the shopper scrolls, if the complete list is not available. */
export function useBrandSections(isNeeded: boolean, { type, value, keyword }: ItemBrandSearchCondition) {
  const [sections, setSections] = useState<Sections>();
  useEffect(() => {
    if (!isNeeded) return undefined;
    let isOutdated = false;
    const updateSections = (getNext: (before?: Sections) => Sections) =>
      isOutdated ? undefined : setSections(getNext);
    const requestChunk = chunkQueue(
      async ({ start, end }) => (await BrandListApi.brandAlphaList(type, value, keyword, start, end)).data ?? [],
      (brands, start) =>
        updateSections((before) => ({
          requestChunk,
          list: before?.list && withBrands(before.list, brands, start),
        })),
    );
    const loadFirstPage = () =>
      void BrandListApi.brandAlphaMap(type, value, keyword, FIRST_PAGE).then(
        ({ data }) => updateSections(() => ({ requestChunk, list: data && withPlaceholders(data) })),
        () => updateSections(() => ({})),
      );
    const timer = setTimeout(loadFirstPage, keyword ? TYPING_DELAY : 0);
    return () => {
      isOutdated = true;
      clearTimeout(timer);
      setSections(undefined);
    };
  }, [isNeeded, type, value, keyword]);

  return {
    list: sections?.list,
    hasFailed: sections !== undefined && !sections.list,
    /** Call this with the index of the letter in view, to load its brands. */
    alphaAccess: (letter: number) => {
      const missingChunk = sections?.list && missingChunkAt(sections.list, letter);
      if (missingChunk) sections.requestChunk?.(missingChunk);
    },
  };
}
