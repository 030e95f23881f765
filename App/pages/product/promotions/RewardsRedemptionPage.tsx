import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { batchAddProduct, getBatchAddProductParamWithItem } from '@/components/cart/batchAddProduct';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import { HomeLoadingImage } from '@/components/kit/HomeLoadingImage';
import { Image, ProductImage } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Touchable } from '@/components/kit/Touchable';
import { palette, special, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { RewardItem } from '@/services/product/pageRecords';
import { goodListCardSize } from '@/utils/CardImageUrlHelpers';
import { TestIds, testID } from '@/utils/testIds';

function Reward({ data: { itemCode, name = '', url, retailPrice, desc } }: { data: RewardItem }) {
  // Each tap adds one piece to those in the cart.
  const add = () => {
    const request = getBatchAddProductParamWithItem({ itemCode });
    if (request) batchAddProduct({}, request);
  };
  return (
    <View style={styles.card}>
      <ProductImage uri={goodListCardSize(url)} style={styles.picture} />
      <View style={styles.texts}>
        <Text style={styles.name}>{name}</Text>
        {retailPrice !== undefined && <Money value={retailPrice} outdated style={styles.small} />}
        <Text style={styles.small}>{desc}</Text>
        <Touchable
          {...testID(TestIds.btnRedemptionlistAddTouchableOpacity1)}
          accessibilityLabel={I18n.t('goodsDetail.addOne', { n: name })}
          drawn={25}
          onPress={add}
          style={styles.add}
        >
          <Image source={Images.numberPlus} style={styles.plus} />
        </Touchable>
      </View>
    </View>
  );
}

/** What can be had as a reward with a product. */
export default function RewardsRedemptionPage() {
  const { itemCode } = useRoute<RouteProp<RouteParams, 'RewardsRedemptionPage'>>().params;
  const [rewards, setRewards] = useState<readonly RewardItem[] | 'failed'>();
  const [tries, setTries] = useState(0);
  useEffect(() => {
    let isWanted = true;
    const show = (next: typeof rewards) => isWanted && setRewards(next);
    GoodsApi.getRedemptionList({ itemCode }).then(
      ({ success, data }) => show(success && Array.isArray(data) ? data : 'failed'),
      () => show('failed'),
    );
    return () => void (isWanted = false);
  }, [itemCode, tries]);
  const retry = () => {
    setRewards(undefined);
    setTries(tries + 1);
  };
  const list = rewards === 'failed' ? [] : (rewards ?? []);
  const instead = () => {
    if (rewards === 'failed') return <NetErrorButton onPress={retry} />;
    return rewards ? <EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} /> : <HomeLoadingImage />;
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={`${I18n.t('goodsDetail.rewardsRedemption')} (${list.length})`}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <FlatList
        data={list}
        keyExtractor={({ itemCode: code }, at) => `${code}-${at}`}
        renderItem={({ item }) => <Reward data={item} />}
        ListEmptyComponent={instead()}
        style={styles.page}
        contentContainerStyle={styles.list}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  list: { flexGrow: 1, width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center', gap: 10, padding: 15 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: palette.card,
  },
  picture: { width: 70, height: 70, marginLeft: 10 },
  texts: {
    flex: 1,
    gap: 2,
    padding: 12,
    borderLeftWidth: 1,
    borderStyle: 'dashed',
    borderColor: special.product.promotionTag,
    backgroundColor: palette.accentTint,
  },
  name: textStyles.label,
  small: { ...textStyles.caption, marginRight: 40 },
  add: { position: 'absolute', right: 10, bottom: 10 },
  plus: { width: 25, height: 25 },
});
