import { EnvConfig } from '@/config/EnvConfig';
import AppStore from '@/store/AppStore';
import { isTrustedHost, webHostOf } from '@/utils/links/url';

/**
 * Whether members may be asked to enrol for a bank offer on this page. It is shown under the app's own header and above
 * its button, so a page from anywhere else could pass for the shop's.
 */
export function isEnrolmentPage(address?: string) {
  const { VOP = {}, config = {} } = AppStore.getState().base.buConfig ?? {};
  const trusted = [
    EnvConfig.WEBSITE_K7_URL,
    VOP.VOP_ENROL_PROMO_PAGE_EN,
    VOP.VOP_ENROL_PROMO_PAGE_ZH_HK,
    ...String(config.WEBVIEW_WHITELIST ?? '').split(','),
  ].map((page) => webHostOf(String(page)));
  return isTrustedHost(address) && trusted.includes(webHostOf(address));
}
