import { EnvConfig } from '@/config/EnvConfig';
import type { FieldOptions } from '@/services/base/records';
import type { PickupStore } from '@/services/cart/records';
import { accepted } from '@/services/http/accepted';
import { ApiClient } from '@/services/http/ApiClient';
import { get } from '@/services/http/commerce';

interface StoreList {
  stores?: readonly PickupStore[];
  pagination?: object;
}

export const StoreApi = {
  getStoreList: async (params: Readonly<Record<string, unknown>>) =>
    accepted(await ApiClient.get<StoreList>(`${EnvConfig.HybrisK7Schema}/stores/fenStores`, { params })),

  getRegionFieldOption: (field: string) => get<FieldOptions>(['fieldOption', field], { curr: 'HKD' }),

  getStoreDetail: (storeNumber: string) =>
    ApiClient.get<PickupStore>(
      `${EnvConfig.HybrisK7Schema}/stores/details/storeno/${encodeURIComponent(storeNumber)}?fields=FULL&curr=HKD`,
    ),
};
