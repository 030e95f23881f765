import { useIsFocused } from '@react-navigation/native';
import { startTransition, useEffect, useMemo, useState } from 'react';
import { suggestionsFor, type SearchSuggestions } from '@/components/search/suggestions';
import type { BrandRecord } from '@/services/product/searchRecords';
import AppStore from '@/store/AppStore';
import { useRetryKey } from '@/store/base/useRetryKey';
import SearchActions from '@/store/search/slice';

/** Debounce (ms) for typing, to save a request per letter. */
const TYPING_DELAY = 60;

/** The shop's suggestions while the shopper types. Each answer is kept until the next one arrives. */
export function useSearchSuggestions(words: string, storeCode?: string) {
  const typed = words.trim();
  const isFocused = useIsFocused();
  const retryKey = useRetryKey();
  const [suggestions, setSuggestions] = useState<SearchSuggestions>();
  const [knownBrands, setKnownBrands] = useState<readonly BrandRecord[]>([]);
  useEffect(() => {
    if (!typed || !isFocused) return undefined;
    let isWanted = true;
    const findBrands = (brandCodes: readonly string[]) => {
      if (brandCodes.length === 0) return;
      const onSuccess = (found: readonly BrandRecord[]) => isWanted && setKnownBrands(found);
      const onFailure = () => isWanted && setKnownBrands([]);
      const payload = { brandCodes: brandCodes.join(',') };
      AppStore.dispatch(SearchActions.getBrandsFromSolr({ payload, onSuccess, onFailure }));
    };
    const timer = setTimeout(() => {
      AppStore.dispatch(SearchActions.searchByAssociation(typed));
      AppStore.dispatch(
        SearchActions.getProductSearchKeyword({ text: typed, flagshipCode: storeCode }, (answer) => {
          if (!isWanted) return;
          const { ownBrand } = AppStore.getState().base.flagshipStoreConfig ?? {};
          const next = suggestionsFor(typed, answer, ownBrand);
          // A transition, so that rendering them does not delay typing.
          startTransition(() => setSuggestions(next));
          findBrands(next.brandCodes);
        }),
      );
    }, TYPING_DELAY);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [typed, isFocused, retryKey, storeCode]);
  // In the shop's order, and without the brands of earlier suggestions.
  const brands = useMemo(() => {
    const inOrder = suggestions?.brandCodes.map((code) => knownBrands.find((brand) => brand.code === code)) ?? [];
    return inOrder.filter((brand) => brand !== undefined);
  }, [suggestions, knownBrands]);
  return { suggestions, brands };
}
