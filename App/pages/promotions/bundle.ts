import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { CmsApi } from '@/services/home/CmsApi';
import { commerceLanguage } from '@/services/http/language';
import type { ApiError } from '@/services/http/options';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { BundleProduct } from '@/services/product/pageRecords';

const FIELDS = 'code,name,images,contentSizeUnit,stock';

/** What is in a bundle, and how much of it. */
export async function bundleProducts(bundleCode: string): Promise<readonly BundleProduct[]> {
  const asked = { lang: commerceLanguage(), curr: 'HKD' };
  const { bundleDatalist = [] } = await CmsApi.getBundleList(bundleCode, asked);
  return Promise.all(
    bundleDatalist.map(async ({ productCode = '', qty = 1 }) => ({
      ...(await GoodsApi.getBundleProduct(productCode, { ...asked, fields: FIELDS })),
      qty,
    })),
  );
}

export const OUT_OF_STOCK = 'E118001';

/** Whether something in it has run out. Only the shop's own word counts: without an answer it can still be tried. */
export const isSoldOut = (bundleCode: string) =>
  GoodsApi.validateBundle(bundleCode).then(
    () => false,
    ({ data }: ApiError) => data?.errors?.some(({ msgCode }) => msgCode === OUT_OF_STOCK) === true,
  );

/** Another try does not help where something in the set is missing. */
export const sayBundleFailed = (isIncomplete: boolean) =>
  alertError({ content: I18n.t(isIncomplete ? 'promotion.bundleIncomplete' : 'promotion.bundleFailed') });

/** Which of the groups, one below the other, a list has been scrolled to; -1 between two and below the last. */
export function groupAt(y: number, heights: readonly number[]) {
  let bottom = 0;
  return heights.findIndex((height, index) => {
    const top = bottom;
    bottom += height;
    return y < bottom && (index === 0 || y > top);
  });
}
