import { EnvConfig } from '@/config/EnvConfig';
import { unloggedHttp } from '@/services/http/ApiClient';

const get = <T>(path: string, query: Readonly<Record<string, string>>) => {
  const fields = Object.entries(query).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return unloggedHttp.get<T, T>(`${EnvConfig.SNG_BASE_URL}${path}?${fields.join('&')}`);
};

/** Requests a token for Scan & Go in a store. */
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

/** Finds the store whose code was scanned. If it has no name, it does not exist. */
export const getStore = (storeId: string, token: string) =>
  get<{ data?: { storeName?: string } }>('Store/GetStore', { storeId, token });
