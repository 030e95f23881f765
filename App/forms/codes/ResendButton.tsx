import { Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { testID } from '@/utils/testIds';
import { pillStyles } from './pillStyles';
import { SMSCountDownButton } from './SMSCountDownButton';

export interface ResendProps {
  /** Identifies the code: each new one restarts the countdown. */
  codeKey: string | number;
  /** Time (ms) until another code can be requested. */
  otpTimespan?: number;
  /** The countdown is over, so another code can be requested. */
  isEnableResend?: boolean;
  endSMSCountDown: () => void;
  onRequestOtpToken: () => void;
}

/** Requests another code, or shows a countdown until that is possible. */
export const ResendButton = ({
  codeKey,
  otpTimespan = 0,
  isEnableResend = false,
  endSMSCountDown,
  onRequestOtpToken,
  id,
}: ResendProps & { id?: string }) =>
  isEnableResend ? (
    <Touchable {...testID(id)} onPress={onRequestOtpToken} style={pillStyles.frame}>
      <Image source={Images.icon_refresh} style={pillStyles.icon} />
      <Text style={pillStyles.text}>{I18n.t('verifyCode.sentAgain')}</Text>
    </Touchable>
  ) : (
    <SMSCountDownButton key={`${codeKey} ${otpTimespan}`} smsTimespan={otpTimespan} endSMSCountDown={endSMSCountDown} />
  );
