import { Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { testID } from '@/utils/testIds';
import { pill } from './pill';
import { SMSCountDownButton } from './SMSCountDownButton';

export interface ResendProps {
  /** Tells one code from the next: each has a waiting time of its own. */
  sent: string | number;
  /** How long (ms) no other code can be asked for. */
  otpTimespan?: number;
  /** The waiting time is over, so another code can be asked for. */
  isEnableResend?: boolean;
  endSMSCountDown: () => void;
  onRequestOtpToken: () => void;
}

/** Asks for another code, or says when that will be possible. */
export const ResendButton = ({
  sent,
  otpTimespan = 0,
  isEnableResend = false,
  endSMSCountDown,
  onRequestOtpToken,
  id,
}: ResendProps & { id?: string }) =>
  isEnableResend ? (
    <Touchable {...testID(id)} onPress={onRequestOtpToken} style={pill.frame}>
      <Image source={Images.icon_refresh} style={pill.icon} />
      <Text style={pill.text}>{I18n.t('verifyCode.sentAgain')}</Text>
    </Touchable>
  ) : (
    <SMSCountDownButton key={`${sent} ${otpTimespan}`} smsTimespan={otpTimespan} endSMSCountDown={endSMSCountDown} />
  );
