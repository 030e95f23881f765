import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import HomeLoading from '@/components/kit/HomeLoading';
import { LiveRegionText } from '@/components/kit/LiveRegion';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { HalfRoundButton } from '@/components/kit/RoundButtons';
import { TagLargeShadow } from '@/components/kit/TagLargeShadow';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Popup } from '@/components/popup/Popup';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n, isEnglish } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { DateSlot, TimeSlot } from '@/services/cart/records';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { isTimeslotAvailable } from '@/utils/cart/timeslots';
import { formatShopTime } from '@/utils/dates/clock';
import { TestIds, testID } from '@/utils/testIds';

const formatTime = (date?: string) => formatShopTime(date, 'HH:mm');
const weekdayOf = (date?: string) => formatShopTime(date, 'ddd');

/** "02 March 10:00 - 12:00 (Sat)" */
export function displayTimeOf({ quotaDate, startDate, endDate }: TimeSlot, lang?: string) {
  const hours = `${formatTime(startDate)} - ${formatTime(endDate)}`;
  return isEnglish(lang)
    ? `${formatShopTime(quotaDate, 'DD MMMM')} ${hours} (${weekdayOf(quotaDate)})`
    : `${formatShopTime(quotaDate, 'YYYY年MM月DD日')} (${I18n.textOf(weekdayOf(quotaDate))}) ${hours}`;
}

/** Shows why an address has no timeslots, then opens the page where another address can be chosen. */
export const alertMsg = (navigation: Pick<ReturnType<typeof useAppNavigation>, 'navigate'>, errorCode: string) =>
  Popup.Alert({
    animationType: 'fade',
    content: mapHybrisErrorCodeToMessage(errorCode),
    onCancel(hidden) {
      hidden();
      navigation.navigate('AddressSelect', { isBilling: false });
    },
  });

const slotsOf = (days: readonly DateSlot[]) => days.flatMap(({ value }) => value?.slots ?? []);
const isSame = (one: TimeSlot, other: TimeSlot) =>
  one.id === other.id || (one.startDate === other.startDate && one.endDate === other.endDate);

/** Lets the shopper choose when the order is delivered or collected. */
export default function TimeslotSelect() {
  const { comeFrom, onSelectTimeSlot, selectedTimeslot, isPickupInStore, fromAddressBk } =
    useRoute<RouteProp<RouteParams, 'TimeslotSelect' | 'CCSTimeslotSelect'>>().params;
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const timeslotList = useSelector(({ cart }: RootState) => cart.timeslotList);
  const days = timeslotList ?? [];
  const isFetching = useSelector(({ cart }: RootState) => cart.fetchingTimeslot);
  const [pickedSlot, setPickedSlot] = useState<TimeSlot>();
  const [hasFailed, setHasFailed] = useState(false);

  const loadTimeslots = () => {
    const ended = (isFailure: boolean) => () => setHasFailed(isFailure);
    AppStore.dispatch(CartActions.getTimeslotList({ showError: true }, ended(false), ended(true)));
  };
  const loadFirst = useEffectEvent(() => {
    if (comeFrom === 'checkout' || (!days.length && !fromAddressBk)) loadTimeslots();
  });
  // In `useEffect`, the outdated timeslots would be visible for a moment.
  useLayoutEffect(() => loadFirst(), []);

  // The timeslot that the shopper chose may be missing from a newer list.
  const availableSlots = slotsOf(days).filter(isTimeslotAvailable);
  const [selectedSlot] = [pickedSlot, selectedTimeslot].flatMap(
    (choice) => (choice?.id && availableSlots.findLast((slot) => isSame(slot, choice))) || [],
  );
  const hasGone = !selectedSlot && Boolean(pickedSlot ?? selectedTimeslot?.id);
  // Only a timeslot with places left is selected automatically.
  const active = selectedSlot ?? availableSlots.find(({ quota }) => Number(quota) > 0);

  const confirmTimeslot = () => {
    if (!active) return;
    const chosen = { ...active, displayTime: displayTimeOf(active, lang) };
    if (comeFrom === 'checkout') {
      FAEventLogger.sendConfirmTimeslotEventLog();
      navigation.goBack();
    }
    onSelectTimeSlot?.(chosen);
  };

  const renderDay = ({ key, value }: DateSlot) => {
    const weekday = weekdayOf(key);
    const slots = value?.slots ?? [];
    return (
      <View
        key={key}
        {...testID(TestIds.checkoutViewDeliveryTimeSlot)}
        role="radiogroup"
        accessibilityLabel={`${I18n.textOf(weekday)} ${formatShopTime(key, 'DD/M')}`}
        style={styles.day}
      >
        <Text
          {...testID(TestIds.checkoutTextDeliveryTimeSlotDateTimeLabel)}
          maxFontSizeMultiplier={1.2}
          style={[styles.date, ['Sat', 'Sun'].includes(weekday) && styles.weekend]}
        >
          {I18n.textOf(weekday)}
          {'\n'}
          {formatShopTime(key, 'DD/M')}
        </Text>
        <View style={styles.slots}>
          {slots.map((slot) => (
            <TagLargeShadow
              key={slot.id}
              isFull={!isTimeslotAvailable(slot)}
              isAvail={isTimeslotAvailable(slot)}
              startTime={formatTime(slot.startDate)}
              endTime={formatTime(slot.endDate)}
              // Phones don't announce the group's label.
              accessibilityLabel={isTimeslotAvailable(slot) ? displayTimeOf(slot, lang) : undefined}
              active={slot.id === active?.id}
              isPickupInStore={isPickupInStore}
              rowLength={slots.length}
              onPress={() => setPickedSlot(slot)}
            />
          ))}
        </View>
      </View>
    );
  };
  const renderBody = () => {
    if (isFetching || (!timeslotList && !fromAddressBk)) return <HomeLoading />;
    if (hasFailed) return <NetErrorButton isPage onPress={loadTimeslots} />;
    if (!days.length) return <EmptyList emptyWord={I18n.t('emptyList.noTimeslotYet')} />;
    return (
      <>
        <ScrollView contentContainerStyle={[styles.content, { paddingBottom: BUTTON_HEIGHT + bottom + 16 }]}>
          {hasGone && <LiveRegionText style={styles.gone}>{I18n.t('checkout$.theSelectedIsFull')}</LiveRegionText>}
          {days.map(renderDay)}
        </ScrollView>
        <HalfRoundButton title={I18n.t('confirm')} disabled={!active} onPress={confirmTimeslot} />
      </>
    );
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('checkout$.deliveryTimeslot')}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <View style={styles.body}>{renderBody()}</View>
    </View>
  );
}

const BUTTON_HEIGHT = 70;
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, paddingVertical: 10, paddingHorizontal: 6 },
  gone: { ...textStyles.body, paddingHorizontal: 10, paddingBottom: 12, color: palette.alert },
  day: { flexDirection: 'row', gap: 4, marginBottom: 8 },
  date: { ...textStyles.label, width: 55, paddingTop: 8, textAlign: 'center' },
  weekend: { color: palette.alert },
  slots: { flex: 1, flexDirection: 'row', flexWrap: 'wrap' },
});
