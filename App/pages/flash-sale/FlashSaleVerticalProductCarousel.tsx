import { useEffect, useMemo, type ReactNode } from 'react';
import EmptyList from '@/components/kit/EmptyList';
import { GoodsList } from '@/components/listing/grid/GoodsList';
import { useGoodsListDuoLayout } from '@/components/theme/DuoLayoutHooks';
import { I18n } from '@/i18n';
import type { FlashSaleSlotComponent } from './FlashSaleLandingHelpers';
import { splitCmsHtmlText } from './splitCmsHtmlText';
import { useSaleTabs } from './useSaleTabs';

interface Props {
  /** One for each tab. */
  contentSlot: readonly FlashSaleSlotComponent[];
  lang?: string;
  activeIndex: number;
  setHeader: (labels: readonly (string | undefined)[]) => void;
  /** The page's other sections. */
  ListHeaderComponent: () => ReactNode;
}

/** The products of one tab, below all that the page shows before them. */
export function FlashSaleVerticalProductCarousel({
  contentSlot,
  lang,
  activeIndex,
  setHeader,
  ListHeaderComponent,
}: Props) {
  const { states, goodsList, hasMore, hasFailed, loadMore } = useSaleTabs(contentSlot, activeIndex, lang);
  const products = useMemo(() => goodsList?.filter(({ flashSalePrice }) => flashSalePrice), [goodsList]);

  useEffect(() => {
    setHeader(
      states.map(({ flashSaleDetailList }, index) => {
        const title = contentSlot[index]?.title;
        return flashSaleDetailList.length > 0 ? title && splitCmsHtmlText(title)[0] : '';
      }),
    );
  }, [states, contentSlot, setHeader]);

  return (
    <GoodsList
      {...useGoodsListDuoLayout()}
      dataList={products}
      isFlashSale
      ListHeaderComponent={ListHeaderComponent}
      ListEmptyComponent={products && <EmptyList emptyWord={I18n.t('emptyList.noItem')} />}
      hasMore={hasMore || !products}
      onLoadMore={loadMore}
      hasLoadMoreFailed={hasFailed}
    />
  );
}
