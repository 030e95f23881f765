/*
 * Shows the average rating and the first reviews of a product, and leads to two further screens.
 * Reading all reviews pushes `ProductReview` with the reviews already loaded, while writing one
 * goes through `requireLogin` before `ProductAddReview` opens. Both screens receive `data`
 * unchanged, the bundle that the hosting page passed in, and the item code is read from the route
 * inside it. Both taps are logged before any navigation.
 */
import { StackActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { REVIEW_PDP } from '@/analytics/events/FAEventNames';
import { Rating } from '@/components/kit/Rating';
import { requireLogin } from '@/components/kit/requireLogin';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { ProductReview } from '@/services/product/pageRecords';
import type { GoodsDetail } from '@/services/product/records';
import { TestIds, testID } from '@/utils/testIds';
import { reviewCardDataOf, ReviewCard } from './ReviewCard';

/** Data that the review pages get from the page that opens them. */
export interface ReviewPageData {
  /**
   * The route of the hosting page, from which the code of the product is taken.
   */
  route?: { params?: { itemCode?: string } };
  goodsDetail?: GoodsDetail;
  defaultDetail?: GoodsDetail;
  /** Called when a review has been submitted. */
  onReviewSubmitted?: () => void;
  isLogin?: boolean;
}

interface Props extends Pick<ViewProps, 'onLayout'> {
  data?: ReviewPageData;
  /**
   * 4.66 is shown as 4.7. A value that is missing or not numeric counts as 0.
   */
  averageRating?: number;
  reviewsData?: readonly ProductReview[];
  /**
   * Just a number for the link and the next screen. It may exceed the length of `reviewsData`, for
   * example 40 in total with 3 loaded.
   */
  totalNumOfReview?: number;
  /**
   * Shows whatever is in `reviewsData`, which need not be all reviews that exist.
   */
  isShowAllReview?: boolean;
  isDisableSeeReviews?: boolean;
  isDisableProductReview?: boolean;
  /**
   * Handed to the review form as `refreshCallback`. It is separate from the callback of the same
   * name inside `data`, which is not called here.
   */
  onReviewSubmitted?: () => void;
  addReviewBtnMarginBottom?: number;
}

/**
 * How many cards appear unless `isShowAllReview` is set. They are taken from the front, so
 * `reviewsData` has to arrive with the newest first.
 */
const INITIAL_COUNT = 2;

/** A product's rating and newest reviews, with buttons to read all of them and to write one. */
export default function DetailReview({
  data = {},
  averageRating = 0,
  reviewsData = [],
  totalNumOfReview = 0,
  isShowAllReview = false,
  isDisableSeeReviews = false,
  isDisableProductReview = false,
  onReviewSubmitted,
  addReviewBtnMarginBottom,
  onLayout,
}: Props) {
  const navigation = useNavigation();
  // Undefined if the page passed no route. The buttons still work then, but the screens they open
  // get no item code.
  const itemCode = data.route?.params?.itemCode;
  // Servers sometimes send it as a string.
  const average = (Number(averageRating) || 0).toFixed(1);
  // Decided by the loaded reviews and not by `totalNumOfReview`: a total of 40 with an empty list
  // still disables the link.
  const hasReviews = reviewsData.length > 0;

  // A push adds a new screen even if one with that name is already in the stack, so going back
  // returns to this product.
  const pushScreen = (name: string, params: object) => navigation.dispatch(StackActions.push(name, params));
  const readAll = () => {
    FAEventLogger.sendFAEventLog(REVIEW_PDP, {});
    pushScreen('ProductReview', { itemCode, data, reviewsData, totalNumOfReview });
  };
  const startReview = () => {
    // Logged before the login check, so guests who turn back at the login screen are counted too.
    FAEventLogger.sendReviewStartLog('pdp');
    // For a guest this runs after the login screen. The closure keeps `data` and the callback
    // until then, since the login params below carry only the page and the item code.
    const openReviewForm = () =>
      NavigationService.push('ProductAddReview', { itemCode, data, refreshCallback: onReviewSubmitted });
    requireLogin(openReviewForm, { page: 'pdpBrand', itemCode });
  };
  // Without reviews the stars stay but the number beside them goes, and the link turns into a
  // disabled note. Reviews that lack an ID use their position as key, which holds as long as the
  // order does not change.
  return (
    <View {...testID(TestIds.viewProductReview)} onLayout={onLayout} style={styles.section}>
      <Text role="heading" style={styles.title}>
        {I18n.t('goodsDetail.productReview')}
      </Text>
      <View style={styles.row}>
        <View style={styles.rating}>
          {hasReviews && <Text style={styles.average}>{average}</Text>}
          <Rating rating={average} size={16} useV3 fromPDP />
        </View>
        {!isDisableSeeReviews && (
          <Touchable {...testID(TestIds.txtViewAllReview)} visibleSize={20} disabled={!hasReviews} onPress={readAll}>
            <Text style={[styles.link, !hasReviews && styles.none]}>
              {hasReviews
                ? `${I18n.t('goodsDetail.seeReviews')} (${totalNumOfReview})`
                : I18n.t('goodsDetail.noreviewyet')}
            </Text>
          </Touchable>
        )}
      </View>
      <View {...testID(TestIds.viewProductReviewListView)} style={styles.reviews}>
        {(isShowAllReview ? reviewsData : reviewsData.slice(0, INITIAL_COUNT)).map((review, index) => (
          <ReviewCard key={review.id ?? index} data={reviewCardDataOf(review)} />
        ))}
      </View>
      {!isDisableProductReview && (
        <Touchable
          {...testID(TestIds.txtAddReview)}
          onPress={startReview}
          style={[styles.add, { marginBottom: addReviewBtnMarginBottom }]}
        >
          <Text style={styles.addText}>{I18n.t('goodsDetail.addReview')}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { padding: 15 },
  title: textStyles.heading,
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: 6 },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  average: textStyles.title,
  link: textStyles.link,
  none: { color: palette.quietText },
  reviews: { gap: 10, marginTop: 10 },
  add: {
    alignSelf: 'center',
    minHeight: 44,
    justifyContent: 'center',
    marginTop: 14,
    paddingHorizontal: 26,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 22,
    backgroundColor: palette.card,
  },
  addText: { ...textStyles.subheading, color: palette.brand },
});
