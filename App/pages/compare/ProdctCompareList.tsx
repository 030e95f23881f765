import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { I18n, inLanguage, LANG } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { DeviceStore } from '@/platform/storage';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { shouldShowCompareTutorialModal } from '@/utils/popups';
import { ProductCompareCard } from './ProductCompareCard';

/** Whoever sees the table for the first time is told that there is more of it beside the screen. */
async function showTutorialOnce(isWanted: () => boolean) {
  const saved = await DeviceStore.getItem('ShowCompareTutorial').catch(() => 'false');
  const { cart } = AppStore.getState();
  if ((saved && saved !== 'true') || !cart.showCompareTutorial || !isWanted()) return;
  shouldShowCompareTutorialModal({
    marginTop: 307,
    lang: inLanguage(LANG),
    setShowTutorial: () => AppStore.dispatch(CartActions.closeCompareTutorial()),
  });
}

/** A product beside those that are like it. Its own row stays in view. */
export default function ProdctCompareList() {
  const { params } = useRoute<RouteProp<RouteParams, 'ProductCompareList'>>();
  const [products] = useState(params?.productData ?? []);
  useEffect(() => {
    let isOpen = true;
    void showTutorialOnce(() => isOpen);
    return () => void (isOpen = false);
  }, []);
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('pdp.ComparePageTitle')} />
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.wide}>
        <ScrollView
          bounces={false}
          showsVerticalScrollIndicator={false}
          stickyHeaderIndices={products.length ? [0] : undefined}
          contentContainerStyle={styles.rows}
        >
          {products.map((product, at) => (
            <View key={product.code ?? at} style={styles.row}>
              <ProductCompareCard
                product={product}
                isCurrent={at === 0}
                currentProductReviewData={at === 0 ? params.currentProductReviewData : undefined}
              />
            </View>
          ))}
        </ScrollView>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  wide: { minWidth: '100%' },
  rows: { paddingBottom: 40, backgroundColor: palette.page },
  row: { paddingBottom: 6 },
});
