/*
 * Draws the cart row of a product that can no longer be bought, and holds the confirmation and
 * analytics steps for taking such products out. The bin button goes through confirmRemoval to
 * remove, which reports the removal and then dismisses the entry. The heart button asks for a
 * login, opens the wish list sheet and, once that reports success, dismisses the same entry
 * through finishMove. Both paths end in dismissRemovedEntries, which receives one callback for a
 * toast and one for a failure alert. Free gifts show neither button nor any substitution.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { productEvents } from '@/analytics/events/productEvents';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { CartWishListSheet } from '@/components/cart-rows/CartWishListSheet';
import { Substitution } from '@/components/cart-rows/Substitution';
import { DeliveryTags } from '@/components/cart-rows/tags';
import { showCartToast } from '@/components/cart/cartToast';
import { IconSet } from '@/components/icons/IconSet';
import { Image, ProductImage } from '@/components/kit/image';
import { requireLogin } from '@/components/kit/requireLogin';
import { StockBand } from '@/components/kit/StockBand';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { askForConfirmation } from '@/components/popup/alerts';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { CartEntry } from '@/services/cart/records';
import AddToCartSourceLabels from '@/utils/cart/AddToCartSourceLabels';
import { cartEntryData, entryComponent, getProductName } from '@/utils/cart/products';
import { multiplyPrice } from '@/utils/money';
import { TestIds, testID } from '@/utils/testIds';
import { alertRemovalFailed, dismissRemovedEntries } from './removed';

/**
 * Built once when the module loads and shared by the removal and wish list events, so both name
 * the same item list.
 */
const itemListData = FAEventLogger.getGeneralItemListData('ccsCartUnvailable');

/**
 * Reports the whole line as removed. The value is the unit price times the quantity, so a price of
 * 12.5 and a quantity of 2 give 25. An undefined quantity counts as 1.
 */
export function reportRemoval({ product = {}, quantity = 1 }: CartEntry, index: number) {
  // Without a price the value is computed from 0, so the event still goes out.
  const value = multiplyPrice(product.zuduPrice?.value ?? 0, quantity);
  productEvents().didRemoveProductFromCart(product, index, quantity, value, quantity, itemListData, true);
}

/** Asks before removing products that the shopper would have to find again. */
export async function confirmRemoval(what: 'all.' | '', remove: () => void) {
  // The argument becomes part of the translation key: 'all.' leads to ccs.model.delete.all.title,
  // and the empty one to ccs.model.delete.title. The two button texts are the same in both cases.
  const isAgreed = await askForConfirmation({
    maskOpacity: 0.55,
    title: I18n.t(`ccs.model.delete.${what}title`),
    content: I18n.t(`ccs.model.delete.${what}content`),
    okText: I18n.t('ccs.model.delete'),
    cancelText: I18n.t('ccs.model.cancel'),
  });
  // The promise resolves after a refusal too, so callers can't tell from it whether anything was
  // removed. Follow-up work belongs in the callback.
  if (isAgreed) remove();
}

/** A product that had to be removed from the cart, with what the shopper can still do about it. */
export function RemovedProduct({ entry, index, isCNC }: { entry: CartEntry; index: number; isCNC: boolean }) {
  // An entry without a product still renders, because every later read goes through this empty
  // default.
  const { product = {}, quantity, freegift } = entry;
  const navigation = useAppNavigation();
  const [isMoving, setIsMoving] = useState(false);
  const name = getProductName(product);
  // The filter drops a missing brand or name, so no stray space is left at either end.
  const fullName = [product.masterBrand?.name, name].filter(Boolean).join(' ');
  const openProduct = () =>
    navigation.singlePush('ProductDetail', { itemCode: product.code ?? '', baseProductData: product });
  // Both events are sent before the dismissal starts. Its outcome arrives later through the two
  // callbacks.
  const remove = () => {
    reportRemoval(entry, index);
    UxcamEvents.removeFromCartEvent(product, { quantity }, AddToCartSourceLabels.CART_UNAVAILABLE);
    dismissRemovedEntries([entry], () => showCartToast('ccs.item.deleted'), alertRemovalFailed);
  };
  // Runs when the sheet calls onOK. It logs a wish list event instead of calling reportRemoval, so
  // a move isn't also reported there as a removal.
  const finishMove = () => {
    dismissRemovedEntries([entry], () => showCartToast('cart$.addedToWishlist'), alertRemovalFailed);
    const { item_list_id, item_list_name } = itemListData;
    FAEventLogger.sendAddToWishEventLog(product, item_list_id, item_list_name);
  };
  // The link lies behind the content as the first child and fills the product area, so the bin and
  // heart buttons are its siblings and not nested in it. The sheet is mounted only while isMoving
  // is true, so each opening starts with fresh state.
  return (
    <View style={styles.row}>
      <View style={styles.product}>
        <Pressable
          {...testID(TestIds.btnCcscartlistCartccsoosproductTouchableOpacity3)}
          role="link"
          accessibilityLabel={fullName}
          onPress={openProduct}
          style={StyleSheet.absoluteFill}
        />
        <View style={styles.passive}>
          <ProductImage uri={cartEntryData(product, entryComponent.IMAGE)} style={styles.picture} />
          <StockBand text={I18n.t('ccs.oos.soldOut')} />
        </View>
        <View style={styles.main}>
          <View style={styles.passive}>
            <View>
              <Text numberOfLines={2} style={styles.name}>
                {fullName}
              </Text>
              <Text style={styles.size}>
                {[product.contentSizeUnit, `× ${quantity ?? 1}`].filter(Boolean).join('  ')}
              </Text>
            </View>
            <DeliveryTags product={product} />
            {freegift && <Text style={styles.gift}>{I18n.t('freeGift')}</Text>}
          </View>
          {!freegift && (
            <View style={styles.buttons}>
              <Touchable
                accessibilityLabel={`${I18n.t('remove')}, ${name}`}
                visibleSize={24}
                onPress={() => confirmRemoval('', remove)}
              >
                <Image source={Images.garbageGray} style={styles.icon} />
              </Touchable>
              <Touchable
                {...testID(TestIds.btnCcscartlistCartccsoosproductTouchableOpacity1)}
                accessibilityLabel={`${I18n.t('cart$.moveToWishlist')}, ${name}`}
                visibleSize={24}
                onPress={() => requireLogin(() => setIsMoving(true))}
              >
                <IconSet.IHeartEmpty type="max" color={palette.quietText} />
              </Touchable>
            </View>
          )}
        </View>
      </View>
      {!freegift && <Substitution product={product} canSetStockAlert={!isCNC} isGone />}
      {isMoving && (
        <CartWishListSheet product={product} comeFrom="CartOOS" onOK={finishMove} onClosed={() => setIsMoving(false)} />
      )}
    </View>
  );
}

/**
 * With 'none' a view and its children ignore taps, while 'box-none' lets the children keep theirs.
 * The containers around the buttons need the second, or their empty areas would swallow taps meant
 * for the link.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: 12, borderTopWidth: 1, borderColor: palette.line },
  product: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  picture: { width: 72, height: 72, borderRadius: 8, opacity: 0.4 },
  // Taps pass through to the link behind.
  passive: { gap: 6, pointerEvents: 'none' },
  main: { flex: 1, gap: 6, pointerEvents: 'box-none' },
  name: { ...textStyles.body, color: palette.quietText },
  size: textStyles.caption,
  gift: { ...textStyles.label, color: palette.price },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 20, pointerEvents: 'box-none' },
  icon: { width: 22, height: 22 },
});
