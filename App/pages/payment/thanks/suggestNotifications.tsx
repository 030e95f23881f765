/*
 * Asks the shopper in a popup to turn on notifications, and opens the system settings if they
 * agree. Before that, it checks the app's own setting, the stored choice not to be asked again and
 * the system permission. A variable limits the question within a run, while the checkbox's choice
 * is kept on the device for later runs.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CheckBox } from '@/components/kit/CheckBox';
import { Image } from '@/components/kit/image';
import { askForConfirmation } from '@/components/popup/alerts';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { checkNotifications } from '@/platform/permissions/facility';
import { openSettings } from '@/platform/permissions/system';
import { DeviceStore } from '@/platform/storage';
import AppStore from '@/store/AppStore';
import { TestIds, testID } from '@/utils/testIds';

const KEY = 'ShowNotificationPopup';

function Question() {
  const [isLast, setIsLast] = useState(false);
  return (
    <View {...testID(TestIds.viewNotiPopupContent)} style={styles.content}>
      <Text {...testID(TestIds.txtNotiPopupContent)} style={styles.text}>
        {I18n.t('delivery.notificationPopupContent')}
      </Text>
      <CheckBox
        name={I18n.t('delivery.notificationPopupRemark')}
        checked={isLast}
        change={(_, checked) => {
          setIsLast(checked);
          // Stores the opposite of the tick: ticking writes 'false', which stops later popups, and
          // unticking writes 'true'. It is saved at once, so it counts whichever button closes the
          // popup.
          void DeviceStore.setItem(KEY, String(!checked));
        }}
      />
    </View>
  );
}

let wasAsked = false;

/** Suggests turning on notifications about the order's delivery, once per run of the app. */
export async function suggestNotifications() {
  // Returning here leaves `wasAsked` unset, so a later call in the same run can still ask.
  if (wasAsked || !AppStore.getState().base.notificationEnable || (await DeviceStore.getItem(KEY)) === 'false') return;
  // Set before the permission is checked, so a permission already granted also ends the matter for
  // this run.
  wasAsked = true;
  if ((await checkNotifications()) === 'granted') return;
  const isAgreed = await askForConfirmation({
    maskOpacity: 0.7,
    image: <Image source={Images.orderOnItsWay} style={styles.picture} />,
    title: I18n.t('delivery.notificationPopupTitle'),
    content: <Question />,
    okText: I18n.t('delivery.notificationPopupRightButton'),
    cancelText: I18n.t('delivery.notificationPopupLeftButton'),
  });
  if (isAgreed) openSettings().catch(() => undefined);
}

const styles = StyleSheet.create({
  picture: { width: 120, height: 80, alignSelf: 'center' },
  content: { gap: 12 },
  text: { ...textStyles.body, textAlign: 'center' },
});
