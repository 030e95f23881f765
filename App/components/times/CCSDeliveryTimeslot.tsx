/*
 * Shows when the cart will be delivered or can be collected. The exported component picks one of
 * three views from its props and the store: a skeleton while there is nothing to show, a read-only
 * time, or a choice with a button that opens another page. The slot comes from the parent, while
 * the store supplies the language, the delivery mode and the state of the timeslot list. The
 * parent's callback is handed on to the timeslot page, and nothing here keeps a chosen slot of its
 * own.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { LiveRegionView } from '@/components/kit/LiveRegion';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { TimeSlot } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { haveTimeslotsFailed } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { showCncPickupWording } from '@/utils/cart/delivery';
import { isCC, isHD } from '@/utils/cart/modes';
import { getIsDeliveryTimeslotAllFull } from '@/utils/cart/timeslots';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';

interface Props {
  /**
   * In the view with a button, null or undefined shows the skeleton, while an object without an
   * `id` shows the prompt to choose a time.
   */
  selectedDeliveryTimeSlot?: TimeSlot | null;
  onSelectTimeSlot?: (slot: TimeSlot) => void;
  /** Shows the timeslot without a button to change it. */
  disableTimeSlot?: boolean;
  /**
   * Affects only the read-only view: it removes the box around the time and adds a reminder below
   * a slot that has an `id`.
   */
  isFromCheckout?: boolean;
  isLoading?: boolean;
  isPickupInStore?: boolean;
  /**
   * Comes after the card's own style for the time, and so overrides it. The read-only view ignores
   * it.
   */
  font?: StyleProp<TextStyle>;
}

/**
 * Returns a new object on each call, so its users pass `shallowEqual` to `useSelector`; otherwise
 * they would render again after every change in the store. A nested object built here would defeat
 * that comparison. A list that is `null` has not loaded, whereas an empty one has.
 */
const selectState = ({ base, cart, account }: RootState) => ({
  lang: base.session?.lang,
  isHome: isHD(cart.currentCart),
  isCollected: isCC(cart.currentCart),
  isLoaded: cart.timeslotList !== null,
  isAllFull: cart.timeslotList !== null && getIsDeliveryTimeslotAllFull(),
  // Until the address list has loaded, the member may have one.
  lacksAddress: isHD(cart.currentCart) && !cart.currentCart.deliveryAddress && account.addressList?.length === 0,
});

/**
 * The read-only view. A failure takes precedence: it shows a button that requests the list again,
 * even if a slot is known. Otherwise, a slot without an `id` gives the text that no time is
 * available.
 */
function LoadedTimeslot({ selectedDeliveryTimeSlot: slot, isFromCheckout = false }: Props) {
  const { lang, isCollected } = useSelector(selectState, shallowEqual);
  const hasFailed = useSelector(haveTimeslotsFailed);
  // Decides both the title and the format of the slot, so that the two always change together.
  const isDayOnly = showCncPickupWording(undefined, isCollected);
  const defaultTitle = isCollected ? 'ccs.collectionTime' : 'ccs.deliveryTimeslot';
  return (
    <View>
      <View style={styles.title}>
        <Image source={isCollected ? Images.icon_cnc_store : Images.icon_home_delivery} style={styles.icon} />
        <Text style={styles.name}>{I18n.t(isDayOnly ? 'order.earliestPickupDate' : defaultTitle)}</Text>
      </View>
      {hasFailed ? (
        <NetErrorButton isBelow onPress={() => AppStore.dispatch(CartActions.getTimeslotList())} />
      ) : (
        <View style={!isFromCheckout && styles.box}>
          <Text style={styles.shown}>
            {slot?.id
              ? formatDeliveryTimeslot(slot, lang, true, isDayOnly ? 'updateCncPickUp' : undefined)
              : I18n.t('checkout$.noAvailableTime')}
          </Text>
          {isFromCheckout && !!slot?.id && (
            <Text style={styles.reminder}>{I18n.t('checkout$.deliveryTimeReminder')}</Text>
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The view with a button. If all timeslots are full, a message replaces the whole card, including
 * the button. Otherwise the card shows the slot or a prompt to choose one, with a shimmer in place
 * of that text until the list has loaded.
 */
function Choice({ selectedDeliveryTimeSlot: slot, onSelectTimeSlot, isPickupInStore, font }: Props) {
  const navigation = useAppNavigation();
  const { lang, isHome, isLoaded, isAllFull, lacksAddress } = useSelector(selectState, shallowEqual);
  // The address form opens only for a home delivery with no address in the cart and an address
  // list that is loaded and empty. In all other cases the timeslot page opens and receives the
  // current slot.
  const changeTimeslot = () =>
    lacksAddress
      ? navigation.singlePush('AddressAdd', { emptyAddress: true, comeFrom: 'CART_PAGE_TIMESLOT' })
      : navigation.singlePush('CCSTimeslotSelect', {
          comeFrom: 'checkout',
          onSelectTimeSlot,
          selectedTimeslot: slot ?? undefined,
          isPickupInStore,
        });
  // This early return has to stay below the hooks, which React requires to run in the same order
  // on each render.
  if (isAllFull) {
    const full = I18n.t(isHome ? 'checkout$.noAvailableTime' : 'checkout$.allTimeslotFull');
    return (
      <LiveRegionView announcement={full}>
        <Text style={styles.full}>{full}</Text>
        {isHome && <Text style={styles.fullReminder}>{I18n.t('ccs.hd.timeslot.full.reminder')}</Text>}
      </LiveRegionView>
    );
  }
  // Separate texts, because the day and the hours may not fit on one line, and the hours belong together.
  const time = slot?.id
    ? formatDeliveryTimeslot(slot, lang, true).split(/ (?=\d+:\d+ -)/)
    : [I18n.t('checkout$.pleaseSelectYourTimeslot')];
  // A text such as "12 May 10:00 - 12:00" has been split into "12 May" and "10:00 - 12:00". The
  // split drops the space between them, so `columnGap` separates the parts when they share a line.
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <Text style={styles.label}>{I18n.t('ccs.delivery.date')}</Text>
        {isLoaded ? (
          <View style={styles.when}>
            {time.map((part) => (
              <Text key={part} style={[styles.time, font]}>
                {part}
              </Text>
            ))}
          </View>
        ) : (
          <Shimmer width="100%" height={18} />
        )}
      </View>
      <Touchable
        {...testID(TestIds.btnCcscartlistCcsdeliverytimeslotTouchableOpacity1)}
        {...accessibleSettings(I18n.t('ccs.changeTime'))}
        disabled={!isLoaded}
        visibleSize={32}
        onPress={changeTimeslot}
        style={[styles.change, !isLoaded && styles.off]}
      >
        <Text style={styles.action}>{I18n.t('cart$.change')}</Text>
      </Touchable>
    </View>
  );
}

/** The delivery or pick-up time of the cart, with a button to change it. */
export function CCSDeliveryTimeslot(props: Props) {
  const { isLoading, disableTimeSlot, selectedDeliveryTimeSlot: slot } = props;
  // Also true when no request is running but no list has arrived yet.
  const isFetching = useSelector(({ cart }: RootState) => cart.fetchingTimeslot || !cart.timeslotList);
  // The read-only view waits only while it has no slot with an `id`, so a known slot stays visible
  // during a new request, and an answer without slots ends the wait. The view with a button
  // ignores the request here and waits for as long as the parent passes no slot at all.
  if (isLoading || (disableTimeSlot ? isFetching && !slot?.id : !slot)) return <DeliveryTimeslotSkeleton />;
  return disableTimeSlot ? <LoadedTimeslot {...props} /> : <Choice {...props} />;
}

/**
 * Hidden from screen readers, since its shapes hold nothing to read out. The second bar is as tall
 * as the card's minimum height, which limits the shift when the card replaces it.
 */
export const DeliveryTimeslotSkeleton = () => (
  <View aria-hidden style={styles.waiting}>
    <Shimmer width={76} />
    <Shimmer width="100%" height={56} />
  </View>
);

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 8 },
  icon: { width: 20, height: 20 },
  name: textStyles.label,
  box: {
    minHeight: 52,
    justifyContent: 'center',
    marginBottom: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 8,
    backgroundColor: palette.card,
  },
  shown: { ...textStyles.subheading, color: palette.brand },
  reminder: { ...textStyles.caption, marginTop: 8 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: palette.brand,
  },
  texts: { flex: 1, gap: 2 },
  label: { ...textStyles.caption, color: palette.onDark },
  when: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4 },
  time: { ...textStyles.subheading, color: palette.onDark },
  change: {
    minWidth: 70,
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: palette.card,
  },
  off: { opacity: 0.5 },
  action: textStyles.link,
  full: {
    ...textStyles.subheading,
    padding: 14,
    textAlign: 'center',
    borderWidth: 1,
    borderColor: palette.alert,
    borderRadius: 8,
    color: palette.alert,
  },
  fullReminder: { ...textStyles.caption, marginTop: 6, color: palette.alert },
  waiting: { gap: 8, paddingBottom: 8 },
});
