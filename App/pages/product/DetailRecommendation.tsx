/*
 * Shows recommended products as rows of listing cards under a title. The grid layout decides the
 * number of columns, the products are cut into rows to match, and one bundle of card settings goes
 * to each row, so hearts and analytics agree between the cards. Rows beyond the first are mounted
 * step by step after the first render.
 */
import { startTransition, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { LineTitleLine } from '@/components/kit/Lines';
import { GridRow } from '@/components/listing/grid/GridRow';
import { useGridLayout } from '@/components/listing/grid/useGridLayout';
import { useWishlistSheet } from '@/components/listing/grid/useWishlistSheet';
import { palette } from '@/components/theme';
import { useGoodsListDuoLayout } from '@/components/theme/DuoLayoutHooks';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import type { ProductSearchResult } from '@/services/product/records';
import { productRows } from '@/utils/listing/rows';
import { useListAnalytics } from './more/ProductStrip';

interface Props {
  data?: ProductSearchResult;
  style?: StyleProp<ViewStyle>;
}

/** Recommended products, on the same cards as in a listing. */
export default function DetailRecommendation({ data, style }: Props) {
  const { columns, imageStyle, onLayout } = useGridLayout(useGoodsListDuoLayout());
  const itemListData = useListAnalytics('pdpRelatedProduct');
  const showHeart = !useIsExpress();
  const { heartProps, sheet } = useWishlistSheet(showHeart, { itemListData });
  const cardProps = useMemo(() => ({ ...heartProps, showHeart, itemListData }), [heartProps, showHeart, itemListData]);
  const rows = useMemo(() => productRows(data?.products ?? [], columns), [data, columns]);
  // The rows are added one by one, because they are rendered while the shopper is scrolling.
  const [count, setCount] = useState(1);
  // Each finished update runs the effect again until the count reaches the number of rows: with 3
  // rows it goes 1, 2, 3 and stops. If the rows later become fewer, the larger count does not
  // matter, as slice ends at the last row.
  useEffect(() => {
    if (count < rows.length) startTransition(() => setCount(count + 1));
  }, [count, rows.length]);
  if (!rows.length) return <View />;
  return (
    <View onLayout={onLayout} style={[styles.section, style]}>
      <LineTitleLine title={I18n.t('goodsDetail.recommendationSectionTitle')} />
      {rows.slice(0, count).map((row) => (
        <GridRow key={row.start} row={row} columns={columns} imageStyle={imageStyle} place={cardProps} />
      ))}
      {sheet}
    </View>
  );
}

const styles = StyleSheet.create({ section: { backgroundColor: palette.page } });
