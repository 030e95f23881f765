import { EnvConfig } from '@/config/EnvConfig';
import type { PickupStore } from '@/services/cart/records';
import { ApiClient } from '@/services/http/ApiClient';

export const StoreApi = {
  getStoreDetail: (storeNumber: string) =>
    ApiClient.get<PickupStore>(
      `${EnvConfig.HybrisK7Schema}/stores/details/storeno/${encodeURIComponent(storeNumber)}?fields=FULL&curr=HKD`,
    ),
};
