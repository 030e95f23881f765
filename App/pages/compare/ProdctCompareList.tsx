import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Dimensions, ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedScrollHandler, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { dragEndsPress } from '@/components/kit/dragEndsPress';
import { shouldShowCompareTutorialModal } from '@/components/popup/tutorials';
import { palette } from '@/components/theme';
import { I18n, inLanguage, LANG } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { DeviceStore } from '@/platform/storage';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { ProductCompareCard, TABLE_WIDTH } from './ProductCompareCard';

/** On the first visit, a tutorial points out that the table scrolls sideways. */
async function showTutorialOnce(isWanted: () => boolean) {
  const storedValue = await DeviceStore.getItem('ShowCompareTutorial').catch(() => 'false');
  const { cart } = AppStore.getState();
  const hasSeen = storedValue && storedValue !== 'true';
  if (hasSeen || !cart.showCompareTutorial || !isWanted()) return;
  shouldShowCompareTutorialModal({
    marginTop: 307,
    lang: inLanguage(LANG),
    setShowTutorial: () => AppStore.dispatch(CartActions.closeCompareTutorial()),
  });
}

/** Compares a product with similar ones. Its own row is sticky. */
export default function ProdctCompareList() {
  const { params } = useRoute<RouteProp<RouteParams, 'ProductCompareList'>>();
  const [products] = useState(params?.productData ?? []);
  useEffect(() => {
    let isOpen = true;
    void showTutorialOnce(() => isOpen && Dimensions.get('window').width < TABLE_WIDTH);
    return () => {
      isOpen = false;
    };
  }, []);
  const offset = useSharedValue(0);
  const handleScroll = useAnimatedScrollHandler(({ contentOffset }) => offset.set(contentOffset.x));
  // Opaque once it has scrolled, because the other columns pass below the names.
  const pinned = useAnimatedStyle(
    () => ({
      transform: [{ translateX: offset.value }],
      backgroundColor: offset.value > 0 ? palette.card : 'transparent',
    }),
    [offset],
  );
  return (
    <View {...dragEndsPress} style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('pdp.ComparePageTitle')} />
      <Animated.ScrollView
        horizontal
        bounces={false}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={handleScroll}
        contentContainerStyle={styles.wide}
      >
        <ScrollView
          bounces={false}
          showsVerticalScrollIndicator={false}
          stickyHeaderIndices={products.length ? [0] : undefined}
          contentContainerStyle={styles.rows}
        >
          {products.map((product, index) => (
            <View key={product.code ?? index} style={styles.row}>
              <ProductCompareCard
                product={product}
                isCurrent={index === 0}
                pinned={pinned}
                currentProductReviewData={index === 0 ? params.currentProductReviewData : undefined}
              />
            </View>
          ))}
        </ScrollView>
      </Animated.ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  wide: { minWidth: '100%' },
  rows: { paddingBottom: 40, backgroundColor: palette.page },
  row: { paddingBottom: 6 },
});
