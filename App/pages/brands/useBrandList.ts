/*
 * Loads the complete brand list into the store and falls back to loading it in sections when that
 * request fails and the store holds no brands. One effect shows the cached list for the language
 * and another requests a fresh one. What the page gets is read back from the store and filtered by
 * keyword.
 */
import { useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { BrandListApi } from '@/services/brands/BrandListApi';
import AppStore from '@/store/AppStore';
import ItemBrandActions from '@/store/brands/slice';
import type { RootState } from '@/store/reducers';
import { brandListOf, filterBrandsByName, type BrandList } from '@/utils/brands/brandList';
import { useBrandSections, type ItemBrandSearchCondition } from './useBrandSections';

const { setCacheAndUse, useCache: showCached, releaseUsed } = ItemBrandActions;
const NO_BRANDS: BrandList = { alphaList: [], brandList: [] };

/** The shop's brands that match the keyword. Until they have loaded, the list of the last visit is shown. */
export function useBrandList(condition: ItemBrandSearchCondition) {
  const { keyword } = condition;
  const lang = useSelector(({ base }: RootState) => base.session?.lang ?? '');
  const alphaList = useSelector(({ itemBrand }: RootState) => itemBrand.alphaRelationList);
  const brandList = useSelector(({ itemBrand }: RootState) => itemBrand.firstBatchBrandList);
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const [attempts, setAttempts] = useState(1);

  useEffect(() => {
    AppStore.dispatch(showCached(lang));
    // Runs on unmount and before the next language's list is shown, so each use of the cache is
    // paired with a release.
    return () => void AppStore.dispatch(releaseUsed());
  }, [lang]);
  useEffect(() => {
    let isOutdated = false;
    // A rejected request becomes undefined and so ends as 'failed', just like an answer without a
    // brand list.
    const request = BrandListApi.hybrisBrandList().catch(() => undefined);
    void request.then((answer) => {
      if (isOutdated) return;
      const groups = answer?.data?.brandList;
      if (groups) AppStore.dispatch(setCacheAndUse(lang, brandListOf(groups)));
      setState(groups ? 'loaded' : 'failed');
    });
    return () => {
      isOutdated = true;
    };
  }, [lang, attempts]);

  const retry = () => {
    setState('loading');
    // The count is a dependency of the request effect, so raising it sends the request again.
    setAttempts(attempts + 1);
  };
  const visibleBrands = useMemo(
    () => filterBrandsByName({ alphaList, brandList }, keyword),
    [alphaList, brandList, keyword],
  );

  const isMissing = state === 'failed' && brandList.length === 0;
  const { list = NO_BRANDS, hasFailed, alphaAccess } = useBrandSections(isMissing, condition);
  // NO_BRANDS is compared by identity: it stands in while no list has arrived, whereas a loaded
  // list without brands is another object and counts as 'loaded'.
  if (isMissing && !hasFailed)
    return { brands: list, state: list === NO_BRANDS ? 'loading' : 'loaded', retry, alphaAccess };
  return { brands: visibleBrands, state, retry };
}
