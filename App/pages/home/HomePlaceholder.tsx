/*
 * Fills the home page until its modules can be shown, with a skeleton while they load or a notice
 * with a retry button once loading has failed. HomePlaceholder reads the outcome from the store
 * and hands it to ModulesPlaceholder as a flag, which picks one of the two. The retry only
 * dispatches a request, so nothing here holds state, and the notice disappears when the store
 * changes. The header is the real one and not part of the skeleton.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import MainHeader from '@/components/header/MainHeader';
import { Notice } from '@/components/kit/Notice';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { palette, featureColors } from '@/components/theme';
import { useContentWidth, useHeroBannerLayout } from '@/components/theme/DuoLayoutHooks';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import AppStore from '@/store/AppStore';
import CustomModuleActions from '@/store/home/slice';
import type { RootState } from '@/store/reducers';
import { TALL_HEADER_HEIGHT } from './headerHeights';

const loadAgain = () => void AppStore.dispatch(CustomModuleActions.getCustomConfig('categoryHome', true));

const FailedPage = () => (
  <Notice
    image={Images.emptyList}
    title={I18n.t('home.failedTitle')}
    text={I18n.t('home.failedDescription')}
    onPress={loadAgain}
    label={I18n.t('tryAgain')}
  />
);

const GAP = 12;
const MARGIN = 16;
const MIN_CARD_WIDTH = 96;

/** Skeleton of the home page. On phones, the cards are as wide together as the banner above them. */
function WaitingPage() {
  const { cardWidth: width, cardHeight: height } = useHeroBannerLayout();
  // On wide screens, the content without its margins can be wider than the banner, and the cards
  // then fill that width instead.
  const rowWidth = Math.max(width, useContentWidth() - 2 * MARGIN);
  // One GAP is added to the row because n cards have only n - 1 gaps. A row of 343 gives 355 /
  // 108, so 3 columns.
  const columns = Math.floor((rowWidth + GAP) / (MIN_CARD_WIDTH + GAP));
  // Rounded down, so that the cards never exceed the row and wrap too early: 355 / 3 gives 118,
  // less the gap is 106, and 3 * 106 + 2 * 12 = 342 fits in 343.
  const cardWidth = Math.floor((rowWidth + GAP) / columns) - GAP;
  return (
    <View role="progressbar" aria-label={I18n.t('loading')} style={styles.waiting}>
      <SkeletonBlocks count={1} itemsStyles={[[styles.block, { width, height }]]} />
      <SkeletonBlocks
        count={20}
        containerStyle={[styles.cards, { width: rowWidth }]}
        itemsStyles={[[styles.card, { width: cardWidth }]]}
      />
    </View>
  );
}

/** Shown instead of modules while they load, or if that has failed. */
export const ModulesPlaceholder = ({ hasFailed }: { hasFailed: boolean }) =>
  hasFailed ? <FailedPage /> : <WaitingPage />;

/** The home page before its content has loaded. Features that do not need it, such as the search, already work. */
export function HomePlaceholder() {
  const { top } = useSafeAreaInsets();
  // A failure counts only while nothing is loading, so a new attempt brings the skeleton back even
  // if the failure is still in the store.
  const hasFailed = useSelector(
    ({ customModuleStore: { hasHomeFailed, homeLoading } }: RootState) => hasHomeFailed && !homeLoading,
  );
  return (
    <View style={styles.page}>
      <View style={{ height: top + TALL_HEADER_HEIGHT }}>
        <HeaderBackground style={styles.background} />
        <MainHeader hideBg comeFrom="homePage" />
      </View>
      <ModulesPlaceholder hasFailed={hasFailed} />
    </View>
  );
}

/**
 * The cards must keep the same GAP as the column calculation, or the last card of a row could
 * wrap.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: featureColors.home.page },
  background: { height: '100%' },
  waiting: { flex: 1, alignItems: 'center', gap: 20, paddingTop: 8, overflow: 'hidden' },
  block: { borderRadius: 12, backgroundColor: palette.line },
  cards: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: GAP },
  card: { height: 200, borderRadius: 12, backgroundColor: palette.line },
});
