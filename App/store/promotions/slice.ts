import type { BuConfig } from '@/services/base/records';
import type { CustomModuleConfig } from '@/services/home/records';
import type { CmsPage } from '@/services/product/pageRecords';
import type { Product } from '@/services/product/records';
import type { FlashSale, FlashSaleDetail, HashTags } from '@/services/promotions/records';
import { defineActions, mergeHandlers } from '../defineActions';

/** Products that home modules have loaded: by tab, module and list. */
type LoadedProducts = Readonly<
  Record<
    string,
    Readonly<Record<string, Readonly<Record<string, readonly Product[] | undefined>> | undefined>> | undefined
  >
>;

export const INITIAL_STATE = {
  homePagePromotionGoods: {} as LoadedProducts,
  /** The modules of the promotion page. */
  promotionConfig: [] as readonly CustomModuleConfig[],
  onlinePromotion: [] as readonly unknown[],
  loading: false,
  /** Empty if there is no flash sale. */
  flashSaleInfo: {} as FlashSale,
  /** For the product that was requested last. */
  flashSaleDetail: {} as FlashSaleDetail,
  /** The banner above a promotion's products, its link, and the code of the category or promotion. */
  bannerUrl: '',
  urlLink: '',
  bannerCode: '',
  /** Whether the promotion for the partner bank's cards is enabled. */
  bankDay: undefined as unknown,
};
export type PromotionState = typeof INITIAL_STATE;

interface Banner {
  mediaForMobile?: { url?: string };
  urlLink?: string;
}
function bannerOf(contentSlots: CmsPage['contentSlots']) {
  const banner = contentSlots?.contentSlot
    ?.filter(({ slotId }) => slotId?.includes('PLPHeaderBannerSlot'))
    .flatMap(({ components }) => components?.component ?? [])
    .at(-1) as Banner | undefined;
  return { bannerUrl: banner?.mediaForMobile?.url ?? '', urlLink: banner?.urlLink ?? '' };
}

const setters = {
  setBankDay: (bankDay: unknown) => ({ bankDay }),
  setPromotionConfig: (promotionConfig: PromotionState['promotionConfig']) => ({ promotionConfig }),
  setOnlinePromotion: (onlinePromotion: PromotionState['onlinePromotion'] = []) => ({ onlinePromotion }),
  setPromotionLoading: (loading: boolean) => ({ loading }),
  getFlashSalePromotionSuccess: (flashSaleInfo: FlashSale = {}) => ({ flashSaleInfo }),
  getFlashSaleGoodsDetailSuccess: (flashSaleDetail: FlashSaleDetail) => ({ flashSaleDetail }),
  getSingleBrandPromotionBannerSuccess: (bannerCode: string, contentSlots?: CmsPage['contentSlots']) => ({
    bannerCode,
    ...bannerOf(contentSlots),
  }),
} satisfies Record<string, (...args: never[]) => Partial<PromotionState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  /** `configKey` is "promotion" for the page that "PMLAND" links open. */
  getPromotionConfig: (configKey: string) => ({ configKey }),
  getOnlinePromotion: (query: string) => ({ query }),
  getFlashSalePromotion: () => ({}),
  getFlashSaleGoodsDetail: (itemCode: string, onSuccess?: (detail: FlashSaleDetail) => void) => ({
    itemCode,
    onSuccess,
  }),
  /** Loads the hashtags of a product, if the recommendation service has any. */
  getHashTags: (
    param: { categoryCode?: string; productCode: string; buConfig?: BuConfig },
    onSuccess?: (tags: HashTags | undefined) => void,
  ) => ({ param, onSuccess }),
  /** `categoryCode` is the code of a category or a promotion. */
  getSingleBrandPromotionBanner: (categoryCode: string) => ({ categoryCode }),
  /** Load the description of a promotion, and the name of a tag, by their codes. */
  getLDesc: (param: string, onSuccess: (text: string) => void) => ({ param, onSuccess }),
  getTag: (param: string, onSuccess: (text: string) => void) => ({ param, onSuccess }),
  setHomePagePromotionGoods: (
    data: readonly Product[],
    /** The key of the list: a category code, or "BUYITAGAIN". */
    categoryCode: string,
    /** The module's index on the page. Modules without one share their products. */
    index: number | string | undefined,
    homePageNumber: number,
  ) => ({ data, categoryCode, index, homePageNumber }),
  /** Clears the products of one tab, or of all tabs. */
  clearHomePagePromotionCache: (homePageNumber?: number) => ({ homePageNumber }),
  resetAllState: () => ({}),
});
export default creators;
export const PromotionTypes = types;

/** The next member must not see the last one's purchases, and product names are in one language only. */
const forgetProducts = (state: PromotionState): PromotionState => ({ ...state, homePagePromotionGoods: {} });

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  MEMBER_LEFT: forgetProducts,
  // The banner is in one language, too. Without its code, it will be loaded again.
  RESET_ALL_STATE: (state) => ({ ...forgetProducts(state), bannerCode: '' }),
  SET_HOME_PAGE_PROMOTION_GOODS(state, { data, categoryCode, index, homePageNumber }) {
    const page = state.homePagePromotionGoods[homePageNumber];
    const module = { ...page?.[String(index)], [categoryCode]: data };
    return {
      ...state,
      homePagePromotionGoods: {
        ...state.homePagePromotionGoods,
        [homePageNumber]: { ...page, [String(index)]: module },
      },
    };
  },
  CLEAR_HOME_PAGE_PROMOTION_CACHE: (state, { homePageNumber }) => ({
    ...state,
    homePagePromotionGoods:
      homePageNumber === undefined ? {} : { ...state.homePagePromotionGoods, [homePageNumber]: undefined },
  }),
});
