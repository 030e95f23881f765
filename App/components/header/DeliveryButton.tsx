/*
 * Shows the cart's delivery method and place in a pill, and offers the place to other code as a
 * selector and as a hook. Everything is read from the Redux store: the cart gives the district or
 * pick-up store, and the store details supply a name that the cart lacks. The hook dispatches that
 * lookup, and the answer comes back through the same selector, which renders the button again.
 * What a tap does is up to the caller.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Image } from '@/components/kit/image';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import StoreActions from '@/store/delivery/storeSlice';
import type { RootState } from '@/store/reducers';
import { getDeliveryDistrict } from '@/utils/cart/delivery';
import { isCC, isHD } from '@/utils/cart/modes';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';

/** The name of the pick-up store. The cart may contain only its number. */
function storeName({ cart: { currentCart }, store: { storeDetail } }: RootState) {
  // The empty object stands in for a cart that isn't for pick-up or has no store yet; both then
  // leave at the next line without a name.
  const { displayName, zuduStoreNumber } = (isCC(currentCart) && currentCart.pickupStore) || {};
  if (displayName || !zuduStoreNumber) return displayName;
  // The details may belong to a store that was looked up for another reason. With '9' loaded and
  // '1234' in the cart the name stays undefined, and deliveryPlace falls back to
  // getDeliveryDistrict.
  return storeDetail?.zuduStoreNumber === zuduStoreNumber ? storeDetail.displayName : undefined;
}

/** The cart's delivery district, or its pick-up store. */
export const deliveryPlace = (state: RootState) => storeName(state) || getDeliveryDistrict(state.cart.currentCart);

/**
 * The cart's delivery district or pick-up store. Requests the store's name if it is missing, and again when the
 * language changes.
 */
export function useDeliveryPlace() {
  const dispatch = useDispatch();
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  // Selects just the number, so that other changes to the cart don't run the effect again.
  const nameless = useSelector(({ cart: { currentCart } }: RootState) =>
    isCC(currentCart) && !currentCart.pickupStore?.displayName ? currentCart.pickupStore?.zuduStoreNumber : undefined,
  );
  // The number depends on the cart alone and stays set after the name has arrived. So the answer
  // triggers no second request, while a new language does.
  useEffect(() => {
    if (nameless) dispatch(StoreActions.getStoreDetail(nameless));
  }, [dispatch, nameless, lang]);
  return useSelector(deliveryPlace);
}

/** Shows how and where the cart is delivered. */
export function DeliveryButton({ onPress }: { onPress: () => void }) {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const placeName = useDeliveryPlace();
  // Pick-up is named only together with a place. Without one, the label is 'hd' for any cart.
  const method = I18n.t(placeName && isCC(cart) ? 'cc' : 'hd');
  return (
    <CustomTouchableOpacity
      {...testID(TestIds.btnDelivery)}
      {...accessibleSettings(
        [method, placeName, I18n.t('accessibility_update_delivery_mode_button')].filter(Boolean).join(', '),
      )}
      onPress={onPress}
    >
      <View {...testID(TestIds.homeViewDeliveryHeader)} style={styles.pill}>
        <View
          {...testID(TestIds.homeViewDeliveryInfo)}
          ref={(view) => UXCam.occludeSensitiveView(view)}
          style={styles.info}
        >
          <Text
            {...testID(TestIds.txtDeliveryMethodText)}
            numberOfLines={1}
            maxFontSizeMultiplier={1.1}
            style={[styles.method, placeName ? styles.above : isHD(cart) && styles.open]}
          >
            {method}
          </Text>
          {!!placeName && (
            <Text
              {...testID(TestIds.txtDeliveryText)}
              numberOfLines={1}
              maxFontSizeMultiplier={1.2}
              style={styles.place}
            >
              {placeName}
            </Text>
          )}
        </View>
        <Image source={Images.rightIcon} style={styles.arrow} />
      </View>
    </CustomTouchableOpacity>
  );
}

/**
 * The method is slightly faded above a place, and takes the quiet colour when a home delivery has
 * no place yet.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    minWidth: 127,
    maxWidth: 170,
    height: 44,
    paddingLeft: 14,
    paddingRight: 6,
    borderTopLeftRadius: 20,
    borderBottomLeftRadius: 20,
    backgroundColor: featureColors.header.button,
  },
  info: { flexGrow: 1, flexShrink: 1 },
  method: { ...textStyles.caption, color: palette.onDark },
  above: { opacity: 0.9 },
  open: { color: featureColors.header.quietText },
  place: { ...textStyles.tab, color: palette.onDark },
  arrow: { width: 16, height: 16 },
});
