import { mayGo } from '@/components/web-view/mayGo';
import { EnvConfig } from '@/config/EnvConfig';
import { handleDeeplinkJump, handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { siteOf, webAddressIn } from '@/utils/links/address';
import { isLmtDomain, isLmtHost } from '@/utils/links/webShop';
import { decoded } from '@/utils/text';

const SCHEME = /^[a-z][\w+.-]*:/i;
const open = (contentType: string, value: string) => void handleModuleLink({ params: { contentType, value } });

/**
 * Follows a link of a page that editors have put together: a whole address, or the path of a page of the web shop. What
 * belongs to others opens in the browser, where nobody takes it for the shop's.
 */
export function followLink(link = '') {
  const text = link.trim();
  if (!text) return;
  if (!SCHEME.test(text)) return open('URL', text.replace(/^\/*/, '/'));
  const page = webAddressIn(text) ?? webAddressIn(decoded(text));
  if (page && !isLmtDomain(page) && !isLmtHost(page)) open('EXURL', page);
  else if (siteOf(text)) open('URL', text);
  else if (EnvConfig.DEEP_LINK_SCHEME && text.startsWith(EnvConfig.DEEP_LINK_SCHEME)) handleDeeplinkJump(text);
  else mayGo(text);
}
