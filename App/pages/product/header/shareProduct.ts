import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { ShareHelpers } from '@/components/share/ShareHelpers';
import { EnvConfig } from '@/config/EnvConfig';
import { inLanguage } from '@/i18n';
import { reportError } from '@/platform/errors';
import type { Product } from '@/services/product/records';

/** Shares the URL of a product's page in the web shop. */
export async function shareProduct(product: Product = {}, lang?: string, fromPdp = false) {
  // Opened by its URL, the page has no product until it has loaded.
  const { baseCode = product.baseProduct ?? product.code, name } = product;
  if (!baseCode) return;
  const link = `${EnvConfig.WEBSITE_K7_URL}/${inLanguage({ en: 'en', zt: 'zh-hk' }, lang)}/p/${baseCode}`;
  try {
    const { activityType } = await ShareHelpers.onShare(ShareHelpers.getProductShareText(), 'share', link, fromPdp);
    UxcamEvents.shareProductEvent({ productName: name, sharingMethods: activityType ?? undefined });
  } catch (error) {
    if (error instanceof Error) reportError(error, 'share');
  }
}
