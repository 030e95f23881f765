import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { CmsApi } from '@/services/home/CmsApi';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { BundleProduct } from '@/services/product/pageRecords';

const FIELDS = 'code,name,images,contentSizeUnit,stock';

/** The products in a bundle, with their quantities. */
export async function fetchBundleProducts(bundleCode: string): Promise<readonly BundleProduct[]> {
  const params = { lang: commerceLanguage(), curr: 'HKD' };
  const { bundleDatalist = [] } = await CmsApi.getBundleList(bundleCode, params);
  return Promise.all(
    bundleDatalist.map(async ({ productCode = '', qty = 1 }) => ({
      ...(await GoodsApi.getBundleProduct(productCode, { ...params, fields: FIELDS })),
      qty,
    })),
  );
}

export const BUNDLE_OUT_OF_STOCK = 'E118001';

/**
 * Whether a product in the bundle is sold out. Other errors do not count, so that the shopper can still try to add it.
 */
export const isBundleSoldOut = (bundleCode: string) =>
  GoodsApi.validateBundle(bundleCode).then(
    () => false,
    ({ data }: ApiError) => data?.errors?.some(({ msgCode }) => msgCode === BUNDLE_OUT_OF_STOCK) === true,
  );

/** Says that the bundle could not be added, and suggests another try unless one of its products was refused. */
export const alertBundleFailed = (isIncomplete: boolean) =>
  alertError({ content: I18n.t(isIncomplete ? 'promotion.bundleIncomplete' : 'promotion.bundleFailed') });

/** The index of the group at a scroll position, or -1 between two groups and below the last. */
export function groupAt(y: number, heights: readonly number[]) {
  let bottom = 0;
  return heights.findIndex((height, index) => {
    const top = bottom;
    bottom += height;
    return y < bottom && (index === 0 || y > top);
  });
}
