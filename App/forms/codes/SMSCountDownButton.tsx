import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { pill } from './pill';

const SECOND = 1000;
const twoDigits = (value: number) => String(value).padStart(2, '0');

interface Props {
  /** How long (ms) no other code can be asked for. Read once. */
  smsTimespan: number;
  endSMSCountDown: () => void;
}

/** Takes the place of the button that asks for another code, until there may be one. */
export function SMSCountDownButton({ smsTimespan, endSMSCountDown }: Props) {
  // By the clock, because timers stand still while the shopper reads the message in another app.
  const [end] = useState(() => Date.now() + Math.floor(smsTimespan / SECOND) * SECOND);
  const [left, setLeft] = useState(() => Math.floor(smsTimespan / SECOND));
  const tellEnd = useEffectEvent(endSMSCountDown);
  useEffect(() => {
    const timer = setInterval(() => {
      const seconds = Math.round((end - Date.now()) / SECOND);
      if (seconds >= 0) {
        setLeft(seconds);
        return;
      }
      clearInterval(timer);
      tellEnd();
    }, SECOND);
    return () => clearInterval(timer);
  }, [end]);

  const time = `${twoDigits(Math.floor(left / 60))}:${twoDigits(left % 60)}`;
  return (
    <View accessible accessibilityLabel={I18n.t('verifyCode.wait', { n: time })} style={[pill.frame, styles.dimmed]}>
      <Image source={Images.icon_time} style={pill.icon} />
      <Text style={[pill.text, styles.time]}>{time}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  dimmed: { opacity: 0.5 },
  // Digits of one width don't make the pill tremble.
  time: { ...textStyles.label, fontVariant: ['tabular-nums'] },
});
