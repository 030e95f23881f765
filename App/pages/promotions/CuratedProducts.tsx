import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import type { useAnswer } from '@/components/kit/useAnswer';
import { usePagedList } from '@/components/kit/usePagedList';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { SorterFilterGoodsList } from '@/components/listing/SorterFilterGoodsList';
import { useDestination } from '@/components/listing/useDestination';
import { PromotionPageFrame } from '@/components/promotions/PromotionPageFrame';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import type { ProductPage } from '@/services/promotions/records';
import { checkHasMore } from '@/utils/paging';

const PAGE_SIZE = 10;

interface Props {
  /** The ID of the list. */
  of: string;
  title?: string;
  filterType: string;
  /** Page numbers start at 1. */
  requestPage: (page: { pageNo: number; pageSize: number }) => Promise<ProductPage>;
  head?: ReactNode;
  /** The loading state of the data in `head`. */
  headRequest?: Pick<ReturnType<typeof useAnswer>, 'state'>;
}

/** Products chosen by editors. Their order is fixed, and there are no filters for them. */
export function CuratedProducts({ of, title, filterType, requestPage, head, headRequest }: Props) {
  const destination = useDestination();
  const { items, total, state, hasMore, refresh, loadMore } = usePagedList<Product, number>({
    key: of,
    isPublic: true,
    load: (pageNo = 1, resolve) =>
      void requestPage({ pageNo, pageSize: PAGE_SIZE }).then(
        ({ data = [], pageSize = PAGE_SIZE, totalCount }) =>
          resolve({
            items: data.map((product) => ({ ...product, itemCode: product.code })),
            next: checkHasMore({ totalCount, pageSize, pageNo }) ? pageNo + 1 : undefined,
            total: totalCount,
          }),
        () => resolve(),
      ),
    idOf: ({ code }) => code,
  });
  useEffect(() => {
    if (destination !== undefined) refresh();
  }, [destination, refresh]);

  const hasHead = headRequest && headRequest.state !== 'failed';
  if (!items && state === 'failed' && !hasHead)
    return (
      <PromotionPageFrame title={title}>
        <NetErrorButton isPage onPress={refresh} />
      </PromotionPageFrame>
    );
  const retryButton = <NetErrorButton onPress={items ? undefined : refresh} style={styles.notice} />;
  const renderEmpty = (columns: number) => {
    if (items) return <EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} />;
    if (state === 'failed') return retryButton;
    return <ProductGridSkeleton paddingTop={0} columnCount={columns} />;
  };
  return (
    <PromotionPageFrame title={title}>
      {(columns) => (
        <SorterFilterGoodsList
          noFilter
          goodsList={items}
          goodsListResponse={items && { pagination: { totalResults: total } }}
          filterType={filterType}
          filterValue={of}
          hasMore={items !== undefined && hasMore}
          hasLoadMoreFailed={items !== undefined && state === 'failed'}
          preloadPages={1}
          onLoadMore={loadMore}
          ListHeaderComponent={() =>
            items?.length && headRequest?.state === 'failed' ? retryButton : (head ?? <View style={styles.gap} />)
          }
          ListEmptyComponent={renderEmpty(columns)}
        />
      )}
    </PromotionPageFrame>
  );
}

const styles = StyleSheet.create({
  gap: { height: 10 },
  notice: { paddingTop: 80 },
});
