import { readSecret, saveSecret } from '@/utils/readStoredJson';
import { CmsApi } from './CmsApi';
import { hasMaterialAds, type MaterialToken } from './materialRequest';

const KEY = 'material_full_screen_response';

/** The saved token. One that is unreadable or unencrypted is treated as missing. */
export const savedMaterialToken = () => readSecret<MaterialToken>(KEY);

/**
 * Requests a new token, or returns undefined if that fails. Saves only the parts of the response that are needed later.
 */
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
