import { DeviceStore } from '@/platform/storage';
import { CryptoUtils, type Encrypted } from '@/utils/CryptoUtils';
import { readSaved } from '@/utils/readSaved';
import { CmsApi } from './CmsApi';
import { hasMaterialAds, type MaterialToken } from './materialRequest';

const KEY = 'material_full_screen_response';

/** The token as the device keeps it. One that cannot be read, or that an older app kept in the clear, counts as none. */
export async function savedMaterialToken(): Promise<MaterialToken | undefined> {
  const saved = await readSaved<Encrypted>(KEY);
  try {
    return saved && CryptoUtils.decrypt<MaterialToken>(saved.encrypted, saved.iv);
  } catch {
    return undefined;
  }
}

/** A new token; nothing when there is none to be had. Of the answer only what is read again is kept. */
export async function getMaterialFullAdToken(domain?: string | null): Promise<MaterialToken | undefined> {
  if (!hasMaterialAds()) return undefined;
  try {
    const { data, headers } = await CmsApi.getMaterialFullScreenToken(domain);
    const token = { data, headers: { date: headers?.date } };
    void DeviceStore.setItem(KEY, JSON.stringify(CryptoUtils.encrypt(JSON.stringify(token))));
    return token;
  } catch {
    return undefined;
  }
}
