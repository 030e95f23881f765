import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { palette, textStyles } from '@/components/theme';
import { I18n, type TextKey } from '@/i18n';
import { Images } from '@/images';
import { isSensorAvailable } from '@/platform/biometrics';
import type { Sensor } from '@/platform/biometrics/sensor';
import { promptBiometrics } from '@/store/account/biometricPopups';
import type { LoginScreenParams } from '@/store/account/continueAfterLogin';
import { onCashleafBiometricLogin } from '@/store/account/LoginUtils';
import type { RootState } from '@/store/reducers';

const LOOKS: Readonly<Record<NonNullable<Sensor['biometryType']>, { title: TextKey; icon?: typeof Images.loginTid }>> =
  {
    TouchID: { title: 'mySetting.touchID', icon: Images.loginTid },
    FaceID: { title: 'mySetting.faceID', icon: Images.loginFid },
    Biometrics: { title: 'mySetting.biometrics_login' },
  };

/** If biometric login is set up, the check starts immediately; the button repeats it. */
export function BiometricLogin({ back, rememberMe }: { back: LoginScreenParams; rememberMe: boolean }) {
  const isAllowed = useSelector(
    ({ base, biometrics }: RootState) =>
      base.buConfig?.LOGIN?.IS_BIOMETRICS_ENABLED === true && Boolean(biometrics.linkedAccount),
  );
  const [sensor, setSensor] = useState<Sensor>({ available: false });
  const logIn = useSingleFlight(async () => {
    Keyboard.dismiss();
    if (await promptBiometrics()) await onCashleafBiometricLogin({ ...back, rememberMe });
  });
  const offerLogin = useEffectEvent(() => {
    isSensorAvailable().then(setSensor, () => {});
    if (isAllowed) void logIn();
  });
  useEffect(() => offerLogin(), []);

  if (!isAllowed || !sensor.available) return null;
  const { title, icon } = LOOKS[sensor.biometryType ?? 'Biometrics'];
  return (
    <Touchable onPress={() => void logIn()} style={styles.button}>
      {icon && <Image source={icon} color={palette.onDark} style={styles.icon} />}
      <Text style={textStyles.button}>{I18n.t(title)}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginTop: 12,
    borderRadius: 24,
    backgroundColor: palette.brand,
  },
  icon: { width: 25, height: 25 },
});
