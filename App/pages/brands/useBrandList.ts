import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { BrandListApi } from '@/services/brands/BrandListApi';
import AppStore from '@/store/AppStore';
import ItemBrandActions from '@/store/brands/slice';
import type { RootState } from '@/store/reducers';
import { brandListOf } from '@/utils/brands/brandList';

const { setCacheAndUse, useCache: showCached, releaseUsed } = ItemBrandActions;

/** All brands of the shop. On the next visit the last list shows until the new one arrives. */
export function useBrandList() {
  const lang = useSelector(({ base }: RootState) => base.session?.lang ?? '');
  const alphaList = useSelector(({ itemBrand }: RootState) => itemBrand.alphaRelationList);
  const brandList = useSelector(({ itemBrand }: RootState) => itemBrand.firstBatchBrandList);
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const [attempts, setAttempts] = useState(1);

  useEffect(() => {
    AppStore.dispatch(showCached(lang));
    return () => void AppStore.dispatch(releaseUsed());
  }, [lang]);
  useEffect(() => {
    let isOutdated = false;
    const request = BrandListApi.hybrisBrandList().catch(() => undefined);
    void request.then((answer) => {
      if (isOutdated) return;
      const groups = answer?.success ? answer.data?.brandList : undefined;
      if (groups) AppStore.dispatch(setCacheAndUse(lang, brandListOf(groups)));
      setState(groups ? 'loaded' : 'failed');
    });
    return () => void (isOutdated = true);
  }, [lang, attempts]);

  const retry = () => {
    setState('loading');
    setAttempts(attempts + 1);
  };
  return { alphaList, brandList, state, retry };
}
