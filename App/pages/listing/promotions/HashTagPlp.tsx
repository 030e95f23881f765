import { useRoute, type RouteProp } from '@react-navigation/native';
import { useMemo } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import EmptyList from '@/components/kit/EmptyList';
import { useAnswer } from '@/components/kit/useAnswer';
import { findProducts } from '@/components/product/findProducts';
import { PromotionPageFrame } from '@/components/promotions/PromotionPageFrame';
import { TitledProductRow } from '@/custom-module/products/TitledProductRow';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { GoodsApi } from '@/services/product/GoodsApi';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { getDeliveryDistrict } from '@/utils/cart/delivery';
import { searchLocationParams, stockLocationParams } from '@/utils/listing/stockLocationParams';
import { Listing } from '../ProductListing';

async function findRelated(itemCode: string) {
  const cart = AppStore.getState().cart.currentCart;
  const { affinitySellList } = await GoodsApi.getGoodsDetailYouMayAlsoLike({
    itemCode,
    param: stockLocationParams(cart),
  });
  const codes = affinitySellList?.products?.flatMap(({ code }) => code || []) ?? [];
  if (codes.length === 0) return [];
  const search = { currentPage: 0, pageSize: codes.length, query: codes.join(' '), cameFrom: 'search', fields: 'FULL' };
  return findProducts({ ...search, ...searchLocationParams(cart) });
}

/**
 * Says that no products have this hashtag, and shows some that are related to the product that the shopper came from.
 */
function Nothing({ productCode }: { productCode?: string }) {
  const { answer } = useAnswer({
    key: productCode,
    isPublic: true,
    ask: () => findRelated(productCode ?? ''),
  });
  return (
    <View>
      <EmptyList showImage emptyWord={I18n.t('search.noSuggestionResults')} emptyStyle={{ marginBottom: 20 }} />
      {!!answer?.length && <TitledProductRow title={I18n.t('goodsDetail.youMayAlsoLike')} products={answer} />}
    </View>
  );
}

/** The store or the district that the cart goes to. */
const placeOf = ({ cart: { currentCart: cart } }: RootState) => {
  const place = getDeliveryDistrict(cart) ?? '';
  return place === cart.pickupStore?.zuduStoreNumber ? (cart.pickupStore.displayName ?? '') : place;
};

const NONE: readonly string[] = [];

/** All products with a hashtag. */
export default function HashTagPlp() {
  const { title, products = NONE, productCode } = useRoute<RouteProp<RouteParams, 'HashTagPlp'>>().params ?? {};
  const place = useSelector(placeOf);
  const params = useMemo(
    () => ({ isExclusive: true, productCodes: products, ignoreSort: true, promotionTitle: title }),
    [products, title],
  );
  const nothing = <Nothing productCode={productCode} />;
  if (products.length === 0) return <PromotionPageFrame title={title}>{nothing}</PromotionPageFrame>;
  return <Listing params={params} place={place} nothing={nothing} />;
}
