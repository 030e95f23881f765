/*
 * Loads the products of the selected tab page by page and lays them out in a grid. Products become
 * lines, and the lines go to the blocks that render them. The page's scroll position arrives
 * through a context and triggers the next page near the end; after a failure, loading waits for
 * the retry button.
 */
import { use, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PageScrollContext, type VisibleRange } from '@/components/home/PageScrollContext';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import type { Cell } from '@/components/listing/grid/GridRow';
import { useGridLayout } from '@/components/listing/grid/useGridLayout';
import { ListLoading } from '@/components/loading/ListLoading';
import { useGoodsListDuoLayout } from '@/components/theme/DuoLayoutHooks';
import { I18n } from '@/i18n';
import { productRows, type ProductRow } from '@/utils/listing/rows';
import type { CustomModuleProps } from '../props';
import { ProductBlocks } from './ProductBlocks';
import { useEndlessList } from './useEndlessList';

/**
 * One shared empty list, so that the memoized lines aren't computed again on each render while
 * there are no products yet.
 */
const noProducts: readonly Cell[] = [];
/** The next page is requested when the end is this many screens away. */
const NEAR = 1.5;

/** Keeps the existing lines, so that another page only renders its own. */
function useLines(products: readonly Cell[], columns: number) {
  // The state holds a function that remembers its last result and hands it to the next call, which
  // gives the row builder the earlier lines to reuse. The initializer runs once per mounted list,
  // so two lists don't share lines.
  const [appendRows] = useState(() => {
    let rows: readonly ProductRow<Cell>[] = [];
    return (list: readonly Cell[], width: number) => (rows = productRows(list, width, rows));
  });
  return useMemo(() => appendRows(products, columns), [appendRows, products, columns]);
}

/** The endless product list at the end of the page. */
export default function VerticalProductModule({ config, lang, activeIndex }: CustomModuleProps) {
  const tab = activeIndex === undefined ? undefined : config.itemList[activeIndex];
  const { goods, hasMore, hasFailed, loadMore } = useEndlessList(tab, lang, activeIndex);
  const { columns, cardWidth, imageStyle, onLayout } = useGridLayout(useGoodsListDuoLayout());
  const lines = useLines(goods ?? noProducts, columns);
  const listen = use(PageScrollContext);
  // With a view from 0 to 800, the limit is 1.5 * 800 = 1200: a page 2000 high loads more, one
  // 3000 high doesn't. As an effect event, this sees the latest failure state and loader without a
  // new subscription.
  const handleVisibleRange = useEffectEvent(({ from, to, height }: VisibleRange) => {
    // The retry button changes the page's height, so without this check, each failure would send another request.
    if (!hasFailed && height - to <= NEAR * (to - from)) loadMore();
  });
  // Returns what listen returns, so that React can run it as the cleanup when the list goes away.
  useEffect(() => listen((stretch) => handleVisibleRange(stretch)), [listen]);
  // The key gives each tab its own blocks, so measured heights and removed blocks don't carry over
  // to another tab. The empty notice waits until no further page is expected.
  return (
    <View onLayout={onLayout} style={styles.list}>
      <ProductBlocks key={activeIndex} lines={lines} columns={columns} cardWidth={cardWidth} imageStyle={imageStyle} />
      {!hasMore && !goods?.length && <EmptyList emptyWord={I18n.t('emptyList.noItem')} emptyStyle={styles.empty} />}
      {hasFailed ? (
        <NetErrorButton onPress={loadMore} style={styles.retry} />
      ) : (
        <ListLoading hasMore={hasMore} isProductPlaceHolder numColumns={columns} cardWidth={cardWidth} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { marginTop: 16 },
  empty: { marginBottom: 50 },
  retry: { paddingTop: 60, paddingBottom: 30 },
});
