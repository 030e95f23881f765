import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Division } from '@/components/kit/Lines';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { CCSDeliveryTimeslot } from '@/components/times/CCSDeliveryTimeslot';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import { shownTimeslot } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { formatPhoneNumber } from '@/utils/account/contacts';
import { TestIds, testID } from '@/utils/testIds';
import { needsTimeslot } from '../placing/order';
import { AddressSkeleton, PickUpStore, useRecipient } from './PickUpParts';

/** Store, recipient and timeslot of an order to collect. The timeslot was chosen on the cart page. */
export function CCSDeliveryAddressCNC({ isLoading }: { isLoading: boolean }) {
  const navigation = useAppNavigation();
  const recipient = useRecipient();
  const slot = useSelector(shownTimeslot);
  const hasTime = useSelector(({ cart }: RootState) => isLoading || needsTimeslot(cart.currentCart));
  const isPickupInStore = useSelector(
    ({ cart }: RootState) => cart.currentCart.deliveryMode?.code === 'PICKUP_IN_STORE',
  );
  const editRecipient = () => {
    recipient.takeFromCart();
    navigation.singlePush('RecipientInformation');
  };
  return (
    <View style={styles.section}>
      {isLoading ? (
        <>
          <AddressSkeleton />
          <AddressSkeleton />
        </>
      ) : (
        <>
          <PickUpStore logo="smallLogo" />
          <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.box}>
            <View style={styles.row}>
              <Text {...testID(TestIds.receiveName)} style={styles.name}>
                {recipient.name}
              </Text>
              <Touchable
                {...testID(TestIds.editReceiveInfo)}
                accessibilityLabel={`${I18n.t('edit')}, ${I18n.t('checkout$.recipientInformation')}`}
                visibleSize={20}
                onPress={editRecipient}
              >
                <Text style={styles.link}>{I18n.t('edit')}</Text>
              </Touchable>
            </View>
            <Text {...testID(TestIds.receiveMobile)} style={styles.text}>
              {formatPhoneNumber(recipient.mobileNumber, recipient.countryCode)}
            </Text>
          </View>
        </>
      )}
      <Division />
      <View style={styles.time}>
        {hasTime && (
          <CCSDeliveryTimeslot disableTimeSlot selectedDeliveryTimeSlot={slot} isPickupInStore={isPickupInStore} />
        )}
        <Text {...testID(TestIds.infoDesc)} style={styles.note}>
          {I18n.t('checkout$.recipientInformationDesc')}
        </Text>
      </View>
      <Division />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingTop: 12 },
  box: { gap: 4, marginBottom: 12, padding: 12, borderRadius: 8, backgroundColor: palette.page },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...textStyles.label, flex: 1 },
  link: textStyles.link,
  text: textStyles.body,
  time: { paddingVertical: 12 },
  note: textStyles.caption,
});
