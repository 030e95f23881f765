import { EnvConfig } from '@/config/EnvConfig';
import { ApiClient } from '@/services/http/ApiClient';

const address = (path: string, query: Readonly<Record<string, string>>) =>
  `${EnvConfig.SNG_BASE_URL}${path}?${Object.entries(query)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')}`;

/** Lets a shopper scan and pay in a store. */
export const getTokenForStore = (
  langId: string,
  memberNumber: string,
  memberEmail: string,
  deviceId: string,
  buCode: string,
) =>
  ApiClient.get<{ token?: string; committedOrderQty?: number }>(
    address('User/CreateToken', { langId, memberNumber, appKey: EnvConfig.APP_KEY, memberEmail, deviceId, buCode }),
  );

/** The store whose code was scanned; without a name there is no such store. */
export const getStore = (storeId: string, token: string) =>
  ApiClient.get<{ data?: { storeName?: string } }>(address('Store/GetStore', { storeId, token }));
