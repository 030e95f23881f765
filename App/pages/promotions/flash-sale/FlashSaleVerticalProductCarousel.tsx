import { useEffect, useMemo, type ReactNode } from 'react';
import EmptyList from '@/components/kit/EmptyList';
import { GoodsList } from '@/components/listing/grid/GoodsList';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { useGridLayout } from '@/components/listing/grid/useGridLayout';
import { useGoodsListDuoLayout } from '@/components/theme/DuoLayoutHooks';
import { I18n } from '@/i18n';
import type { FlashSaleSlotComponent } from './FlashSaleLandingHelpers';
import { splitCmsHtmlText } from './splitCmsHtmlText';
import { useSaleTabs } from './useSaleTabs';

interface Props {
  /** One component per tab. */
  contentSlot: readonly FlashSaleSlotComponent[];
  lang?: string;
  /** The server has the sale's prices. */
  hasPrices: boolean;
  activeIndex: number;
  setHeader: (labels: readonly (string | undefined)[]) => void;
  /** The page's other sections. */
  ListHeaderComponent: () => ReactNode;
}

/** The products of one tab, below the page's other sections. */
export function FlashSaleVerticalProductCarousel({
  contentSlot,
  lang,
  hasPrices,
  activeIndex,
  setHeader,
  ListHeaderComponent,
}: Props) {
  const { items, state, hasMore, loadMore, tabsInSale } = useSaleTabs(contentSlot, activeIndex, lang, hasPrices);
  const products = useMemo(() => items?.filter(({ flashSalePrice }) => flashSalePrice), [items]);
  const layout = useGoodsListDuoLayout();
  const { columns } = useGridLayout(layout);

  useEffect(() => {
    setHeader(
      contentSlot.map(({ title }, index) => (tabsInSale.includes(index) ? title && splitCmsHtmlText(title)[0] : '')),
    );
  }, [tabsInSale, contentSlot, setHeader]);

  return (
    <GoodsList
      {...layout}
      dataList={products}
      ListHeaderComponent={ListHeaderComponent}
      ListEmptyComponent={
        products ? (
          <EmptyList emptyWord={I18n.t('emptyList.noItem')} />
        ) : (
          // As high as the window. Otherwise, the page would scroll up, and the chosen tab move away from the finger.
          state !== 'failed' && <ProductGridSkeleton paddingTop={10} columnCount={columns} />
        )
      }
      // While nothing is shown, the grid requests no further page.
      hasMore={!!products?.length && hasMore}
      onLoadMore={loadMore}
      hasLoadMoreFailed={state === 'failed'}
    />
  );
}
