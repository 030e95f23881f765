import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { StoreCard } from '@/components/flagship/StoreCard';
import { inLanguage } from '@/i18n';
import type { FlagshipStore } from '@/services/flagship/records';
import { TestIds } from '@/utils/testIds';
import { openLink } from '../banners';

/** Its visits are counted by themselves. */
const OWN = '/lf/rozoravo';

function open({ webUrl = '' }: FlagshipStore) {
  if (webUrl.includes('://')) return openLink(webUrl, 'Overall');
  if (!webUrl) return undefined;
  openLink(`/${inLanguage({ en: 'en', zt: 'zh-hk' })}${webUrl}`, 'Overall');
  if (webUrl.includes(OWN)) UxcamEvents.visitFennickFlagshipLandingEvent();
  return undefined;
}

/** A store among all others. */
export const FlagshipStoreAvenueStoreItem = ({ item }: { item: FlagshipStore }) => (
  <StoreCard
    id={TestIds.btnFlagshipstoreComponentsFlagshipstoreavenuestoreitemPressable1}
    name={item.name ?? item.code}
    banner={item.bannerUrl}
    logo={item.logoUrl}
    brands={item.includedBrands?.brands?.map(({ smallLogo }) => smallLogo?.url)}
    onPress={() => open(item)}
    bannerHeight={120}
    style={{ flex: 1 }}
  />
);
