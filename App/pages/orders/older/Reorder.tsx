import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { addProductsToCart } from '@/components/cart/addProductsToCart';
import { CartBtn } from '@/components/cart/CartBtn';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { CheckBox } from '@/components/kit/CheckBox';
import EmptyList from '@/components/kit/EmptyList';
import HomeLoading from '@/components/kit/HomeLoading';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { GoodsCard } from '@/components/product/GoodsCard';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { AddToModalForm } from '@/components/wishlist';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { OrderApi } from '@/services/orders/OrderApi';
import type { ReorderItem } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

/** Shows the delivery method: home delivery, or click and collect. */
function DeliveryChoose() {
  const isCollected = useSelector(({ base }: RootState) => Number(base.session?.buyWay) === 2);
  return (
    <View {...testID(TestIds.btnWishlistDeliveryTouchableOpacity1)} style={styles.way}>
      <Image source={isCollected ? Images.clickAndCollect : Images.orderHomeDelivery} style={styles.icon} />
      <Text style={textStyles.tag}>{I18n.t(isCollected ? 'cc' : 'hd')}</Text>
    </View>
  );
}

/** Maximum width of a card; on phones, two fill a row. */
const CARD = 200;
const GAP = 10;

const SOLD_OUT = { stock: { stockLevelStatus: 'outOfStock' } };
const goodsOf = ({ itemCode: code, name, stockStatus = 0 }: ReorderItem) => ({
  product: { code, name, ...(stockStatus <= 0 && SOLD_OUT) },
  quantity: 1,
});

/** Products of earlier orders, from which the shopper selects those to buy again. */
export default function Reorder() {
  const { itemCodes, storeCode } = useRoute<RouteProp<RouteParams, 'Reorder'>>().params;
  const { answer, state, refresh } = useAnswer({
    key: `${itemCodes} ${storeCode}`,
    request: async () => (await OrderApi.getReorder({ itemCodes, storeCode })).data ?? [],
  });
  const [tickedCodes, setTickedCodes] = useState<readonly string[]>([]);
  const { width } = useWindowDimensions();
  const [itemCode, setItemCode] = useState('');
  const [showModal, setShowModal] = useState(false);
  const items = answer ?? [];
  const codes = items.flatMap((item) => item.itemCode ?? []);
  const isAll = codes.length > 0 && codes.every((code) => tickedCodes.includes(code));
  const add = useSingleFlight(async () => {
    const tickedItems = items.filter(({ itemCode: code = '' }) => tickedCodes.includes(code));
    if (tickedItems.length) await addProductsToCart(tickedItems.map(goodsOf), 'buyItAgain');
  });
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('order.reorder')}
        right={<CartBtn />}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <Text style={textStyles.body}>{I18n.t('order.reorderNotice')}</Text>
        <DeliveryChoose />
        {!answer && (state === 'failed' ? <NetErrorButton onPress={refresh} isBelow /> : <HomeLoading />)}
        {answer && !items.length && <EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} />}
        <View style={styles.grid}>
          {items.map((item) => {
            const { itemCode: code = '' } = item;
            return (
              <GoodsCard
                key={code}
                data={item}
                hasCheckIcon
                isSelected={tickedCodes.includes(code)}
                onSelect={(_, isTicked) =>
                  setTickedCodes((all) => [...all.filter((other) => other !== code), ...(isTicked ? [code] : [])])
                }
                showHeart
                setShowModal={setShowModal}
                setItemCode={setItemCode}
                containerStyle={{ width: Math.min(CARD, (width - 3 * GAP) / 2) }}
              />
            );
          })}
        </View>
      </ScrollView>
      <View style={styles.foot}>
        <CheckBox
          checked={isAll}
          change={() => setTickedCodes(isAll ? [] : codes)}
          name={I18n.t('order.selectAll')}
          wrapStyle={styles.all}
        />
        <Touchable
          {...testID(TestIds.btnOrderReorderTouchableOpacity1)}
          onPress={() => void add()}
          style={styles.button}
        >
          <Text style={textStyles.button}>{I18n.t('order.addToCart')}</Text>
        </Touchable>
      </View>
      <AddToModalForm itemCode={itemCode} showModal={showModal} setShowModal={setShowModal} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, gap: GAP, padding: GAP },
  way: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 14,
    backgroundColor: palette.card,
  },
  icon: { width: 16, height: 16 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  foot: {
    ...centeredColumn,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 16,
    backgroundColor: palette.card,
  },
  all: { flex: 1, width: 'auto', marginBottom: 0 },
  button: { minHeight: 49, justifyContent: 'center', paddingHorizontal: 32, backgroundColor: palette.brand },
});
