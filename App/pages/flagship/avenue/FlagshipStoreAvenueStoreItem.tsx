/*
 * Shows one store as a card and opens the store when it is pressed. The link is the store's own
 * webUrl or, without one, a path made from its code.
 */
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { StoreCard } from '@/components/flagship/StoreCard';
import { followLink } from '@/components/kit/followLink';
import { inLanguage } from '@/i18n';
import type { FlagshipStore } from '@/services/flagship/records';
import { TestIds } from '@/utils/testIds';

/** Visits to this store are logged separately. */
const OWN_STORE_PATH = '/lf/rozoravo';

/**
 * The default covers only an undefined webUrl: code "abc" then gives "/lf/abc".
 */
function openStore({ code, webUrl = `/lf/${code}` }: FlagshipStore) {
  // A full URL is followed unchanged, and the function returns before a visit can be logged.
  if (webUrl.includes('://')) return followLink(webUrl, 'Overall');
  // Leading slashes are removed so that one slash follows the language: "/lf/abc" becomes
  // "/en/lf/abc" in English.
  followLink(`/${inLanguage({ en: 'en', zt: 'zh-hk' })}/${webUrl.replace(/^\/+/, '')}`, 'Overall');
  if (webUrl.includes(OWN_STORE_PATH)) UxcamEvents.visitFennickFlagshipLandingEvent();
}

/** A store in the list of all stores. */
export const FlagshipStoreAvenueStoreItem = ({ item }: { item: FlagshipStore }) => (
  <StoreCard
    id={TestIds.btnFlagshipstoreComponentsFlagshipstoreavenuestoreitemPressable1}
    name={item.name ?? item.code}
    banner={item.bannerUrl}
    logo={item.logoUrl}
    brands={item.includedBrands?.brands?.map(({ smallLogo }) => smallLogo?.url)}
    onPress={() => openStore(item)}
    bannerHeight={120}
    style={{ flex: 1 }}
  />
);
