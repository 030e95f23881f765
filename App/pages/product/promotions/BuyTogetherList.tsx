import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HomeLoadingImage } from '@/components/kit/HomeLoadingImage';
import { useAnswer } from '@/components/kit/useAnswer';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { GoodsApi } from '@/services/product/GoodsApi';
import { currentCartGuid } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { BuyTogetherCard } from './BuyTogetherCard';
import { TitleWithCount } from './TitleWithCount';

/** The offers of the product's page. Members pay less for some, so they are requested again after a login. */
function useOffers({ itemCode = '', productList = [] }: NonNullable<RouteParams['BuyTogetherList']>) {
  const shopper = useSelector(({ base }: RootState) => base.profileInfo?.uid);
  const [firstShopper] = useState(shopper);
  const guid = useSelector(currentCartGuid);
  const { answer } = useAnswer({
    key: shopper === firstShopper ? undefined : itemCode,
    refreshKey: guid,
    request: () => GoodsApi.getGoodsDetailRedemptionList({ itemCode, guid }),
  });
  return answer?.redemptionInfoProducts ?? productList;
}

/** All products that cost less together with another one. */
export default function BuyTogetherList() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'BuyTogetherList'>>();
  const { goodsImg } = params;
  const offers = useOffers(params);
  return (
    <View style={styles.page}>
      <PrimaryHeader
        theme="light"
        title={<TitleWithCount title={I18n.t('goodsDetail.buyTogether')} count={offers.length} />}
      />
      <FlatList
        data={offers}
        keyExtractor={(_, index) => `BuyTogetherCard-${index}`}
        renderItem={({ item }) => <BuyTogetherCard data={item} goodsImg={goodsImg} />}
        ListEmptyComponent={
          // Wrapped, because the list overrides the style of its empty component, and the image would lose its size.
          <View style={styles.waiting}>
            <HomeLoadingImage />
          </View>
        }
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  list: { flexGrow: 1, alignItems: 'center', gap: 10, paddingVertical: 15 },
  waiting: { flex: 1, justifyContent: 'center' },
});
