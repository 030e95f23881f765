import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { pillStyles } from './pillStyles';

const SECOND = 1000;
const twoDigits = (value: number) => String(value).padStart(2, '0');

interface Props {
  /** Time (ms) until another code can be requested. Only read on mount. */
  smsTimespan: number;
  endSMSCountDown: () => void;
}

/** Countdown that replaces the resend button until another code can be requested. */
export function SMSCountDownButton({ smsTimespan, endSMSCountDown }: Props) {
  // Based on the clock, because timers pause while the shopper reads the message in another app.
  const [end] = useState(() => Date.now() + Math.floor(smsTimespan / SECOND) * SECOND);
  const [secondsLeft, setSecondsLeft] = useState(() => Math.floor(smsTimespan / SECOND));
  const tellEnd = useEffectEvent(endSMSCountDown);
  useEffect(() => {
    const timer = setInterval(() => {
      const seconds = Math.round((end - Date.now()) / SECOND);
      if (seconds >= 0) {
        setSecondsLeft(seconds);
        return;
      }
      clearInterval(timer);
      tellEnd();
    }, SECOND);
    return () => clearInterval(timer);
  }, [end]);

  const time = `${twoDigits(Math.floor(secondsLeft / 60))}:${twoDigits(secondsLeft % 60)}`;
  return (
    <View
      accessible
      accessibilityLabel={I18n.t('verifyCode.wait', { n: time })}
      style={[pillStyles.frame, styles.dimmed]}
    >
      <Image source={Images.icon_time} style={pillStyles.icon} />
      <Text style={[pillStyles.text, styles.time]}>{time}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  dimmed: { opacity: 0.5 },
  // Digits of equal width keep the pill from changing its width every second.
  time: { ...textStyles.label, fontVariant: ['tabular-nums'] },
});
