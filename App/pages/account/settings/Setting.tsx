/*
 * Builds the settings screen from lists of rows, which SettingCard draws. Login state from the
 * store decides whether the profile row, the biometrics card and the logout button appear, and
 * feature flags add further rows. The biometrics row has a card of its own because it also depends
 * on an asynchronous question to the device, so it can appear after the rest. A callback from the
 * route's params passes through the first card to the language row.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { isSensorAvailable } from '@/platform/biometrics';
import type { Sensor } from '@/platform/biometrics/sensor';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { linkToScreen, SettingCard, type SettingRow } from './SettingRows';

/**
 * A function and not a constant, so that the login state and the feature flags are read at each
 * render. The spread of an empty list leaves a row out without a gap, which keeps the index and
 * length right for the dividers.
 */
const rowsFor = (isMember: boolean): SettingRow[] => [
  { title: 'mySetting.language', theme: 'language' },
  ...(isMember ? [{ title: 'mySetting.updateProfile', ...linkToScreen('MyProfile') }] : []),
  { title: 'mySetting.contactUs', ...linkToScreen('ContactUs') },
  { title: 'mySetting.pushNotification', theme: 'pushNotification' },
  { title: 'mySetting.storeLocator', ...linkToScreen('StoreLocator') },
  { title: 'mySetting.FAQ', ...linkToScreen('Protocol', { type: 'faq' }) },
  { title: 'mySetting.tutorial', ...linkToScreen('WebviewTutorial') },
  { title: 'mySetting.feedback', ...linkToScreen('FeedbackForm') },
  ...(FeatureFlags.enableCorporateBuyPage()
    ? [{ title: 'mySetting.corporatePurchase', ...linkToScreen('CorporatePurchase') }]
    : []),
  { title: 'mySetting.aboutUs', ...linkToScreen('AboutUs') },
  ...(FeatureFlags.isEnableOneTrust() ? [{ title: 'mySetting.cookiesSetting', theme: 'Cookies' as const }] : []),
];

/**
 * The keys are the values of `biometryType`, with `Biometrics` also serving as the fallback when
 * the device names no type.
 */
const sensorTitles = { TouchID: 'mySetting.touchID', FaceID: 'mySetting.faceID', Biometrics: 'mySetting.biometrics' };

/** The row for biometric login, on phones that support it. */
function useBiometricsRow(isLogin: boolean): SettingRow[] {
  // Needs both a login and the shop's configuration. While the configuration is not loaded, the
  // optional chaining gives undefined, which counts as not offered.
  const isOffered = useSelector(
    ({ base }: RootState) => isLogin && Boolean(base.buConfig?.LOGIN?.IS_BIOMETRICS_ENABLED),
  );
  // Undefined until the device has answered, and it stays so if the check fails.
  const [sensor, setSensor] = useState<Sensor>();
  useEffect(() => {
    // The device is asked only if the row could be shown. A rejected check is swallowed on
    // purpose: the row just stays hidden.
    if (isOffered) isSensorAvailable().then(setSensor, () => {});
  }, [isOffered]);
  // `isOffered` is checked again here because the sensor's answer stays in the state after a
  // logout.
  if (!isOffered || !sensor?.available) return [];
  return [{ title: sensorTitles[sensor.biometryType ?? 'Biometrics'], theme: 'biometrics' }];
}

/** The app's settings, and links to more information about the shop. */
export default function Setting() {
  // The screen can be opened without params, and then there is no callback.
  const { params = {} } = useRoute<RouteProp<RouteParams, 'Setting'>>();
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const biometrics = useBiometricsRow(isLogin);
  // The device ID is read from the store at the time of the press, so the screen need not
  // subscribe to it.
  const logOut = () => {
    UxcamEvents.logoutEvent();
    AppStore.dispatch(BaseActions.logout(AppStore.getState().base.deviceId));
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('mySetting.setting')} style={styles.header} />
      <ScrollView contentContainerStyle={styles.content}>
        <SettingCard rows={rowsFor(isLogin)} callback={params.callback} />
        {biometrics.length > 0 && <SettingCard rows={biometrics} />}
        {isLogin && (
          <Touchable {...testID(TestIds.btnLogout)} onPress={logOut} style={styles.logout}>
            <Text style={styles.logoutText}>{I18n.t('mySetting.logout')}</Text>
          </Touchable>
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  header: { backgroundColor: palette.card },
  content: { ...centeredColumn, gap: 8, padding: 12, paddingBottom: 32 },
  logout: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 16,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 25,
    backgroundColor: palette.card,
  },
  logoutText: { ...textStyles.button, color: palette.brand },
});
