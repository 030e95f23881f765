/*
 * Reads store records from two servers: the list of brand stores comes from the commerce server,
 * and a single supplier's store from the seller center, whose host is taken from the feature flags
 * at the time of each call.
 */
import { FeatureFlags } from '@/config/FeatureFlags';
import { PublicClient } from '@/services/http/clients';
import { getPublic } from '@/services/http/commerce';
import { commerceLanguage } from '@/services/http/language';
import { buildPath } from '@/services/http/paths';
import type { FlagshipStore, SellerCenterStoreInfo } from './records';

export const FlagshipStoreApi = {
  /** All brand stores. */
  getFlagshipStoresAvenueList: () =>
    getPublic<{ flagshipStores?: readonly FlagshipStore[] }>(['flagshipstores'], {
      fields: 'FULL',
      curr: 'HKD',
      lang: commerceLanguage(),
    }),
  /** Suppliers' stores are on a separate server, which uses "en" for English. */
  getSellerCenterStoresStoreInfo: async (storeCode: string) => {
    // Only "en_hk" is rewritten; "zh_hk" goes out unchanged, both as the query parameter and in
    // the header.
    const lang = commerceLanguage().replace('en_hk', 'en');
    const stores = `${FeatureFlags.getSellerCenterApiDomain()}/sm/ZUVAR/public/flagshipStore`;
    return PublicClient.get<SellerCenterStoreInfo>(`${buildPath(stores, storeCode)}/`, {
      params: { lang, $config: { header: { 'Accept-Language': lang } } },
    });
  },
};
