import { memo, type ComponentType, type PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Guard, lazily } from '@/components/kit/lazily';
import { Touchable } from '@/components/kit/Touchable';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { checkIsOutOfStock } from '@/utils/product/stock';
import { isRunning } from './flashSale';
import type { ProductPage } from './useProductPage';

/** Stands for a section that could not be shown. The page stands without it. */
const Failed = ({ retry }: { retry: () => void }) => (
  <View role="alert" style={styles.failed}>
    <Text style={styles.text}>{I18n.t('pdp.sectionFailed')}</Text>
    <Touchable drawn={20} onPress={retry}>
      <Text style={styles.retry}>{I18n.t('tryAgain')}</Text>
    </Touchable>
  </View>
);
const failing = { name: 'product page section', Failed };

/** Around whatever may stumble over its own part of the server's answers. */
export const Safely = ({ children }: PropsWithChildren) => <Guard {...failing}>{children}</Guard>;

interface Section {
  /** The key of its name in the row of tabs. */
  title?: string;
  Part: ComponentType<{ page: ProductPage }>;
}

/**
 * One section: where its code is, and what it takes of the page. It is drawn anew only when that changes, and neither
 * loaded nor drawn while `read` gives nothing.
 */
function section<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  read: (page: ProductPage) => Props | undefined,
  title?: string,
): Section {
  const Lazy = memo(lazily(load, { ...failing, Waiting: () => null })) as ComponentType<Props>;
  return {
    title,
    Part: function Part({ page }) {
      const props = read(page);
      return props ? <Lazy {...props} /> : null;
    },
  };
}

/** What a product's page shows below its price, from top to bottom. */
export const sections = {
  donation: section(
    () => import('@/components/product-page/Donate'),
    ({ product, stock = product.stock, isExpress }) =>
      product.zuduIsDonate && !isExpress ? { data: product, stockLevelStatus: stock } : undefined,
  ),
  offers: section(
    () => import('@/components/product-page/DetailPromotion'),
    ({ product, promotions = product, isExpress }) =>
      promotions.zuduPromotions?.length ? { data: promotions.zuduPromotions, isExpressDelivery: isExpress } : undefined,
    'goodsDetail.headerPromotion',
  ),
  description: section(
    () => import('@/components/product-page/description/DetailDescription'),
    ({ product, flashSale }) => ({ data: product, activeFlashSale: isRunning(flashSale) }),
    'goodsDetail.headerProduct',
  ),
  delivery: section(
    () => import('./more/DetailDeliveryMethod'),
    ({ deliveryModes, deliveryMethods }) =>
      deliveryModes &&
      deliveryMethods && { deliveryMethods: deliveryModes, zuduSupportedDeliveryMethodsData: deliveryMethods },
  ),
  howToUse: section(
    () => import('./more/Terms'),
    ({ terms }) => {
      const html = terms?.at(-1)?.howToUse;
      return html ? { title: I18n.t('goodsDetail.headerHowToUse'), html } : undefined;
    },
    'goodsDetail.headerHowToUse',
  ),
  terms: section(
    () => import('./more/Terms'),
    ({ terms = [], flashSale }) => {
      const isSale = isRunning(flashSale);
      const html = isSale ? terms.map(({ flashSaleTnC = '' }) => flashSaleTnC).join('') : terms.at(-1)?.tnC;
      return html ? { title: I18n.t(isSale ? 'goodsDetail.deliveryInfo' : 'goodsDetail.headerTnC'), html } : undefined;
    },
    'goodsDetail.headerTnC',
  ),
  boughtTogether: section(
    () => import('./more/ProductStrip'),
    ({ boughtTogether: { products = [] } = {} }) =>
      products.some((product) => !checkIsOutOfStock(product))
        ? { title: I18n.t('pdp.frequentlyBuyTogetherTopic'), products, list: 'pdp' }
        : undefined,
    'pdp.frequentlyBuyTogetherTopic',
  ),
  comboSet: section(
    () => import('./more/ProductStrip'),
    ({ comboSet }) =>
      comboSet?.length ? { title: I18n.t('pdp.comboSet'), products: comboSet, list: 'pdpComboSet' } : undefined,
  ),
  similar: section(
    () => import('./more/ProductStrip'),
    ({ similar }) =>
      similar?.length
        ? { title: I18n.t('pdp.similarProducts'), products: similar, list: 'pdpSimilarProduct' }
        : undefined,
  ),
  reviews: section(
    () => import('@/components/product-page/DetailReview'),
    ({ product, reviews, host, reloadReviews }) =>
      // Before they have come, nobody knows that there are none.
      reviews && {
        data: host,
        averageRating: product.averageRating,
        reviewsData: reviews.reviews,
        totalNumOfReview: reviews.pagination?.totalCount,
        onReviewSubmitted: reloadReviews,
      },
    'goodsDetail.headerReviews',
  ),
  brand: section(
    () => import('./more/ProductStrip'),
    ({ sameBrand: { products = [] } = {}, product: { masterBrand } }) =>
      products.length
        ? {
            title: I18n.t('pdp.moreOfBrand', { n: masterBrand?.name ?? '' }),
            products,
            list: 'pdpBrand',
            brandCode: masterBrand?.code,
            brandName: masterBrand?.gtmName,
          }
        : undefined,
  ),
  category: section(
    () => import('@/components/product-page/CategoryHeader'),
    ({ category }) =>
      category && {
        title: I18n.t('pdp.moreOfCategory', { n: category.name ?? '' }),
        contentType: 'PLPC',
        code: category.code,
        isViewAll: false,
      },
  ),
  related: section(
    () => import('./DetailRecommendation'),
    ({ related }) => (related?.products?.length ? { data: related } : undefined),
  ),
};
export type SectionName = keyof typeof sections;

const styles = StyleSheet.create({
  failed: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12, padding: 20 },
  text: { ...font('Roboto-Regular'), fontSize: 14, color: '#737373' },
  retry: { ...font('Roboto-Medium'), fontSize: 14, color: '#3F5AB5' },
});
