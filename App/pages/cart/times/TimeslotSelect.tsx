/*
 * Shows the days and time slots held in the cart store and hands the confirmed slot to the
 * onSelectTimeSlot callback of the route. The list is requested on mount if the entry point calls
 * for it, and again from the retry button. The highlighted slot is worked out on each render from
 * the open slots, the last tap and the slot passed in, so it follows a reloaded list. Nothing
 * leaves the screen until confirm runs.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import HomeLoading from '@/components/kit/HomeLoading';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { TagLargeShadow } from '@/components/kit/TagLargeShadow';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n, isEnglish } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { DateSlot, TimeSlot } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { isOpen } from '@/utils/cart/timeslots';
import { shopTime } from '@/utils/dates/clock';
import { TestIds, testID } from '@/utils/testIds';

/**
 * A day without a value contributes no slots.
 */
const slotsOf = (days: readonly DateSlot[]) => days.flatMap(({ value }) => value?.slots ?? []);
/**
 * Equal hours are enough for a match, so a slot that comes back under a new ID is still
 * recognised.
 */
const isSame = (one: TimeSlot, other?: TimeSlot) =>
  other !== undefined && (one.id === other.id || (one.startDate === other.startDate && one.endDate === other.endDate));

/**
 * Gives, for example, "09:00 - 12:00".
 */
const hours = ({ startDate, endDate }: TimeSlot) =>
  [startDate, endDate].map((time) => shopTime(time, 'HH:mm')).join(' - ');
/** The time as the shopper reads it where it was asked for. */
export function displayTime(slot: TimeSlot) {
  // The date and weekday come from quotaDate, the hours from startDate and endDate. For 5 June
  // from 09:00 to 12:00, English gives "05 June 09:00 - 12:00" followed by the weekday, while the
  // other format puts the weekday before the hours.
  const weekday = `(${I18n.textOf(shopTime(slot.quotaDate, 'ddd'))})`;
  return isEnglish()
    ? `${shopTime(slot.quotaDate, 'DD MMMM')} ${hours(slot)} ${weekday}`
    : `${shopTime(slot.quotaDate, 'YYYY年MM月DD日')} ${weekday} ${hours(slot)}`;
}

/**
 * The chosen slot is that of the whole screen, so a day may receive one that belongs to another
 * day and then highlights nothing.
 */
interface DayProps {
  day: DateSlot;
  chosen?: TimeSlot;
  choose: (slot: TimeSlot) => void;
  isPickupInStore?: boolean;
}

function Day({ day: { key, value }, chosen, choose, isPickupInStore }: DayProps) {
  const weekday = shopTime(key, 'ddd');
  const date = shopTime(key, 'DD/M');
  // Tested on the untranslated abbreviation, where Sat and Sun are the ones that begin with S. The
  // translated weekday would not work here.
  const isWeekend = weekday.startsWith('S');
  const slots = value?.slots ?? [];
  // Comparing IDs is enough for the highlight, because the chosen slot is itself taken from the
  // current list.
  return (
    <View
      {...testID(TestIds.checkoutViewDeliveryTimeSlot)}
      role="radiogroup"
      accessibilityLabel={`${I18n.textOf(weekday)} ${date}`}
      style={styles.day}
    >
      <Text
        {...testID(TestIds.checkoutTextDeliveryTimeSlotDateTimeLabel)}
        style={[styles.date, isWeekend && styles.red]}
      >
        {I18n.textOf(weekday)}
        {'\n'}
        {date}
      </Text>
      <View style={styles.slots}>
        {slots.map((slot) => (
          <TagLargeShadow
            key={slot.id}
            isFull={!isOpen(slot)}
            isAvail={isOpen(slot)}
            startTime={shopTime(slot.startDate, 'HH:mm')}
            endTime={shopTime(slot.endDate, 'HH:mm')}
            active={slot.id === chosen?.id}
            rowLength={slots.length}
            isPickupInStore={isPickupInStore}
            onPress={() => choose(slot)}
          />
        ))}
      </View>
    </View>
  );
}

/** Lets the shopper choose when the cart is to come, or to be ready. */
export default function TimeslotSelect() {
  const { params } = useRoute<RouteProp<RouteParams, 'CCSTimeslotSelect' | 'TimeslotSelect'>>();
  const { comeFrom, onSelectTimeSlot, selectedTimeslot, isPickupInStore, fromAddressBk } = params;
  const navigation = useAppNavigation();
  const days = useSelector(({ cart }: RootState) => cart.timeslotList) ?? [];
  const isLoading = useSelector(({ cart }: RootState) => cart.fetchingTimeslot);
  // Kept here and set by the callbacks of the request, while the list and the loading flag come
  // from the store.
  const [hasFailed, setHasFailed] = useState(false);
  const [tapped, setTapped] = useState<TimeSlot>();

  const load = () => {
    // Builds the two callbacks. Success also clears an earlier failure, which is what brings the
    // list back after a retry.
    const ended = (isFailure: boolean) => () => setHasFailed(isFailure);
    AppStore.dispatch(CartActions.getTimeslotList({ showError: true }, ended(false), ended(true)));
  };
  // Decided once, on the first render. The checkout reloads even if a list is there; other callers
  // load only if it is empty and they don't come from the address book. As state, the answer
  // doesn't change when the list fills or empties later, so the effect doesn't load again.
  const [isNeeded] = useState(comeFrom === 'checkout' || (!fromAddressBk && !days.length));
  useEffect(() => {
    if (isNeeded) load();
  }, [isNeeded]);

  // What was tapped or chosen before may have gone with a newer list.
  const open = slotsOf(days).filter(isOpen);
  // A tap outranks the slot passed in. If the tapped slot has closed but the passed one is still
  // open, the choice falls back to the latter and no notice appears.
  const wanted = open.find((slot) => isSame(slot, tapped)) ?? open.findLast((slot) => isSame(slot, selectedTimeslot));
  // With nothing wanted, the first open slot with a quota above 0 is preselected. A missing quota
  // counts as 0, so the result may be undefined, which disables the confirm button.
  const chosen = wanted ?? open.find(({ quota = 0 }) => quota > 0);
  // True only if something had been chosen and no open slot matches it. A first visit without a
  // choice shows no notice.
  const hasGone = !wanted && Boolean(tapped ?? selectedTimeslot?.id);

  const confirm = () => {
    if (!chosen) return;
    // For the address flow this screen neither logs nor navigates and leaves what follows to the
    // callback. Otherwise it goes back first and then calls the callback.
    if (comeFrom !== 'address') {
      FAEventLogger.sendConfirmTimeslotEventLog();
      navigation.goBack();
    }
    // Hands over a copy with the display text added, so the slot in the store stays unchanged.
    onSelectTimeSlot?.({ ...chosen, displayTime: displayTime(chosen) });
  };

  // The order of the checks matters. Loading comes first because hasFailed stays true during a
  // retry, and failure comes before the list so that the retry button is shown instead of older
  // slots.
  const body = () => {
    if (isLoading) return <HomeLoading />;
    if (hasFailed) return <NetErrorButton onPress={load} />;
    if (!days.length) return <EmptyList emptyWord={I18n.t('emptyList.noTimeslotYet')} />;
    return (
      <>
        <ScrollView contentContainerStyle={styles.days}>
          {hasGone && (
            <Text role="alert" style={styles.gone}>
              {I18n.t('checkout$.theSelectedIsFull')}
            </Text>
          )}
          {days.map((day) => (
            <Day key={day.key} day={day} chosen={chosen} choose={setTapped} isPickupInStore={isPickupInStore} />
          ))}
        </ScrollView>
        <HalfRoundButton title={I18n.t('confirm')} disabled={!chosen} onPress={confirm} style={styles.confirm} />
      </>
    );
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('checkout$.deliveryTimeslot')} />
      <View style={styles.body}>{body()}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  body: { flex: 1, backgroundColor: palette.page },
  days: { width: '100%', maxWidth: 720, alignSelf: 'center', paddingTop: 15, paddingBottom: 90 },
  gone: { ...textStyles.body, paddingHorizontal: 16, paddingBottom: 12, color: palette.alert },
  day: { flexDirection: 'row', alignItems: 'center', marginBottom: 6 },
  date: { ...textStyles.label, width: 64, textAlign: 'center' },
  red: { color: palette.alert },
  slots: { flex: 1, flexDirection: 'row', flexWrap: 'wrap' },
  confirm: { backgroundColor: palette.brand },
});
