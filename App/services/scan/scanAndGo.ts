import { EnvConfig } from '@/config/EnvConfig';
import { discreetHttp } from '@/services/http/ApiClient';

const get = <T>(path: string, query: Readonly<Record<string, string>>) => {
  const fields = Object.entries(query).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return discreetHttp.get<T, T>(`${EnvConfig.SNG_BASE_URL}${path}?${fields.join('&')}`);
};

/** Lets a shopper scan and pay in a store. */
export const getTokenForStore = (
  langId: string,
  memberNumber: string,
  memberEmail: string,
  deviceId: string,
  buCode: string,
) =>
  get<{ token?: string; committedOrderQty?: number }>('User/CreateToken', {
    langId,
    memberNumber,
    appKey: EnvConfig.APP_KEY,
    memberEmail,
    deviceId,
    buCode,
  });

/** The store whose code was scanned; without a name there is no such store. */
export const getStore = (storeId: string, token: string) =>
  get<{ data?: { storeName?: string } }>('Store/GetStore', { storeId, token });
