/*
 * Lets a member rate bought products and look at those already rated. useRatings holds both lists,
 * the drafts and the submitted keys, while the page itself keeps just the chosen tab. A login
 * loads both lists, because the tab bar shows both counts whichever tab is open. The cards of the
 * first tab send their edits and submissions back to the hook under the key of their item, and the
 * second tab is read-only.
 */
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { ProductRatingTabBar } from './ProductRatingTabBar';
import { RatedCard, RatingCard } from './RatingCard';
import { ratingKeyOf, useRatings } from './useRatings';

/**
 * Sized from the window, so the picture follows a rotation or a resize. Like Welcome, it is
 * defined outside the page: a component created during rendering would be mounted anew on each
 * render.
 */
function Empty() {
  const { width, height } = useWindowDimensions();
  return (
    <View style={styles.empty}>
      <Image source={Images.emptyRatingList} resizeMode="contain" style={{ width: width / 3, height: height / 8 }} />
      <Text {...testID(TestIds.txtEmpy)} style={styles.text}>
        {I18n.t('myAccount.emptyRatingTitle')}
      </Text>
    </View>
  );
}

const Welcome = () => (
  <View style={styles.welcome}>
    <Text role="heading" style={styles.title}>
      {I18n.t('myAccount.unRatedTitle')}
    </Text>
    <Text style={styles.text}>{I18n.t('myAccount.unRatedDescri')}</Text>
  </View>
);

/** The products that the member has bought: those still to be rated, and the rated ones. */
export default function ProductRating() {
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  // 0 is the tab of unrated products and 1 that of rated ones. The code below relies on 0 being
  // falsy.
  const [index, setIndex] = useState(0);
  const { rated, unrated, drafts, submittedArr, change, postReview } = useRatings();
  // The effect depends on these functions, not on the list objects. They must keep their identity
  // between renders, or the effect would run again and reload both lists.
  const { refresh: loadRated } = rated;
  const { refresh: loadUnrated } = unrated;
  useEffect(() => {
    // Guests load nothing. The effect runs again when isLogin changes, so a login while the page
    // is open starts the loading.
    if (!isLogin) return;
    loadRated();
    loadUnrated();
  }, [isLogin, loadRated, loadUnrated]);
  // Runs once when the page is mounted, also for guests.
  useEffect(() => {
    FAEventLogger.sendScreenViewEvent(
      { screen_class: 'my account', screen_name: 'my account_review', content_group: 'my account' },
      false,
    );
    FAEventLogger.sendReviewStartLog('my account');
  }, []);

  // The tag for session recording is set on a choice of tab, not when the page opens.
  const chooseTab = (tab: number) => {
    UxcamService.setScreenTag(UxcamEventNames[tab ? 'PRODUCT_RATING_RATED' : 'PRODUCT_RATING_PENDING']);
    setIndex(tab);
  };
  // The items are undefined until a list has loaded, so the empty array lets the list below render
  // meanwhile.
  const { items = [], state, loadMore } = index ? rated : unrated;
  // The key of the FlatList changes with the tab, so the other tab gets a new list that starts at
  // the top. The empty message waits for 'loaded', or it would flash up during loading. Scrolling
  // loads more in that state only: a failed page is not requested again by scrolling but waits for
  // the retry button.
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('myAccount.rating')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <ProductRatingTabBar counts={[unrated.total, rated.total]} index={index} onSelect={chooseTab} />
      {isLogin && (
        <FlatList
          key={index}
          data={items}
          keyExtractor={ratingKeyOf}
          renderItem={({ item, index: itemIndex }) => {
            // The list, the drafts and the submitted keys must share this key, or a draft would
            // turn up on the wrong card.
            const key = ratingKeyOf(item);
            // Last means last of the items loaded so far: with three items it is index 2, and it
            // moves on when another page arrives.
            const cardProps = { data: item, isFirst: itemIndex === 0, isLast: itemIndex === items.length - 1 };
            if (index) return <RatedCard {...cardProps} />;
            return (
              <RatingCard
                {...cardProps}
                draft={drafts[key]}
                isSubmitted={submittedArr.includes(key)}
                change={(draft) => change(key, draft)}
                submit={() => postReview(item)}
              />
            );
          }}
          ListHeaderComponent={!index && items.length ? Welcome : undefined}
          ListEmptyComponent={state === 'loaded' ? Empty : undefined}
          ListFooterComponent={state === 'failed' ? <NetErrorButton onPress={loadMore} isBelow /> : undefined}
          onEndReachedThreshold={0.2}
          onEndReached={() => state === 'loaded' && loadMore()}
          keyboardShouldPersistTaps="handled"
          style={styles.lists}
          contentContainerStyle={styles.list}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  // Covers the header's background image, which extends below the header.
  lists: { flex: 1, backgroundColor: palette.page },
  list: { ...centeredColumn, padding: 15 },
  welcome: { gap: 4, paddingBottom: 14 },
  title: textStyles.heading,
  text: textStyles.body,
  empty: { alignItems: 'center', gap: 14, paddingTop: 60 },
});
