/*
 * Draws the white box that both promotion grids share, and reports its products to analytics. The
 * caller owns the loading and passes the result as `shown`; this code picks a row or a grid from
 * the module's mode and hands either the same props. What is drawn follows `shown` at once, while
 * what is reported follows a separate copy that waits for focus.
 */
import { useMemo, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ArrowRight } from '@/components/icons/ArrowRight';
import { Touchable } from '@/components/kit/Touchable';
import { ProductRow } from '@/components/product/row/ProductRow';
import type { ShownProducts } from '@/components/product/row/useLatestLoad';
import { palette, featureColors } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';
import type { CustomModuleProps } from '../props';
import { ProductGrid } from './ProductGrid';
import { useReportEachView } from './useReportListView';

interface Props extends CustomModuleProps {
  title: ReactNode;
  /** The name of the list in analytics. */
  section: string;
  shown: ShownProducts;
  hasRanks?: boolean;
  viewAllLabel: string;
  openAll?: () => void;
}

/**
 * Sizes the cards of the single row; the grid has its own.
 */
const CARD = { width: 122, minHeight: 292, imageSize: 102 };

/** A white box with a title, a link to the whole list, and products in one row or in a grid. */
export function ProductGridBox({
  config: { mode, componentId },
  categoryCode = '',
  titleEn,
  isFromHomePage,
  isFocus,
  title,
  section,
  shown,
  hasRanks,
  viewAllLabel,
  openAll,
}: Props) {
  // Kept while its inputs are the same, because the reporting hook and the cards receive this
  // object.
  const list = useMemo(
    () => FAEventLogger.getGeneralItemListData('homepage', { categoryCode, categoryName: titleEn, section }),
    [categoryCode, titleEn, section],
  );
  // After a login on another screen, products reload below it. They count as seen only when the shopper returns.
  const [seenProducts, setSeenProducts] = useState<ShownProducts['products']>();
  // Setting state during rendering makes React render again at once. The comparison ends that
  // loop, as both sides are equal the second time. Without focus the old value stays, so a reload
  // below another screen changes the cards but not what counts as seen.
  if (isFocus && seenProducts !== shown.products) setSeenProducts(shown.products);
  useReportEachView(seenProducts, list);

  const sharedProps = { shown, hasRanks, componentId, itemListData: list, isFromHomePage };
  return (
    <View style={[styles.box, mode === 'twoRows' ? styles.whole : styles.open]}>
      <View style={styles.header}>
        <View style={styles.title}>{title}</View>
        {openAll && (
          <Touchable
            {...testID(TestIds.homeButtonViewAll1)}
            accessibilityLabel={viewAllLabel}
            onPress={openAll}
            visibleSize={32}
          >
            <ArrowRight type="max" color={featureColors.home.arrow} />
          </Touchable>
        )}
      </View>
      {mode === 'default' ? <ProductRow {...sharedProps} card={CARD} /> : <ProductGrid {...sharedProps} />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginBottom: 16, paddingBottom: 8, overflow: 'hidden', backgroundColor: palette.card },
  open: { marginLeft: 10, borderTopLeftRadius: 12, borderBottomLeftRadius: 12 },
  whole: { marginHorizontal: 10, borderRadius: 12 },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingLeft: 12, paddingRight: 8 },
  title: { flex: 1, minWidth: 0 },
});
