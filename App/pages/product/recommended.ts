/*
 * Fills the recommendation lists of a product page without making the page wait. A service first
 * names product codes, findProducts turns them into products with one search, and the callback
 * obtained from receive hands the result to the page. The lists load independently, so one that
 * fails or finds nothing is not delivered while the others still arrive. Some lists are also
 * reported as viewed once their products are known.
 */
import { logError } from '@/analytics/events/logError';
import { FeatureFlags } from '@/config/FeatureFlags';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { Recommendations } from '@/services/product/pageRecords';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product, ProductSearchResult } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { stripBpPrefix } from '@/utils/cart/ids';
import { DeliveryModeType } from '@/utils/cart/modes';
import { checkIsOutOfStock } from '@/utils/product/stock';
import { cartDestinationParams } from './cartDestinationParams';
import type { Asking } from './productPageData';
import { requestInBackground } from './requestInBackground';

/** Recommendations contain only product codes, so one search loads all the products. */
async function findProducts(
  codes: readonly (string | undefined)[] | undefined,
  isExpress: boolean,
  fields: object = { fields: 'FULL' },
) {
  // Missing codes are dropped before the count is taken: '11', undefined and '12' give the query
  // '11 12' and a page size of 2.
  const wantedCodes = codes?.filter(Boolean);
  // An empty query is not sent. The callers treat undefined as nothing to show and leave the list
  // undelivered.
  if (!wantedCodes?.length) return undefined;
  // The express cart rejects products without express delivery.
  const delivery = isExpress ? { deliveryMode: DeliveryModeType.HDE } : {};
  const page = { currentPage: 0, pageSize: wantedCodes.length };
  const search = { query: wantedCodes.join(' '), ...page, cameFrom: 'search', ...delivery, ...fields };
  try {
    return await ProductApi.searchProductList(search);
  } catch (error) {
    // A failed search is logged and ends like an empty one, so it does not reject in the caller.
    logError(error);
    return undefined;
  }
}

/** Requests products that are recommended with this one. */
export function loadRecommendations({ itemCode, isExpress, receive, reportListView }: Asking) {
  const { buConfig } = AppStore.getState().base;
  const hasService = FeatureFlags.enableNexoComponentsInExpressMode();
  // Both codes go through the same prefix removal, so a product is recognised as this one even if
  // just one of the codes has the prefix.
  const isOther = ({ code = '' }: Product) => stripBpPrefix(code) !== stripBpPrefix(itemCode);
  /** The other products that are in stock. */
  const otherProducts = ({ products = [] }: ProductSearchResult) =>
    products.filter((product) => isOther(product) && !checkIsOutOfStock(product));
  // The recommendation request has already started when it is passed in. It is awaited inside the
  // background callback, so its rejection is handled there. Omitted fields fall back to the
  // default of findProducts.
  const showFound = (
    recommended: Promise<Recommendations | undefined>,
    show: (result: ProductSearchResult) => void,
    fields?: object,
  ) =>
    requestInBackground(async () => {
      const result = await findProducts(
        (await recommended)?.recommends?.map(({ base_product_code: code }) => code),
        isExpress,
        fields,
      );
      if (result) show(result);
    });

  const showRelated = receive('related');
  // Without this setting the related products come from GoodsApi, whether or not the
  // recommendation service is enabled. With it they come from the service, and nothing is
  // requested for them while the service is off.
  if (!buConfig?.PDP?.PDP_PRODUCT_RECOMMENDATION)
    requestInBackground(async () => {
      const { affinitySellList } = await GoodsApi.getGoodsDetailYouMayAlsoLike({
        itemCode,
        param: cartDestinationParams(),
      });
      const result = await findProducts(
        affinitySellList?.products?.map(({ code }) => code),
        isExpress,
      );
      if (result) showRelated(result);
    });
  else if (hasService)
    showFound(ProductApi.getTopRecommendation({ action: { itemCode }, buConfig }), (result) => {
      showRelated(result);
      // Views of the related products are not reported for the express cart, although the products
      // are shown there.
      if (!isExpress) reportListView('pdpRelatedProduct', result.products);
    });
  // The remaining lists depend entirely on the service.
  if (!hasService) return;

  const showSet = receive('comboSet');
  const showTogether = receive('boughtTogether');
  const showSimilar = receive('similar');
  const param = { buConfig };
  showFound(ProductApi.getComboSetRecommendation({ productCode: itemCode, param }), (result) => {
    const products = otherProducts(result);
    showSet(products);
    if (buConfig?.PDP?.PDP_COMBO_SET) reportListView('pdpComboSet', products);
  });
  // Unlike its neighbours, this list keeps sold-out products and the other fields of the search
  // result. The last argument replaces the default of findProducts as a whole, so it has to name
  // its own field set.
  showFound(
    ProductApi.getFrequentlyBoughtTogether({ itemCode, param }),
    (result) => showTogether({ ...result, products: result.products?.filter(isOther) }),
    { ignoreSort: true, fields: 'PRODUCT_CAROUSEL' },
  );
  showFound(ProductApi.getLevelThreeProductRecommendation({ itemCode, param }), (result) => {
    const products = otherProducts(result);
    showSimilar(products);
    reportListView('pdpSimilarProduct', products);
  });
}
