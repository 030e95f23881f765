import { readSecret, saveSecret } from '@/utils/readSaved';
import { CmsApi } from './CmsApi';
import { hasMaterialAds, type MaterialToken } from './materialRequest';

const KEY = 'material_full_screen_response';

/** The saved token. An unreadable or unencrypted one counts as missing. */
export const savedMaterialToken = () => readSecret<MaterialToken>(KEY);

/** A new token; nothing when there is none. Only the parts of the answer that are needed later are kept. */
export async function getMaterialFullAdToken(domain?: string | null): Promise<MaterialToken | undefined> {
  if (!hasMaterialAds()) return undefined;
  try {
    const { data, headers } = await CmsApi.getMaterialFullScreenToken(domain);
    const token = { data, headers: { date: headers?.date } };
    void saveSecret(KEY, token);
    return token;
  } catch {
    return undefined;
  }
}
