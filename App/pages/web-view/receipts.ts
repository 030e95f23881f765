import { EnvConfig } from '@/config/EnvConfig';
import { userAgentHeader } from '@/services/http/settings';
import AppStore from '@/store/AppStore';
import { decryptToken } from '@/utils/CryptoUtils';
import { isTrustedHost, webHostOf } from '@/utils/links/url';

/** The member's access token, which receipts require. */
export async function getInvoiceAccessToken() {
  const { tokens } = AppStore.getState().base;
  const token = decryptToken(tokens?.access_token, tokens?.access_token_iv);
  if (!token) throw new Error('Invoice authentication required');
  return token;
}

/** A link can name any document. Only the commerce platform, which hosts the shop's own, may receive the token. */
export function isShopDocument(address: string) {
  const { HYBRIS_K7_URL, HYBRIS_K7_MEDIA_URL } = EnvConfig;
  return isTrustedHost(address) && [HYBRIS_K7_URL, HYBRIS_K7_MEDIA_URL].map(webHostOf).includes(webHostOf(address));
}

export const receiptHeaders = (address: string, token: string): Record<string, string> => ({
  ...(isShopDocument(address) && { Authorization: `Bearer ${token}` }),
  // Browsers set their own user agent.
  ...userAgentHeader(),
});
