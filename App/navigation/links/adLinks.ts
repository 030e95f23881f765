import { EnvConfig } from '@/config/EnvConfig';
import { toUrl, webHostOf } from '@/utils/links/url';
import { isLmtDomain } from '@/utils/links/webShop';
import { leaveAdditionalOrder } from './additionalOrder';
import { handleModuleLink, type LinkRouter } from './DeepLinkRouter';
import { openBrowser } from './openBrowser';
import { isAppLink } from './readLink';
import { openLinkTarget } from './targets';

export const handleFullScreenAdLink: LinkRouter['handleFullScreenAdLink'] = (url) => {
  const link = typeof url === 'string' && url.trim();
  if (!link) return false;
  leaveAdditionalOrder();
  if (isAppLink(link)) openLinkTarget(link.slice(EnvConfig.DEEP_LINK_SCHEME.length));
  else if (isLmtDomain(link)) openShopLink(link);
  else if (webHostOf(link)) void openBrowser(link);
};

/**
 * Advertisers also append the target of an app link, such as "PDP/1", to the shop's host. Any other URL there is a page
 * of the web shop.
 */
function openShopLink(link: string) {
  const { pathname = '', search = '' } = toUrl(link) ?? {};
  if (!openLinkTarget(`${pathname.slice(1)}${search}`))
    handleModuleLink({ params: { contentType: 'URL', value: link } });
}
