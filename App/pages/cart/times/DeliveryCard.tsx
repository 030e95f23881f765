/*
 * Draws the card in which the shopper switches between home delivery and pick-up, sees the
 * destination and goes on to change it. The cart in the store decides which method is active, and
 * nothing here keeps a copy of it. DeliveryCard derives that once and hands it to the switch and
 * the destination, and adds the pick-up dates when there is something to collect. The refresh
 * callback is passed down to the parts that change the cart.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { shallowEqual, useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { deliveryPlace } from '@/components/header/DeliveryButton';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { mediaUrl } from '@/utils/cart/products';
import { StoreDisplayHelpers } from '@/utils/delivery/StoreDisplayHelpers';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { PickupDates } from './PickupDates';
import { fullyRemovedEntries } from './removed';
import { useDeliverySwitch } from './useDeliverySwitch';

/**
 * Each pair of icons is ordered unselected, then selected, because Switch picks by index 0 or 1.
 */
const methods = [
  {
    name: 'hd',
    isPickup: false,
    icons: [Images.HDunselected, Images.HDselected],
    testID: TestIds.btnCcscartlistCartlistccsTouchableOpacity2,
  },
  {
    name: 'cc',
    isPickup: true,
    icons: [Images.CNCunselected, Images.CNCselected],
    testID: TestIds.btnCcscartlistCartlistccsTouchableOpacity3,
  },
] as const;

function Switch({ isPickup, refresh }: { isPickup: boolean; refresh: () => void }) {
  // The callback isn't told which method was pressed. With two methods and the active one
  // disabled, a press can only mean the other one.
  const change = useDeliverySwitch(refresh);
  return (
    <View role="radiogroup" accessibilityLabel={I18n.t('ccs.deliveryWay')} style={styles.switch}>
      {methods.map((method) => {
        const isActive = method.isPickup === isPickup;
        return (
          <Touchable
            key={method.name}
            {...testID(method.testID)}
            role="radio"
            aria-checked={isActive}
            disabled={isActive}
            onPress={change}
            style={[styles.way, isActive && styles.active]}
          >
            <Image source={method.icons[isActive ? 1 : 0]} style={styles.icon} />
            <Text style={[styles.name, isActive && styles.activeName]}>{I18n.t(method.name)}</Text>
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * Builds a new object on each call, so it has to be used with shallowEqual; otherwise every store
 * update would render the destination again.
 */
const selectStore = ({ store, cart }: RootState) => {
  const { pickupStore } = cart.currentCart;
  // Another screen may have loaded a different store since.
  const detail = store.storeDetail?.zuduStoreNumber === pickupStore?.zuduStoreNumber ? store.storeDetail : undefined;
  // The cart's own name for the store wins. Logo and hours come from the loaded detail alone, so
  // they are missing until the detail of this very store is there.
  return {
    name: pickupStore?.displayName ?? detail?.displayName,
    logo: detail?.smallLogo?.url,
    hours: StoreDisplayHelpers.getCCSOpenHourDisplay(detail?.openingHours),
  };
};

function Destination({ isPickup }: { isPickup: boolean }) {
  const navigation = useAppNavigation();
  const placeName = useSelector(deliveryPlace);
  const store = useSelector(selectStore, shallowEqual);
  // Decides between the labels for changing and for adding an address. For home delivery without
  // an address in the cart, an undefined list gives "change", as undefined is not 0, while a
  // loaded empty list gives "add".
  const isKnown = useSelector(
    ({ account, cart }: RootState) =>
      // Until the address list has loaded, the member may have one.
      isPickup || Boolean(cart.currentCart.deliveryAddress) || account.addressList?.length !== 0,
  );
  const name = isPickup ? store.name : placeName;
  const label = I18n.t(isKnown ? 'ccs.oos.change' : 'ccs.cart.add.address');
  const changeDelivery = () => {
    FAEventLogger.sendEnterDeliveryPageEventLog();
    navigation.singlePush('Delivery', { comeFrom: 'cart', isCCMethod: isPickup });
  };
  return (
    <View>
      <View {...testID(TestIds.viewDelveryMode)} style={styles.row}>
        <Image
          source={isPickup && store.logo ? { uri: mediaUrl(store.logo) } : Images.blueLocation}
          resizeMode="contain"
          style={styles.logo}
        />
        <Text numberOfLines={2} style={styles.place}>
          {!isPickup && !!name && `${I18n.t('ccs.deliverTo')} `}
          <Text style={styles.strong}>{name}</Text>
        </Text>
        <Touchable
          {...testID(TestIds.btnEditDeliveryMode)}
          {...accessibleSettings(I18n.t('ccs.changePlace'))}
          visibleSize={20}
          onPress={changeDelivery}
        >
          <Text style={styles.action}>{label}</Text>
        </Touchable>
      </View>
      {isPickup && !!store.hours && (
        <Text style={styles.hours}>
          {I18n.t('ccs.store.time')} {store.hours}
        </Text>
      )}
    </View>
  );
}

/** The cart's delivery method, destination and pick-up date. It pulses each time the shopper is sent here. */
export function DeliveryCard({ refresh, highlightCount = 0 }: { refresh: () => void; highlightCount?: number }) {
  const isPickup = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  // Entries that are undefined count as present, so the dates show before the cart is complete.
  // With an empty list, one fully removed product and quantities of 0 and 3, the result is true;
  // with 0 and 0 it is false. The comparison with true turns a missing stock list into false.
  const hasDates = useSelector(
    ({ cart: { currentCart, stockFulfillment } }: RootState) =>
      currentCart.entries?.length !== 0 ||
      // All products may be unavailable on the selected date, but some of them available on the other one.
      (fullyRemovedEntries(currentCart.removedEntries).length > 0 &&
        stockFulfillment?.stockFulfilmentList?.some(({ avaliableItemQty }) => avaliableItemQty) === true),
  );
  // A new count changes the key, which remounts the card and so restarts the animation. Local
  // state below this view is lost at that moment. At 0 there is no pulse.
  return (
    <Animated.View key={highlightCount} style={[styles.card, highlightCount > 0 && pulse.twice]}>
      <Switch isPickup={isPickup} refresh={refresh} />
      <Destination isPickup={isPickup} />
      {isPickup && hasDates && <PickupDates refresh={refresh} />}
    </Animated.View>
  );
}

/**
 * Two runs of 1400 ms, so the card pulses for 2.8 seconds. Each run ends at full opacity, where
 * the next one starts.
 */
const pulse = css.create({
  twice: {
    animationName: { from: { opacity: 1 }, '50%': { opacity: 0.3 }, to: { opacity: 1 } },
    animationDuration: 1400,
    animationIterationCount: 2,
  },
});
/**
 * The left margin of the hours is the logo's width plus the row's gap, 22 + 8 = 30, which aligns
 * them with the place name. Change the three together.
 */
const styles = StyleSheet.create({
  card: { gap: 12, padding: 12, borderRadius: 12, backgroundColor: palette.card },
  switch: { flexDirection: 'row', padding: 2, borderRadius: 24, backgroundColor: palette.fill },
  way: { flex: 1, minHeight: 42, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  active: { borderRadius: 22, backgroundColor: palette.card },
  icon: { width: 22, height: 22 },
  name: { ...textStyles.body, flexShrink: 1, textAlign: 'center' },
  activeName: { ...font('Roboto-Medium'), color: palette.brand },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  logo: { width: 22, height: 22, borderRadius: 4 },
  place: { ...textStyles.body, flex: 1 },
  strong: font('Roboto-Bold'),
  action: textStyles.link,
  hours: { ...textStyles.caption, marginTop: 4, marginLeft: 30 },
});
