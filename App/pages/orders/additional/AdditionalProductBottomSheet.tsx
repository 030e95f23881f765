import { useRef, useState, type ComponentRef, type ReactNode } from 'react';
import {
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { Division } from '@/components/kit/Lines';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Shimmer } from '@/components/loading/Shimmer';
import { AdditionalTerms } from '@/components/orders/AdditionalTerms';
import DetailDescription from '@/components/product-page/description/DetailDescription';
import DetailReview from '@/components/product-page/DetailReview';
import { TapSectionHeader } from '@/components/product-page/TapSectionHeader';
import { useReviews } from '@/components/product-page/useReviews';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH, PaneWidthContext } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { stripBpPrefix } from '@/utils/cart/ids';

/** What the bottom sheet of a product list shows: the terms or a product. */
export const bottomSheetType = { eventDetail: 0, productDetail: 1 } as const;

/** Distance from the end at which more reviews are loaded. */
const LOAD_AHEAD = 100;

/** Scrolls to the two sections of the sheet, and tracks which one is in view. */
function useSections(onNearEnd: () => void) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  // Heights of the parts above the reviews, from which the scroll positions of both sections follow. The tabs are
  // sticky.
  const [heights, setHeights] = useState({ card: 0, description: 0 });
  const [activeIndex, setActiveIndex] = useState(0);
  /** Scroll position that a pressed tab leads to. Sections passed on the way are ignored. */
  const targetOffset = useRef<number>(undefined);
  const reviewsY = heights.card + heights.description;
  return {
    measure: (part: keyof typeof heights) => ({
      onLayout: ({ nativeEvent }: { nativeEvent: { layout: { height: number } } }) =>
        setHeights((previous) => ({ ...previous, [part]: nativeEvent.layout.height })),
    }),
    tabs: {
      activeIndex,
      tabIndex: [
        { name: I18n.t('goodsDetail.headerProduct'), index: heights.card },
        ...(reviewsY > 0 ? [{ name: I18n.t('goodsDetail.headerReviews'), index: reviewsY }] : []),
      ],
      onTabPress(position: number, y: number) {
        setActiveIndex(position);
        targetOffset.current = y;
        scroller.current?.scrollTo({ y, animated: true });
      },
    },
    scroll: {
      ref: scroller,
      scrollEventThrottle: 16,
      onScrollBeginDrag: () => {
        targetOffset.current = undefined;
      },
      onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
        const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
        const distanceToEnd = contentSize.height - contentOffset.y - layoutMeasurement.height;
        if (targetOffset.current !== undefined) {
          if (Math.abs(contentOffset.y - targetOffset.current) < 1 || distanceToEnd < 1)
            targetOffset.current = undefined;
          return;
        }
        if (distanceToEnd <= LOAD_AHEAD) onNearEnd();
        setActiveIndex(Math.round(contentOffset.y) < Math.round(reviewsY) ? 0 : 1);
      },
    },
  };
}

const Placeholder = () => (
  <View aria-hidden style={styles.waiting}>
    <Shimmer width="40%" />
    <Shimmer width="90%" />
    <Shimmer width="70%" />
  </View>
);

function ProductDetails({ itemCode, card }: { itemCode: string; card: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const code = stripBpPrefix(itemCode);
  const detail = useSelector(({ goods }: RootState) => goods.itemCodeToDetailMap[code]);
  const { reviews, state, hasMore, loadMore } = useReviews(itemCode);
  const { measure, tabs, scroll } = useSections(() => state === 'loaded' && loadMore());
  return (
    <PaneWidthContext value={Math.min(width, COLUMN_WIDTH)}>
      <Text role="heading" style={styles.title}>
        {I18n.t('additionalOrder.productDetailTitle')}
      </Text>
      <Division />
      <ScrollView
        {...scroll}
        stickyHeaderIndices={[1]}
        style={styles.page}
        contentContainerStyle={{ paddingBottom: bottom + 50 }}
      >
        <View {...measure('card')}>{card}</View>
        <TapSectionHeader {...tabs} />
        <View {...measure('description')}>
          {!detail && <Placeholder />}
          {stripBpPrefix(detail?.code ?? '') === code && <DetailDescription data={detail} isAdditional />}
        </View>
        {(reviews.length > 0 || state === 'loaded') && (
          <DetailReview
            averageRating={detail?.averageRating}
            reviewsData={reviews}
            isShowAllReview
            isDisableSeeReviews
            isDisableProductReview
          />
        )}
        {state === 'loading' && <Placeholder />}
        {state === 'failed' && <NetErrorButton onPress={loadMore} isBelow />}
        {state === 'loaded' && !hasMore && <Text style={styles.end}>{I18n.t('additionalOrder.end_desc')}</Text>}
      </ScrollView>
    </PaneWidthContext>
  );
}

interface Props {
  bottomSheetDisplay: (typeof bottomSheetType)[keyof typeof bottomSheetType];
  /** Code of the product, with or without "BP_". */
  currentPdpPorduct?: string;
  /** The product's row from the list. */
  card?: ReactNode;
}

/** Shows the details of a product, or the terms of additional orders, without leaving the page. */
export const AdditionalProductBottomSheet = ({ bottomSheetDisplay, currentPdpPorduct, card }: Props) =>
  bottomSheetDisplay === bottomSheetType.eventDetail ? (
    <AdditionalTerms />
  ) : (
    !!currentPdpPorduct && <ProductDetails itemCode={currentPdpPorduct} card={card} />
  );

const styles = StyleSheet.create({
  title: { ...textStyles.heading, paddingBottom: 14, textAlign: 'center' },
  page: { backgroundColor: palette.page },
  waiting: { gap: 14, padding: 15 },
  end: { ...textStyles.caption, textAlign: 'center' },
});
