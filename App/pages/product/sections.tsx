/*
 * Defines the parts of a product page below the price as a table of independent sections. Each
 * entry pairs a dynamic import with a function that picks the section's props from the page data,
 * or returns undefined to leave the section out. createSection turns such a pair into a component
 * that waits for its data, then for its turn if it has a reserved height, and then for its code. A
 * section that crashes is replaced by a message with a retry button, while its neighbours stay as
 * they are.
 */
import { memo, type ComponentType, type PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ErrorBoundary, lazyComponent } from '@/components/kit/lazyComponent';
import { LiveRegionView } from '@/components/kit/LiveRegion';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n, type TextKey } from '@/i18n';
import AddToCartSourceLabels from '@/utils/cart/AddToCartSourceLabels';
import { getRegularProductFrontImageSource } from '@/utils/product/card';
import { isSaleRunning } from './flashSale';
import { hasAnythingForYou, boughtTogetherProduct, type ForYou } from './more/forYou';
import { productTags } from './more/productTags';
import type { ProductPage } from './useProductPage';

/** Shown instead of a section that has crashed. The rest of the page still works. */
const Failed = ({ retry }: { retry: () => void }) => (
  <LiveRegionView announcement={I18n.t('pdp.sectionFailed')} style={styles.failed}>
    <Text style={styles.text}>{I18n.t('pdp.sectionFailed')}</Text>
    <Touchable visibleSize={20} onPress={retry}>
      <Text style={styles.retry}>{I18n.t('tryAgain')}</Text>
    </Touchable>
  </LiveRegionView>
);
/**
 * Shared by SectionBoundary and the lazy sections, so a crash looks the same and goes by the same
 * name in both.
 */
const failing = { name: 'product page section', Failed };

/** Error boundary that keeps a part with invalid server data from crashing the rest of the page. */
export const SectionBoundary = ({ children }: PropsWithChildren) => (
  <ErrorBoundary {...failing}>{children}</ErrorBoundary>
);

/**
 * Every section takes these same two props, so the page can render them all alike without knowing
 * what each one needs.
 */
interface PartProps {
  page: ProductPage;
  /** Whether a deferred section may be rendered now. */
  isNear: boolean;
}
/**
 * What remains visible of a section. The type of its own props stays inside createSection, which
 * is why sections with quite different props fit into one table.
 */
interface Section {
  /** The text key of its tab. Sections without one have no tab. */
  title?: TextKey;
  /** Whether rendering it is deferred until the app is idle or the shopper scrolls near it. */
  isDeferred: boolean;
  /**
   * Renders nothing while the section's data is missing, so it can be mounted from the start and
   * fills in once the page has loaded more.
   */
  Part: ComponentType<PartProps>;
}

/**
 * The two are independent: a section can have a tab, a reserved height, both or neither.
 */
interface Options {
  title?: TextKey;
  /** Its height, reserved until it is rendered. Sections without one are rendered at once. */
  reservedHeight?: number;
}

/**
 * Defines a section: `load` imports its code, and `read` picks its props from the page. It re-renders only when these
 * change, and is neither loaded nor rendered while `read` returns undefined.
 */
function createSection<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  read: (page: ProductPage) => Props | undefined,
  { title, reservedHeight = 0 }: Options = {},
): Section {
  // Stands in twice: before the section's turn has come, and while its code is loading. As both
  // have the same height, the page does not jump between them. With the default height of 0 it
  // takes up no room.
  const Placeholder = () => <View style={{ height: reservedHeight }} />;
  // `memo` compares the props one by one, so a new object from `read` does no harm as long as the
  // values in it are the same. A `read` that builds a new array or object for one of the props
  // makes the section render again with the page. Created once per section, outside any component,
  // because a new component type on each render would discard the section's state.
  const Lazy = memo(
    lazyComponent(load, { ...failing, Waiting: Placeholder, isDeferred: true }),
  ) as ComponentType<Props>;
  // The height alone decides about deferring. A section of 362 waits for its turn, while one
  // without a height renders as soon as it has data, since showing it later would push down what
  // is below it.
  const hasPlaceholder = reservedHeight > 0;
  return {
    title,
    isDeferred: hasPlaceholder,
    // Renders with each change of the page, which is cheap: it only picks props, and the memoised
    // section below it stops there if they are unchanged.
    Part: function Part({ page, isNear }) {
      const props = read(page);
      // Comes before the lazy component is rendered, so a product without this data never triggers
      // the import. It also comes before the placeholder, so no empty gap is reserved for a
      // section that has nothing to show.
      if (!props) return null;
      // For `comboSet`, with a height of 362, isNear being false gives an empty box of that
      // height, and true gives the cards. For `offers`, which reserves none, isNear makes no
      // difference.
      return isNear || !hasPlaceholder ? <Lazy {...props} /> : <Placeholder />;
    },
  };
}

/**
 * Built once when the module loads, so the redemption section gets the same object each time and
 * `memo` sees no change.
 */
const redemptionList = FAEventLogger.getGeneralItemListData('pdpPromotionRedemption');
/** The height of a row of cards with its heading. */
const STRIP = 362;
/**
 * Used both to decide whether the header is shown and to fill it, so the two cannot disagree. The
 * lists are passed on as they are, which keeps the props equal between renders while the page
 * still holds the same lists.
 */
const forYouProps = ({ boughtTogether, comboSet, similar }: ProductPage): ForYou => ({
  productsArr1: boughtTogether,
  productsArr2: comboSet,
  productsArr3: similar,
});

/** One file for all lists of products. In files of their own, each would contain a copy of the product cards. */
const loadLists = () => import('./more/productLists');

/** The sections of a product's page below the price, from top to bottom. */
export const sections = {
  donation: createSection(
    () => import('./promotions/Donate'),
    ({ product, stock = product.stock, isExpress }) =>
      product.zuduIsDonate && !isExpress ? { data: product, stockLevelStatus: stock } : undefined,
  ),
  offers: createSection(
    () => import('./promotions/DetailPromotion'),
    ({ product, promotions = product, visit: { itemCode } }) =>
      promotions.zuduPromotions?.length ? { data: promotions.zuduPromotions, itemCode } : undefined,
    { title: 'goodsDetail.headerPromotion' },
  ),
  gift: createSection(
    () => import('./promotions/FreeGiftOffer'),
    ({ product, promotions = product }) => {
      // `promotions` falls back to the product itself until separately loaded promotions are
      // there, so offers known from the product can show early. Only promotions that come with a
      // gift product are kept.
      const productList = promotions.zuduPromotions?.filter(({ zuduGiftProduct }) => zuduGiftProduct);
      // The filter can leave an empty list, which is truthy, so the length has to be checked for
      // the section to stay out.
      return productList?.length ? { productList } : undefined;
    },
  ),
  description: createSection(
    () => import('@/components/product-page/description/DetailDescription'),
    ({ product, flashSale }) => ({ data: product, activeFlashSale: isSaleRunning(flashSale) }),
    { title: 'goodsDetail.headerProduct' },
  ),
  redemption: createSection(
    () => import('./promotions/RedemptionPromotion'),
    ({ redemption, isHD, isCC }) =>
      redemption?.products?.length || redemption?.otherRedemptions?.length
        ? {
            redemptionList: redemption,
            productList: redemption.otherRedemptions,
            itemListData: redemptionList,
            uxcamEventLabel: AddToCartSourceLabels.REDEMPTION_PDP,
            isHD,
            isCC,
          }
        : undefined,
  ),
  buyTogether: createSection(
    () => import('./promotions/BuyTogether'),
    ({ redemption, product, visit: { itemCode } }) =>
      redemption?.redemptionInfoProducts?.length
        ? {
            productList: redemption,
            itemCode,
            goodsImg: getRegularProductFrontImageSource(product) || undefined,
          }
        : undefined,
  ),
  delivery: createSection(
    () => import('./more/DetailDeliveryMethod'),
    ({ deliveryModes, deliveryMethods }) =>
      deliveryModes &&
      deliveryMethods && {
        deliveryMethods: deliveryModes,
        zuduSupportedDeliveryMethodsData: deliveryMethods,
        supplierDeliveryThreshold: deliveryMethods.supplierDeliveryThreshold,
      },
  ),
  stores: createSection(
    () => import('./more/DetailFindStores'),
    ({ deliveryMethods, product, visit: { itemCode } }) =>
      deliveryMethods && {
        itemCode,
        isVP: product.zuduIsVirtualProduct,
        zuduSupportedDeliveryMethodsData: deliveryMethods,
        cameFrom: 'PDP',
      },
  ),
  flagshipStore: createSection(
    () => import('./more/FlagshipStores'),
    ({ flagshipStore, product: { masterBrand }, lang }) =>
      flagshipStore && {
        url: flagshipStore.webUrl,
        logo: flagshipStore.logoUrl,
        brandName: flagshipStore.name ?? masterBrand?.name,
        lang,
      },
  ),
  expiryDate: createSection(
    () => import('./more/DetailExpiryDate'),
    ({ product: { expiryDate } }) => (expiryDate ? { expiryDate } : undefined),
  ),
  howToUse: createSection(
    () => import('./more/DetailHowToUse'),
    ({ terms }) => (terms?.length ? { virtualProductTNCs: terms } : undefined),
    { title: 'goodsDetail.headerHowToUse' },
  ),
  terms: createSection(
    () => import('./more/DetailTnC'),
    ({ terms, flashSale }) =>
      terms?.length ? { virtualProductTNCs: terms, activeFlashSale: isSaleRunning(flashSale) } : undefined,
    { title: 'goodsDetail.headerTnC' },
  ),
  bankOffer: createSection(
    () => import('@/components/bank-offers/VopAd'),
    ({ visit: { itemCode } }) => ({ displayAd: 'PDP' as const, itemCode }),
    { reservedHeight: 105 },
  ),
  forYou: createSection(
    () => import('./more/DetailForYouHeader'),
    (page) => (hasAnythingForYou(forYouProps(page)) ? forYouProps(page) : undefined),
    { title: 'pdp.frequentlyBuyTogetherTopic' },
  ),
  boughtTogether: createSection(
    () => import('./more/DetailFrequentlyBoughtTogether'),
    ({ boughtTogether, product, visit }) =>
      boughtTogetherProduct(boughtTogether)
        ? { products: boughtTogether, pdpData: product, nexoReferrerData: visit.nexoReferrerData }
        : undefined,
    { reservedHeight: 404 },
  ),
  comboSet: createSection(
    async () => ({ default: (await loadLists()).DetailRecommendationCard }),
    ({ comboSet, visit }) =>
      comboSet?.length ? { products: comboSet, nexoReferrerData: visit.nexoReferrerData } : undefined,
    { reservedHeight: STRIP },
  ),
  similar: createSection(
    async () => ({ default: (await loadLists()).DetailLevelThreeProductRecommendation }),
    ({ similar, product, reviews }) =>
      similar?.length ? { products: similar, pdpData: product, pdpReviewData: reviews?.reviews } : undefined,
    { reservedHeight: STRIP },
  ),
  reviews: createSection(
    () => import('@/components/product-page/DetailReview'),
    ({ product, reviews, host, reloadReviews }) =>
      // Until the reviews have loaded, it is not known whether there are any.
      reviews && {
        data: host,
        averageRating: product.averageRating,
        reviewsData: reviews.reviews,
        totalNumOfReview: reviews.pagination?.totalCount,
        onReviewSubmitted: reloadReviews,
      },
    { title: 'goodsDetail.headerReviews' },
  ),
  brand: createSection(
    async () => ({ default: (await loadLists()).DetailBrand }),
    ({ sameBrand, product: { masterBrand } }) =>
      sameBrand?.products?.length && masterBrand?.code
        ? { data: sameBrand, brandCode: masterBrand.code, brandName: masterBrand.name }
        : undefined,
    { reservedHeight: STRIP },
  ),
  category: createSection(
    async () => ({ default: (await loadLists()).DetailCategory }),
    ({ category, visit: { itemCode } }) =>
      category && { categoryCode: category.code, categoryName: category.name, itemCode },
    { reservedHeight: STRIP },
  ),
  hashTags: createSection(
    () => import('./more/DetailHashTags'),
    ({ hashTags, lang }) => (hashTags && productTags(hashTags, lang).length ? { data: hashTags, lang } : undefined),
    { reservedHeight: 100 },
  ),
  related: createSection(
    async () => ({ default: (await loadLists()).DetailRecommendation }),
    ({ related }) => (related?.products?.length ? { data: related } : undefined),
    { reservedHeight: 400 },
  ),
};
/**
 * Follows the keys of the table, so adding or renaming a section changes this type too, and the
 * type check finds names that no longer exist.
 */
export type SectionName = keyof typeof sections;

const styles = StyleSheet.create({
  failed: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12, padding: 20 },
  text: { ...textStyles.body, color: palette.quietText },
  retry: textStyles.link,
});
