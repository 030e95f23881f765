/*
 * Lets the shopper choose when to collect the cart. PickupDates picks one of three bodies:
 * placeholders while the timeslots are null, a timeslot picker if the cart has no pick-up option,
 * or else the choice between stock from the store and from the warehouse. For that choice,
 * useOptions merges fixed texts and colours with the days, stock and current mode from the store.
 * A press changes the pick-up mode with the refresh callback, and the new choice comes back
 * through the store.
 */
import { StyleSheet, Text, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { changePickUpMode } from '@/components/cart-list/delivery';
import { Image } from '@/components/kit/image';
import { LiveRegionText } from '@/components/kit/LiveRegion';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Touchable } from '@/components/kit/Touchable';
import { Shimmer } from '@/components/loading/Shimmer';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { CCSDeliveryTimeslot } from '@/components/times/CCSDeliveryTimeslot';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { DateSlot } from '@/services/cart/records';
import { chooseTimeslot } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { cncDeliveryMode, DeliveryModeCodeType } from '@/utils/cart/modes';
import { ccsCnCisNextDay, ccsCnCisQuotaFull, ccsStandardDateText } from '@/utils/cart/pickupDates';
import {
  getCurrentEarliestDeliveryTimeslot,
  getIsDeliveryTimeslotAllFull,
  PICKUP_OPTIONS,
  pickupOption,
} from '@/utils/cart/timeslots';
import { TestIds, testID } from '@/utils/testIds';

/**
 * Hides the global Date type within this module: here it is a pair of display texts, not a point
 * in time.
 */
interface Date {
  label: string;
  date: string;
}
/** Products in stock at the store can be collected today or tomorrow; all others are sent there from the warehouse. */
const options = {
  [cncDeliveryMode.expressPickUp]: {
    type: DeliveryModeCodeType.PICKUP_EXPRESS,
    tier: 'CCE',
    name: 'ccs.pickup.date.from.store',
    colour: palette.accent,
    testID: TestIds.btnCcscartlistCartccspickupdateboxTouchableOpacity1,
    // An undefined day is passed on as it is, so a text is produced even for an option that the
    // store doesn't offer.
    dateOf: (day?: DateSlot): Date =>
      ccsCnCisNextDay(day)
        ? { label: I18n.t('ccs.order.now'), date: I18n.t('ccs.next.day.pickup') }
        : { label: I18n.t('ccs.order.before'), date: I18n.t('ccs.earliest.time') },
  },
  [cncDeliveryMode.standardPickUp]: {
    type: DeliveryModeCodeType.PICKUP_MIXED,
    tier: 'CCS',
    name: 'ccs.from.warehouse',
    colour: featureColors.cart.fromWarehouse,
    testID: TestIds.btnCcscartlistCartccspickupdateboxTouchableOpacity2,
    dateOf: (day?: DateSlot, lang?: string): Date => ({
      label: I18n.t('ccs.ship.to.store'),
      date: ccsStandardDateText(day, lang),
    }),
  },
} as const;

/**
 * Returns a fresh object each time and therefore relies on shallowEqual in useOptions, which
 * compares the four fields by reference.
 */
const selectState = ({ base, cart }: RootState) => ({
  lang: base.session?.lang,
  days: cart.timeslotList,
  stock: cart.stockFulfillment?.stockFulfilmentList,
  chosen: pickupOption(cart.currentCart),
});

function useOptions() {
  const { lang, days, stock, chosen } = useSelector(selectState, shallowEqual);
  // Days are matched to options by position: the first entry of the timeslot list belongs to the
  // first code in PICKUP_OPTIONS, and so on. Stock is matched by its delivery mode instead, so its
  // order doesn't matter.
  return PICKUP_OPTIONS.map((code, index) => {
    const option = options[code];
    // If a store does not offer one of the two options, its entry in the list is empty.
    const day = days?.[index]?.key ? days[index] : undefined;
    const availableQuantity = stock?.find(({ deliveryMode }) => deliveryMode === option.type)?.avaliableItemQty;
    const isFull = ccsCnCisQuotaFull(day);
    // Only a quantity of exactly 0 disables an option. An undefined one, as when the stock hasn't
    // loaded, leaves it open.
    const isDisabled = isFull || availableQuantity === 0;
    // A disabled option is not marked as chosen, even if the cart still has its code. With a
    // quantity of 0 for the cart's current option, isDisabled is true and isChosen false, so no
    // tick appears.
    return {
      ...option,
      ...option.dateOf(day, lang),
      code,
      availableQuantity,
      isFull,
      isOffered: day !== undefined,
      isDisabled,
      isChosen: !isDisabled && code === chosen,
    };
  });
}

function Option({ option, refresh }: { option: ReturnType<typeof useOptions>[number]; refresh: () => void }) {
  // The default keeps "undefined" out of the text when no quantity is known.
  const { code, tier, name, availableQuantity = 0, isFull, isDisabled, isChosen, label, date, colour } = option;
  // Disabled and chosen options can't be pressed, so the event is logged just for a real change of
  // tier.
  const chooseTier = () => {
    UxcamEvents.changeCNCDeliveryEvent(tier);
    changePickUpMode(code, refresh);
  };
  return (
    <Touchable
      {...testID(option.testID)}
      role="radio"
      aria-checked={isChosen}
      disabled={isDisabled || isChosen}
      onPress={chooseTier}
      style={[styles.option, isDisabled && styles.off, isChosen && styles.chosen]}
    >
      <Text style={[styles.name, { backgroundColor: isDisabled ? palette.line : colour }]}>
        {I18n.t(name)}
        {!isFull && `: ${availableQuantity} ${I18n.t('ccs.product.pcs')}`}
      </Text>
      <View style={styles.texts}>
        {isFull ? (
          <Text style={styles.about}>{I18n.t('ccs.timeslot.full')}</Text>
        ) : (
          <>
            <Text style={styles.about}>{label}</Text>
            <Text style={styles.date}>{date}</Text>
          </>
        )}
      </View>
      {isChosen && <Image source={Images.tickCornerSmall} style={styles.tick} />}
    </Touchable>
  );
}

function Choice({ refresh }: { refresh: () => void }) {
  const all = useOptions();
  // PickupDates handles null before this component is rendered, so an empty list here stands for a
  // failed load, and the button tries again through refresh.
  const hasFailed = useSelector(({ cart }: RootState) => cart.timeslotList?.length === 0);
  if (hasFailed) return <NetErrorButton onPress={refresh} style={styles.retry} />;
  // Relies on PICKUP_OPTIONS listing the express code first and the standard one second.
  const [express, standard] = all;
  // One full option and one with a quantity of 0 are enough for this message, since both count as
  // disabled. If either is still open, both are drawn as usual and the disabled one is greyed out.
  if (all.every(({ isDisabled }) => isDisabled))
    return (
      <>
        <Text style={styles.none}>{I18n.t('ccs.all.timeslot.are.full')}</Text>
        <LiveRegionText style={styles.warning}>{I18n.t('ccs.all.timeslot.are.full.warning')}</LiveRegionText>
      </>
    );
  // The standard option disappears if the store doesn't offer it, while the express one stays in
  // place.
  return (
    <>
      <View role="radiogroup" accessibilityLabel={I18n.t('ccs.pickup.date')} style={styles.options}>
        {express && <Option option={express} refresh={refresh} />}
        {standard?.isOffered && <Option option={standard} refresh={refresh} />}
      </View>
      <Text style={styles.reminder}>{I18n.t('ccs.reminder')}</Text>
    </>
  );
}

/** Some pick-up places have a counter with its own timeslots. */
function CounterTime() {
  // The picked slot goes into the store through chooseTimeslot and returns through this selector,
  // so the picker needs no state of its own here.
  const slot = useSelector(getCurrentEarliestDeliveryTimeslot);
  const isFull = useSelector(getIsDeliveryTimeslotAllFull);
  return (
    <>
      <CCSDeliveryTimeslot selectedDeliveryTimeSlot={slot} onSelectTimeSlot={chooseTimeslot} isPickupInStore />
      <Text style={isFull ? styles.warning : styles.reminder}>
        {I18n.t(isFull ? 'ccs.all.timeslot.are.full.warning' : 'ccs.reminder')}
      </Text>
    </>
  );
}

/** When the cart can be collected, and whether from the store's or the warehouse's stock. */
export function PickupDates({ refresh }: { refresh: () => void }) {
  const isLoading = useSelector(({ cart }: RootState) => cart.timeslotList === null);
  // A cart whose mode matches neither pick-up option gets the timeslot picker.
  const isAtCounter = useSelector(({ cart }: RootState) => !pickupOption(cart.currentCart));
  const renderBody = () => {
    // Has to come first: while the list is null, neither of the other bodies has timeslots to
    // show.
    if (isLoading)
      return (
        <View aria-hidden style={styles.options}>
          <Shimmer width="49%" height={84} />
          <Shimmer width="49%" height={84} />
        </View>
      );
    return isAtCounter ? <CounterTime /> : <Choice refresh={refresh} />;
  };
  return (
    <View style={styles.box}>
      <Text role="heading" style={styles.title}>
        {I18n.t('ccs.pickup.date')}
      </Text>
      {renderBody()}
    </View>
  );
}

/**
 * The minimum height of an option equals the 84 of the placeholders, which keeps the box from
 * jumping when the dates arrive.
 */
const styles = StyleSheet.create({
  box: { gap: 8, padding: 10, borderRadius: 8, backgroundColor: palette.page },
  title: textStyles.label,
  options: { flexDirection: 'row', gap: 8 },
  option: {
    flex: 1,
    minHeight: 84,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 8,
    backgroundColor: palette.card,
  },
  off: { backgroundColor: palette.fill },
  chosen: { borderColor: palette.active, backgroundColor: featureColors.chips.chosen },
  name: {
    ...textStyles.tag,
    alignSelf: 'flex-start',
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderBottomRightRadius: 8,
  },
  texts: { flex: 1, justifyContent: 'center', gap: 2, padding: 8 },
  about: textStyles.caption,
  date: { ...textStyles.body, ...font('Roboto-Medium') },
  tick: { position: 'absolute', right: -1, bottom: -1, width: 18, height: 18 },
  retry: { paddingTop: 60 },
  none: {
    ...textStyles.label,
    padding: 18,
    textAlign: 'center',
    borderWidth: 1,
    borderColor: palette.alert,
    borderRadius: 8,
    color: palette.alert,
  },
  reminder: textStyles.caption,
  warning: { ...textStyles.caption, color: palette.alert },
});
