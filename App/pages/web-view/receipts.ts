import { EnvConfig } from '@/config/EnvConfig';
import { userAgentHeader } from '@/services/http/settings';
import AppStore from '@/store/AppStore';
import { decryptToken } from '@/utils/CryptoUtils';
import { isTrustedHost, siteOf } from '@/utils/links/address';

/** The login that receipts are kept under. */
export async function getInvoiceAccessToken() {
  const { tokens } = AppStore.getState().base;
  const token = decryptToken(tokens?.access_token, tokens?.access_token_iv);
  if (!token) throw new Error('Invoice authentication required');
  return token;
}

/** Links can name any document. Those of the commerce platform are the shop's, and only it may learn the token. */
export function isOwnDocument(address: string) {
  const { HYBRIS_K7_URL, HYBRIS_K7_MEDIA_URL } = EnvConfig;
  return isTrustedHost(address) && [HYBRIS_K7_URL, HYBRIS_K7_MEDIA_URL].map(siteOf).includes(siteOf(address));
}

export const receiptHeaders = (address: string, token: string): Record<string, string> => ({
  ...(isOwnDocument(address) && { Authorization: `Bearer ${token}` }),
  // Browsers name themselves.
  ...userAgentHeader(),
});
