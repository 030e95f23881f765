/*
 * Lists a product's reviews and leads to the form for a new one. The route may bring the first
 * reviews and their number, so there is something to show before useReviews has an answer. The
 * hook's state then decides what surrounds the list: placeholders while loading, a retry button
 * after a failure, or a message when nothing was found. A submitted review comes back through
 * refreshCallback, which reloads this list and informs the product's page.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Rating } from '@/components/kit/Rating';
import { requireLogin } from '@/components/kit/requireLogin';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { reviewCardDataOf, ReviewCard } from '@/components/product-page/ReviewCard';
import { REVIEWS_PAGE_SIZE, useReviews } from '@/components/product-page/useReviews';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { TestIds, testID } from '@/utils/testIds';
import { ReviewSkeleton } from '../skeletons';

/** All reviews of a product, newest first. */
export default function ProductReviewListPage() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'ProductReview'>>();
  const { itemCode = '', data = {}, reviewsData, totalNumOfReview } = params;
  const navigation = useAppNavigation();
  // The reviews from the route are displayed until the hook has loaded its own.
  const { reviews, total = 0, state, refresh, loadMore } = useReviews(itemCode, reviewsData);
  // A total that is unknown or 0 gives way to the number from the route. With neither, the count
  // is 0, which the placeholders below treat as unknown.
  const count = total || totalNumOfReview || 0;
  // Servers may send it as a string.
  const average = (Number(data.goodsDetail?.averageRating) || 0).toFixed(1);

  // Travels to the review form as a route parameter. The form calls it after a successful
  // submission, just before it closes.
  const refreshCallback = () => {
    refresh();
    // The product's page shows the newest reviews, too.
    data.onReviewSubmitted?.();
  };
  const startReview = () => {
    // Logged before the login is required, so a start is counted even if the form does not open.
    FAEventLogger.sendReviewStartLog('pdp');
    // The data is passed on whole, because the form takes the product's name and picture from it.
    requireLogin(() => navigation.singlePush('ProductAddReview', { itemCode, data, refreshCallback }));
  };
  /** The number of reviews that the next page will add. */
  const awaited = Math.max(0, Math.min(REVIEWS_PAGE_SIZE, (count || Infinity) - reviews.length));
  // With 7 reviews of which 2 are shown, 5 placeholders stand for the rest, provided that a page
  // holds that many. An unknown count gives a full page of them, and a count below the number
  // shown gives none instead of a negative length.
  const renderFooter = () => {
    // Placeholders are hidden from screen readers, as they have no content. The extra margin
    // replaces the separator that the list does not draw before its footer.
    if (state === 'loading')
      return (
        <View
          aria-hidden
          {...testID(TestIds.viewSkeletonList)}
          style={[styles.coming, reviews.length > 0 && styles.more]}
        >
          {Array.from({ length: awaited }, (_, index) => (
            <ReviewSkeleton key={index} />
          ))}
        </View>
      );
    // The button repeats loadMore, so the reviews that are already shown stay in place.
    return state === 'failed' ? <NetErrorButton onPress={loadMore} isBelow /> : undefined;
  };
  // The summary needs at least one review, and the empty message waits for 'loaded', so neither
  // appears too early. Reaching the end loads more only in that state. This prevents a second
  // request during loading and leaves a failed one to the retry button. Reviews without an id use
  // their index as key.
  return (
    <View {...testID(TestIds.viewReviewPage)} style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('goodsDetail.reviewTitle')} />
      <FlatList
        data={reviews}
        keyExtractor={({ id }, index) => String(id ?? index)}
        renderItem={({ item }) => <ReviewCard data={reviewCardDataOf(item)} />}
        ItemSeparatorComponent={Separator}
        ListHeaderComponent={
          reviews.length ? (
            <View {...testID(TestIds.viewReviewHeader)} style={styles.summary}>
              <Text {...testID(TestIds.txtAverageRating)} style={styles.average}>
                {average}
              </Text>
              <Rating rating={average} size={20} useV3 fromPDP />
              <Text {...testID(TestIds.txtSeeAllReview)} style={styles.count}>
                {I18n.t(count === 1 ? 'goodsDetail.oneReview' : 'goodsDetail.seeNReviews', { n: count })}
              </Text>
            </View>
          ) : undefined
        }
        ListEmptyComponent={
          state === 'loaded' ? (
            <View {...testID(TestIds.viewEmptyReviewList)}>
              <EmptyList showImage emptyWord={I18n.t('goodsDetail.noreviewyet')} textID={TestIds.txtNoReview} />
            </View>
          ) : undefined
        }
        ListFooterComponent={renderFooter()}
        onEndReachedThreshold={0.2}
        onEndReached={() => state === 'loaded' && loadMore()}
        contentContainerStyle={styles.list}
      />
      <HalfRoundButton title={I18n.t('goodsDetail.addReview')} onPress={startReview} />
    </View>
  );
}

/**
 * Declared after the page that uses it. This works because the page reads it when it renders,
 * after the whole module has been evaluated.
 */
const Separator = () => <View {...testID(TestIds.viewItemSeparator)} style={styles.gap} />;

/**
 * The separator, the gap between placeholders and their top margin are all 8, so the rows do not
 * jump when reviews take the place of placeholders.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  list: { ...centeredColumn, padding: 15, paddingBottom: 90 },
  gap: { height: 8 },
  coming: { gap: 8 },
  more: { marginTop: 8 },
  summary: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingBottom: 15 },
  average: textStyles.figure,
  count: { ...textStyles.body, marginLeft: 'auto', color: palette.quietText },
});
