import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Toast } from '@/components/toast/Toast';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { share, type Shared } from '@/platform/share';

/** A part of the share target's name, and the method's name in analytics. */
const METHODS = [
  [/Facebook/, 'facebook'],
  [/Mail/, 'email'],
  [/CopyToPasteboard/, 'link'],
  [/whatsapp/i, 'whatsapp'],
] as const;

const methodOf = (target: Shared['activityType']) => METHODS.find(([name]) => name.test(target ?? ''))?.[1] ?? 'other';

/** Lets the shopper share a link. It rejects if they cancel. */
async function onShare(text = '', title = '', link = `${EnvConfig.HYBRIS_K7_URL}/`, fromPdp = false) {
  // The web shop can have separate hosts for apps and browsers. Phones open the app only for the latter's links.
  const address = (link.startsWith('http') ? link : EnvConfig.HYBRIS_K7_URL + link).replace('-mapi', '');
  const result = await share({ message: text + address, title }).finally(() => FAEventLogger.sendShareEventLog());
  if (result.isDismissed) throw result;
  const [, itemId = ''] = /BP_(.*)/.exec(address) ?? [];
  FAEventLogger.sendGeneralShareEventLog({
    method: methodOf(result.activityType),
    content_type: fromPdp ? 'pdp' : 'cart',
    item_id: itemId,
  });
  if (result.isCopied) Toast.show(I18n.t('linkCopied'), { duration: 3000, position: Toast.positions.ABOVE_BOTTOMBAR });
  return result;
}

export const ShareHelpers = {
  getCartShareText: () => I18n.t('cart$.cartShareText'),
  getWishListShareText: () => `${I18n.t('wishlist.wishlistShareText')} `,
  getProductShareText: () => I18n.t('goodsDetail.productShareText'),
  onShare,
};
