import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Recommendations } from '@/services/product/pageRecords';
import type { Product, ProductSearchResult } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import { withoutPrefix } from '@/utils/cart/ids';
import { checkIsOutOfStock } from '@/utils/product/stock';
import type { Tell } from './facts';
import { reportList } from './reports';
import { whereTo } from './whereTo';

/** Recommendations name products by their codes alone; one search finds them all. */
async function find(
  codes: readonly (string | undefined)[] = [],
  show: (result: ProductSearchResult) => void,
  fields: object = { fields: 'FULL' },
) {
  const wanted = codes.filter(Boolean);
  if (!wanted.length) return;
  const search = { query: wanted.join(' '), currentPage: 0, pageSize: wanted.length, cameFrom: 'search', ...fields };
  try {
    show(await ProductApi.searchProductList(search));
  } catch (error) {
    const { message, errorCode } = error as Partial<ApiError>;
    FAEventLogger.sendErrorMessageEventLog({ message, error_code: errorCode });
  }
}

/** Asks for products that go with this one. */
export function askForOthers(itemCode: string, isExpress: boolean, tell: Tell) {
  const { dispatch } = AppStore;
  const { buConfig } = AppStore.getState().base;
  const hasService = FeatureFlags.enableNexoComponentsInExpressMode();
  const finding = (show: (result: ProductSearchResult) => void, fields?: object) => (answer?: Recommendations) =>
    void find(
      answer?.recommends?.map(({ base_product_code: code }) => code),
      show,
      fields,
    );
  const isOther = ({ code = '' }: Product) => withoutPrefix(code) !== withoutPrefix(itemCode);
  /** Something else that can be bought now. */
  const others = ({ products = [] }: ProductSearchResult) =>
    products.filter((product) => isOther(product) && !checkIsOutOfStock(product));

  const showRelated = tell('related');
  if (!buConfig?.PDP?.PDP_PRODUCT_RECOMMENDATION)
    dispatch(
      GoodsActions.getGoodsDetailYouMayAlsoLike(
        itemCode,
        whereTo(),
        (answer) =>
          void find(
            answer?.products?.map(({ code }) => code),
            showRelated,
          ),
      ),
    );
  else if (hasService)
    dispatch(
      GoodsActions.getGoodsDetailRecommendation(
        itemCode,
        {},
        finding((result) => {
          showRelated(result);
          if (!isExpress) reportList('pdpRelatedProduct', result.products);
        }),
      ),
    );
  if (!hasService) return;

  const [showSet, showTogether, showSimilar] = [tell('comboSet'), tell('boughtTogether'), tell('similar')];
  const findSet = finding((result) => {
    const products = others(result);
    showSet(products);
    if (buConfig?.PDP?.PDP_COMBO_SET) reportList('pdpComboSet', products);
  });
  const findTogether = finding((result) => showTogether({ ...result, products: result.products?.filter(isOther) }), {
    ignoreSort: true,
    fields: 'PRODUCT_CAROUSEL',
  });
  const findSimilar = finding((result) => {
    const products = others(result);
    showSimilar(products);
    reportList('pdpSimilarProduct', products);
  });
  dispatch(GoodsActions.getComboSetRecommendation(itemCode, { buConfig }, findSet));
  dispatch(GoodsActions.getFrequentlyBoughtTogether(itemCode, { buConfig }, findTogether));
  dispatch(GoodsActions.getLevelThreeProductRecommendation(itemCode, { buConfig }, findSimilar));
}
