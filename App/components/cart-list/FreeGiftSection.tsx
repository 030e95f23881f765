import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import CartItemFreeGift from '@/components/cart-rows/CartItemFreeGift';
import { QuestionBtn } from '@/components/cart/QuestionBtn';
import { InViewContext } from '@/components/home/InViewContext';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { CheckBox } from '@/components/kit/CheckBox';
import { Image, ProductImage } from '@/components/kit/image';
import { StockBand } from '@/components/kit/StockBand';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { CartEntry, CartProduct, GiftChoice } from '@/services/cart/records';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { CART_IS_GONE } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import { selectCartFreeGiftProductCodeToEntryMap, selectCartGwpPrintMessageList } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { getAppliedPromotionsMulipleLongMessage } from '@/utils/cart/offers';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

/** A gift's product, with the delivery methods and stock of its cart line, which are more accurate. */
export const getFreeGiftCardItem = (product?: CartProduct, entry?: CartEntry) =>
  product && {
    ...product,
    zuduCountryDeliveryModeMap: entry?.product?.zuduCountryDeliveryModeMap ?? [],
    stock: entry?.product?.stock ?? product.stock,
  };

const giftOf = ({ gwpMessageEntity = {} }: GiftChoice) => gwpMessageEntity;
const isInStock = (choice: GiftChoice) => giftOf(choice).haveStock === true;
const isOutOfStock = (choice: GiftChoice) => giftOf(choice).haveStock === false;
const isChosen = (choice: GiftChoice) => giftOf(choice).selected === true;
const keyOf = ({ promoNumber }: GiftChoice, index: number) => `${promoNumber}_${index}`;

const TIP_TIME = 7000;
let isTipKnown = false;

/** The tip opens automatically once per start of the app, when the shopper first sees the section. */
function useTip(hasSection: boolean) {
  const [isOpen, setIsOpen] = useState(false);
  const isSeen = useContext(InViewContext) && hasSection;
  useFocusEffect(
    useCallback(() => {
      if (!isSeen || isTipKnown || !FeatureFlags.enableShoppingCartFreeGiftTooltip()) return;
      isTipKnown = true;
      setIsOpen(true);
    }, [isSeen]),
  );
  useEffect(() => {
    if (!isOpen) return undefined;
    const timer = setTimeout(() => setIsOpen(false), TIP_TIME);
    return () => clearTimeout(timer);
  }, [isOpen]);
  return { isOpen, toggle: () => setIsOpen(!isOpen) };
}

/** Covers the app while a choice is being saved, because the totals on the page are outdated until then. */
function useLoadingOverlay() {
  const isChoosing = useSelector(({ cart }: RootState) => cart.updaingSelectionFreeGiftProductIds.length > 0);
  useEffect(() => {
    if (!isChoosing) return undefined;
    Loading.show(true, true);
    return () => Loading.hidden();
  }, [isChoosing]);
}

function toggleGift(choice: GiftChoice) {
  const change = isChosen(choice) ? CartActions.deselectFreeGift : CartActions.selectFreeGift;
  const showError = (code: unknown) => {
    // `handleCartGone` shows this error.
    if (code !== CART_IS_GONE) alertError({ content: mapHybrisErrorCodeToMessage(String(code)) });
  };
  AppStore.dispatch(change(choice, undefined, showError));
}

function Row({ choice, index }: { choice: GiftChoice; index: number }) {
  const { product, quantity = 0, longMessage } = giftOf(choice);
  const navigation = useAppNavigation();
  const entry = useSelector(selectCartFreeGiftProductCodeToEntryMap).get(product?.code);
  const data = getFreeGiftCardItem(product, entry);
  if (!data) return null;
  const openProduct = () => {
    FAEventLogger.sendCartFreeGiftSelectItemEventLog(choice, index);
    navigation.singlePush('ProductDetail', { itemCode: data.code ?? '' });
  };
  const name = cartEntryData(data, entryComponent.PRODUCT_NAME) ?? '';
  return (
    <View style={styles.row}>
      <View {...testID(TestIds.btnFreegiftFreegiftverticallistTouchableOpacity1)}>
        <CheckBox
          checked={isChosen(choice)}
          disabled={isOutOfStock(choice)}
          accessibilityLabel={I18n.t('cart.freeGift.choose', { n: name })}
          change={() => toggleGift(choice)}
          wrapStyle={styles.check}
          boxStyle={styles.mark}
        />
      </View>
      <View style={styles.gift}>
        <CartItemFreeGift
          data={data}
          quantity={quantity}
          totalPrice={entry?.totalPrice}
          isGwp={entry?.isGwp}
          outOfStock={isOutOfStock(choice)}
          toolTipsData={longMessage ? [longMessage] : getAppliedPromotionsMulipleLongMessage(entry ?? {})}
          onGoToPDP={openProduct}
        />
      </View>
    </View>
  );
}

const GiftStrip = ({ gifts, open }: { gifts: readonly GiftChoice[]; open: () => void }) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
    {gifts.map((choice, index) => {
      const { product, quantity } = giftOf(choice);
      return (
        <Pressable
          key={keyOf(choice, index)}
          {...testID(TestIds.btnFreegiftFreegifthorizontallistPressable1)}
          role="button"
          accessibilityLabel={cartEntryData(product, entryComponent.PRODUCT_NAME)}
          onPress={open}
          style={styles.small}
        >
          <ProductImage
            uri={cartEntryData(product, entryComponent.IMAGE)}
            style={[styles.picture, isOutOfStock(choice) && styles.pale]}
          />
          {isOutOfStock(choice) && <StockBand text={I18n.t('cart.freeGift.outOfStock')} />}
          {!!quantity && <Text style={styles.count}>{quantity}</Text>}
        </Pressable>
      );
    })}
  </ScrollView>
);

/** The gifts that the cart qualifies for, from which the shopper can choose. */
export function FreeGiftSection() {
  const gifts = useSelector(selectCartGwpPrintMessageList);
  const [isUnfolded, setIsUnfolded] = useState(false);
  const hasSection = gifts.length > 0 && FeatureFlags.enableShoppingCartFreeGiftSection();
  const tip = useTip(hasSection);
  useLoadingOverlay();
  useEffect(() => {
    if (isUnfolded)
      FAEventLogger.sendCartFreeGiftViewItemListLog(AppStore.getState().cart.currentCart.gwpPrintMessages ?? []);
  }, [isUnfolded]);
  if (!hasSection) return null;

  const toggle = () => setIsUnfolded(!isUnfolded);
  const hasNone = !gifts.some(isInStock);
  const chosen = gifts.filter(isChosen);
  const n = chosen.reduce((sum, choice) => sum + (giftOf(choice).quantity ?? 0), 0);
  const Arrow = isUnfolded ? ArrowUp : ArrowDown;
  const renderBody = () => {
    if (isUnfolded)
      return gifts.map((choice, index) => <Row key={keyOf(choice, index)} choice={choice} index={index} />);
    if (!hasNone && !chosen.length)
      return <Text style={styles.prompt}>{I18n.t('cart.freeGift.selectItemMessage')}</Text>;
    return (
      <GiftStrip gifts={hasNone ? gifts : gifts.filter((gift) => isChosen(gift) || isOutOfStock(gift))} open={toggle} />
    );
  };
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Pressable
          {...testID(TestIds.btnFreegiftIndexPressable1)}
          role="button"
          aria-expanded={isUnfolded}
          onPress={toggle}
          style={styles.toggle}
        >
          <Image source={Images.cartFreeGiftHeaderIcon} style={styles.icon} />
          <Text style={styles.title}>
            {hasNone ? I18n.t('cart.freeGift.unavailableItemsTitle') : I18n.t('cart.freeGift.title', { n: String(n) })}
          </Text>
          <Arrow type="mid" color={palette.text} />
        </Pressable>
        {FeatureFlags.enableShoppingCartFreeGiftTooltip() && (
          <QuestionBtn id={TestIds.btnFreegiftIndexPressable3} onPress={tip.toggle} />
        )}
      </View>
      {tip.isOpen && (
        <Text
          {...testID(TestIds.btnFreegiftIndexPressable2)}
          onPress={tip.toggle}
          accessibilityRole="none"
          style={styles.tip}
        >
          {I18n.t('cart.freeGift.tooltip')}
        </Text>
      )}
      {renderBody()}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { paddingBottom: 12, borderRadius: 12, overflow: 'hidden', backgroundColor: palette.accentTint },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingRight: 14 },
  toggle: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12 },
  icon: { width: 32, height: 32 },
  title: { ...textStyles.subheading, flex: 1 },
  tip: {
    ...textStyles.caption,
    marginHorizontal: 12,
    marginBottom: 10,
    padding: 10,
    borderRadius: 8,
    color: palette.onDark,
    backgroundColor: palette.dark,
  },
  prompt: { ...textStyles.body, paddingVertical: 10, textAlign: 'center', color: palette.quietText },
  strip: { gap: 8, paddingHorizontal: 12 },
  small: { width: 70, height: 70, overflow: 'hidden', borderRadius: 6, backgroundColor: palette.card },
  picture: { width: 70, height: 70 },
  pale: { opacity: 0.3 },
  count: {
    ...textStyles.badge,
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: 18,
    textAlign: 'center',
    borderBottomLeftRadius: 8,
    backgroundColor: palette.line,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 14,
    borderTopWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.card,
  },
  check: { width: 'auto', marginBottom: 0 },
  mark: { marginRight: 0 },
  gift: { flex: 1 },
});
