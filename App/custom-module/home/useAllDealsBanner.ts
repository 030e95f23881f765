import { useEffect, useState } from 'react';
import type { Localized } from '@/services/home/records';
import AppStore from '@/store/AppStore';
import CustomModuleActions from '@/store/home/slice';
import type { CustomModuleProps } from '../props';

interface AllDeals {
  name?: string;
  title?: string;
  altText?: Localized | string;
  startDate?: string;
  endDate?: string;
  media?: { url?: string };
}

/** The banner that stands beside the last one and leads to all deals, where the shop wants it. */
export function useAllDealsBanner({ buConfig, lang }: Pick<CustomModuleProps, 'buConfig' | 'lang'>) {
  const [banner, setBanner] = useState<AllDeals & { uri: Localized }>();
  const isWanted = buConfig?.SYSTEM_CONFIG?.ENABLE_HOMEPAGE_ALL_DEAL_BANNER === true;
  useEffect(() => {
    if (!isWanted) return undefined;
    let isLatest = true;
    const request = { componentIds: 'HomepageAllDealBannerComponent', pageSize: 1 };
    AppStore.dispatch(
      CustomModuleActions.getHybrisCmsComponents(request, ([first]) => {
        const found = first as AllDeals | undefined;
        const url = found?.media?.url;
        if (isLatest) setBanner(found && url ? { ...found, uri: { en: url, zt: url } } : undefined);
      }),
    );
    return () => void (isLatest = false);
  }, [isWanted, lang]);
  return isWanted ? banner : undefined;
}
