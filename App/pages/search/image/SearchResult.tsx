import { useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { usePagedList } from '@/components/kit/usePagedList';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { SorterFilterGoodsList } from '@/components/listing/SorterFilterGoodsList';
import { usePlpPdpSplit } from '@/components/split/usePlpPdpSplit';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import type { RootState } from '@/store/reducers';
import SearchActions from '@/store/search/slice';
import { stripBpPrefix } from '@/utils/cart/ids';
import { checkHasMore } from '@/utils/paging';
import { keywordQuery } from '../keywordQuery';
import { redirectTarget } from '../redirectTarget';
import { ImageSearchPage } from './ImageSearchPage';

/** The results of an image search: all products with the name of the closest match, or else the other matches. */
export default function SearchResult() {
  const { imgBase64, data } = useRoute<RouteProp<RouteParams, 'SearchResult'>>().params;
  const navigation = useAppNavigation();
  const split = usePlpPdpSplit();
  const [hasFailed, setFailed] = useState(false);
  const { goodList, keywordRedirectUrl } = useSelector(({ search }: RootState) => search);
  const { goodsDetailList, fetching, itemCodeToDetailMap } = useSelector(({ goods }: RootState) => goods);
  const nearest = data.firstResultProducts?.[0]?.productID;
  const name = nearest === undefined ? undefined : itemCodeToDetailMap[stripBpPrefix(nearest)]?.name;

  const load = useCallback(() => {
    AppStore.dispatch(SearchActions.resetGoodList());
    AppStore.dispatch(GoodsActions.resetGoodsDetailList());
    const codes = nearest ?? data.secondResultResultProducts?.map(({ productID }) => productID).join(',');
    if (codes) AppStore.dispatch(GoodsActions.getGoodsDetail(codes, undefined, () => setFailed(true)));
  }, [data, nearest]);
  useEffect(load, [load]);
  const retry = () => {
    setFailed(false);
    load();
  };

  // The Redux store holds the products with the same name, so this list only keeps track of the pages.
  const productPages = usePagedList<Product, number>({
    key: name,
    isPublic: true,
    load: (pageNo = 1, resolve) =>
      AppStore.dispatch(
        SearchActions.searchProductList(
          // A colon would end the words in the query.
          { keyword: keywordQuery(name?.replaceAll(':', ' ') ?? ''), pageNo, cameFrom: 'search' },
          pageNo === 1,
          undefined,
          ({ pagination = {} }) => resolve({ next: checkHasMore({ ...pagination, pageNo }) ? pageNo + 1 : undefined }),
          undefined,
          undefined,
          undefined,
          undefined,
          () => resolve(),
        ),
      ),
  });
  const { refresh } = productPages;
  // `data` is a dependency because another photo can show the same product.
  useEffect(() => {
    if (name) refresh();
  }, [data, name, refresh]);

  useEffect(() => {
    if (!keywordRedirectUrl) return;
    const { name: screen, params } = redirectTarget(keywordRedirectUrl);
    AppStore.dispatch(SearchActions.resetKeywordRedirectUrl());
    navigation.replace(screen, params);
  }, [keywordRedirectUrl, navigation]);

  const products = nearest === undefined ? goodsDetailList : goodList;
  const isNamed = nearest !== undefined && name !== undefined;
  const renderBody = () => {
    if (products.length > 0)
      return (
        <SorterFilterGoodsList
          goodsList={products}
          noFilter
          hasMore={isNamed && productPages.state !== 'failed' && productPages.hasMore}
          hasLoadMoreFailed={isNamed && productPages.state === 'failed'}
          onLoadMore={productPages.loadMore}
        />
      );
    if (isNamed && productPages.state === 'failed') return <NetErrorButton onPress={productPages.loadMore} />;
    if (hasFailed) return <NetErrorButton onPress={retry} />;
    if (fetching || (isNamed && productPages.state === 'loading'))
      return <ProductGridSkeleton paddingTop={10} columnCount={split.numColumns} />;
    return <EmptyList showImage emptyWord={I18n.t('search.noResultYet')} />;
  };
  return (
    <ImageSearchPage photo={imgBase64} split={split}>
      {renderBody()}
    </ImageSearchPage>
  );
}
