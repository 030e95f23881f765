import { useRoute, type RouteProp } from '@react-navigation/native';
import { FlatList, StyleSheet, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HomeLoadingImage } from '@/components/kit/HomeLoadingImage';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { BuyTogetherCard } from './BuyTogetherCard';
import { TitleWithCount } from './TitleWithCount';

/** All products that cost less together with another one. */
export default function BuyTogetherList() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'BuyTogetherList'>>();
  const { goodsImg, productList = [] } = params;
  return (
    <View style={styles.page}>
      <PrimaryHeader
        theme="light"
        title={<TitleWithCount title={I18n.t('goodsDetail.buyTogether')} count={productList.length} />}
      />
      <FlatList
        data={productList}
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
