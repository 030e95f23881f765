/*
 * Loads the rewards for one product and lists them, each with a button that adds it to the cart.
 * `useAnswer` runs the request and supplies the rewards, the loading state and a way to retry. The
 * list handles any outcome without rows through one placeholder: a retry button, an empty message
 * or the loading image. Adding goes through the shared batch code of the cart and does not change
 * this page's data.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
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
import { useAnswer } from '@/components/kit/useAnswer';
import { palette, featureColors, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { RewardItem } from '@/services/product/pageRecords';
import { goodListCardSize } from '@/utils/CardImageUrlHelpers';
import { TestIds, testID } from '@/utils/testIds';

function Reward({ data: { itemCode, name = '', url, retailPrice, desc } }: { data: RewardItem }) {
  // Each tap adds one to the quantity in the cart.
  const addToCart = () => {
    // The helper may give no request, and then the tap does nothing.
    const request = getBatchAddProductParamWithItem({ itemCode });
    if (request) batchAddProduct({}, request);
  };
  // The price is checked against `undefined`, so a retail price of 0 is still drawn.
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
          visibleSize={25}
          onPress={addToCart}
          style={styles.add}
        >
          <Image source={Images.numberPlus} style={styles.plus} />
        </Touchable>
      </View>
    </View>
  );
}

/** The rewards that are offered with a product. */
export default function RewardsRedemptionPage() {
  // There is no default for the parameters, so this page has to be opened with them.
  const { itemCode } = useRoute<RouteProp<RouteParams, 'RewardsRedemptionPage'>>().params;
  const {
    answer: rewards,
    state,
    refresh,
  } = useAnswer({
    key: itemCode,
    isPublic: true,
    async request() {
      const { data, errorMessage } = await GoodsApi.getRedemptionList({ itemCode });
      // An answer with an error message counts as "no rewards", so the shopper gets the empty
      // message and no retry button. This test has to come before the next one, which would throw
      // if such an answer had no data.
      if (errorMessage) return [];
      // Throwing makes this a failed load, just like a rejected request, so the retry button
      // appears. It also ensures that `rewards` is an array by the time the title and the list use
      // it.
      if (!Array.isArray(data)) throw new Error('The rewards are not available');
      return data;
    },
  });
  // Covers the states in which the list has no rows. Whatever is neither failed nor loaded counts
  // as waiting.
  const renderPlaceholder = () => {
    if (state === 'failed') return <NetErrorButton isPage onPress={refresh} />;
    if (state === 'loaded') return <EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} />;
    // Wrapped, because the list overrides the style of its empty component, and the image would lose its size.
    return (
      <View style={styles.waiting}>
        <HomeLoadingImage />
      </View>
    );
  };
  // The number is added only once there is an answer: 3 rewards give "(3)" and an empty answer
  // gives "(0)", but a page that is still loading shows no number.
  const title = I18n.t('goodsDetail.rewardsRedemption');
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={rewards ? `${title} (${rewards.length})` : title}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <FlatList
        data={rewards}
        keyExtractor={({ itemCode: code }, index) => `${code}-${index}`}
        renderItem={({ item }) => <Reward data={item} />}
        ListEmptyComponent={renderPlaceholder()}
        style={styles.page}
        contentContainerStyle={styles.list}
      />
    </View>
  );
}

/**
 * `flexGrow` on the list's content gives the placeholder the full height in which to centre
 * itself. The small texts keep 40 free on the right, because the plus icon lies over that corner:
 * it is 25 wide and 10 from the edge, 35 in total.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  list: { ...centeredColumn, flexGrow: 1, gap: 10, padding: 15 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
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
    borderColor: featureColors.product.promotionTag,
    backgroundColor: palette.accentTint,
  },
  name: textStyles.label,
  small: { ...textStyles.caption, marginRight: 40 },
  add: { position: 'absolute', right: 10, bottom: 10 },
  plus: { width: 25, height: 25 },
});
