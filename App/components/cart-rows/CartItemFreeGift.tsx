import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { QuestionBtn } from '@/components/cart/QuestionBtn';
import { Image, ProductImage } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { StockBand } from '@/components/kit/StockBand';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n, type TextKey } from '@/i18n';
import type { CartProduct, PriceValue } from '@/services/cart/records';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import {
  getCCSProductCodeArray,
  hasHDDeliveryMode,
  showCartItemOneHourEarliestTag,
} from '@/utils/product/deliveryMethods';
import { TestIds, testID } from '@/utils/testIds';
import { CartTipPopover } from './CartTipPopover';
import { useRowSettings } from './RowSettings';
import { OneHourEarliestTag, StoreOnlyTag } from './tags';

interface Props {
  data?: CartProduct;
  quantity?: number;
  totalPrice?: PriceValue;
  isGwp?: boolean;
  /** The gift is sold out. Any other reason why it is not available is in `problem`. */
  outOfStock?: boolean;
  problem?: TextKey;
  /** The terms of the promotions that the gift belongs to. */
  toolTipsData?: readonly string[];
  /** Called instead of opening the product page. */
  onGoToPDP?: () => void;
}

/** A free gift. Its quantity can't be changed. */
export default function CartItemFreeGift(props: Props) {
  const { data = {}, quantity = 1, totalPrice, isGwp, outOfStock = false, problem } = props;
  const { toolTipsData = [] } = props;
  const { comeFrom, stockFulfillment } = useRowSettings();
  const navigation = useAppNavigation();
  const unavailable = useUnavailableProductImage();
  const [isTipOpen, setIsTipOpen] = useState(false);
  const { code = '' } = data;
  const hasSection = FeatureFlags.enableShoppingCartFreeGiftSection();
  // Past orders do not mark products as sold out.
  const isOrdered = comeFrom === 'PurchasedItem';
  const isGone = outOfStock && !isOrdered;
  const isLow = !isOrdered && cartEntryData(data, entryComponent.IS_LOWSTOCK) === true;
  const canOpen = hasSection ? !isGone : totalPrice?.value === 0 && !isGwp;
  const goneText = hasSection ? 'cart.freeGift.outOfStock' : 'checkout$.OOS';
  const picture = cartEntryData(data, entryComponent.IMAGE);
  const name = cartEntryData(data, entryComponent.PRODUCT_NAME);
  const size = cartEntryData(data, entryComponent.SIZE);
  const isSoon = showCartItemOneHourEarliestTag(getCCSProductCodeArray(stockFulfillment), code);
  const isStoreOnly = !hasHDDeliveryMode(data);

  const warning: TextKey | false | undefined = isGone
    ? 'checkout$.OOS'
    : (problem ?? (isLow && 'goodsDetail.lowstock'));
  useEffect(() => {
    if (warning) FAEventLogger.sendErrorMessageEventLog({ message: I18n.t(warning), eventAction: 'warning' });
  }, [warning]);

  const openProduct =
    props.onGoToPDP ?? (() => navigation.singlePush('ProductDetail', { itemCode: code, baseProductData: data }));
  return (
    <View style={styles.row}>
      <Pressable aria-hidden tabIndex={-1} disabled={!canOpen} onPress={openProduct}>
        {picture ? (
          <ProductImage uri={picture} style={[styles.picture, isGone && styles.gone]} />
        ) : (
          <Image source={unavailable} style={[styles.picture, isGone && styles.gone]} />
        )}
        {(isGone || isLow) && <StockBand text={I18n.t(isGone ? goneText : 'goodsDetail.lowstock')} isLow={!isGone} />}
      </Pressable>
      <View style={styles.main}>
        <Pressable
          {...testID(TestIds.btnCartitemCartitemfreegiftTouchableOpacity1)}
          role={canOpen ? 'link' : undefined}
          disabled={!canOpen}
          onPress={openProduct}
          style={isGone && styles.pale}
        >
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          {!!size && <Text style={styles.size}>{size}</Text>}
        </Pressable>
        {(isSoon || isStoreOnly) && (
          <View style={styles.tags}>
            {isSoon && <OneHourEarliestTag />}
            {isStoreOnly && <StoreOnlyTag />}
          </View>
        )}
        <View style={styles.foot}>
          {FeatureFlags.enableEditCartQuantityNewLayout() && !comeFrom ? (
            <Text style={[styles.size, styles.box]}>{quantity}</Text>
          ) : (
            <Text style={styles.size}>{`× ${quantity}`}</Text>
          )}
          <View style={styles.price}>
            <Pressable
              {...testID(TestIds.btnCartitemCartitemfreegiftTouchableOpacity2)}
              accessible={false}
              tabIndex={-1}
              disabled={!canOpen}
              onPress={openProduct}
            >
              <Text style={styles.free}>{I18n.t(hasSection && !isOrdered ? 'cart.freeGift.freeTag' : 'freeGift')}</Text>
            </Pressable>
            {toolTipsData.length > 0 && (
              <QuestionBtn
                subject={name}
                id={TestIds.btnCartitemCartitemfreegiftPressable3}
                onPress={() => setIsTipOpen(!isTipOpen)}
              />
            )}
          </View>
        </View>
        <CartTipPopover visible={isTipOpen} content={toolTipsData.map((desc) => ({ id: desc, desc }))} />
        {problem && !isGone && <Text style={styles.problem}>{I18n.t(problem)}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, paddingVertical: 12, paddingHorizontal: 14 },
  picture: { width: 88, height: 88, borderRadius: 8 },
  gone: { opacity: 0.3 },
  pale: { opacity: 0.5 },
  main: { flex: 1, gap: 6 },
  name: textStyles.body,
  size: textStyles.caption,
  tags: { flexDirection: 'row', justifyContent: 'flex-end', gap: 4 },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  price: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  free: { ...textStyles.label, color: palette.price },
  box: { width: 80, paddingVertical: 6, borderRadius: 16, textAlign: 'center', backgroundColor: palette.fill },
  problem: { ...textStyles.caption, color: palette.alert },
});
