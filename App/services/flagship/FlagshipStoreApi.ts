import { FeatureFlags } from '@/config/FeatureFlags';
import { PublicClient } from '@/services/http/clients';
import { getPublic } from '@/services/http/commerce';
import { commerceLanguage } from '@/services/http/language';
import { pathOf } from '@/services/http/paths';
import type { FlagshipStore, SellerCenterStoreInfo } from './records';

export const FlagshipStoreApi = {
  /** Every brand's store. */
  getFlagshipStoresAvenueList: () =>
    getPublic<{ flagshipStores?: readonly FlagshipStore[] }>(['flagshipstores'], {
      fields: 'FULL',
      curr: 'HKD',
      lang: commerceLanguage(),
    }),
  /** Suppliers' stores are kept by a server of their own, which calls English "en". */
  getSellerCenterStoresStoreInfo: async (storeCode: string) => {
    const lang = commerceLanguage().replace('en_hk', 'en');
    const stores = `${FeatureFlags.getSellerCenterApiDomain()}/sm/ZUVAR/public/flagshipStore`;
    return PublicClient.get<SellerCenterStoreInfo>(`${pathOf(stores, storeCode)}/`, {
      params: { lang, $config: { header: { 'Accept-Language': lang } } },
    });
  },
};
