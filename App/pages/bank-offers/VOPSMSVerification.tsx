import { useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useIfMounted } from '@/components/kit/useIfMounted';
import { alertError } from '@/components/popup/alerts';
import { textStyles } from '@/components/theme';
import { ResendButton } from '@/forms/codes/ResendButton';
import { VerificationCodeInput } from '@/forms/fields/VerificationCodeInput';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { UXCam } from '@/platform/sdk/uxcam';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import type { RootState } from '@/store/reducers';
import { TestIds } from '@/utils/testIds';
import { bankPageStyles, smallPrintStyle } from './bankPageStyles';
import { CardLinkingPage } from './card-offer/CardLinkingPage';
import { alertVopError, CARD_LINKING_FAILED, vopErrorInterceptor } from './card-offer/errors';
import { requestCardLinkingCode } from './card-offer/requestCardLinkingCode';
import { isFromCheckout } from './card-offer/wayBack';

const PAGE = 'VOPSMSVerification';
const LENGTH = 6;
/** Delay (ms) before another code can be requested. */
const RESEND_DELAY = 90_000;
/** Delay (ms) that lets the keyboard close first. */
const LEAVING = 1000;

/** Asks for the verification code that proves that the card is the member's. */
export default function VOPSMSVerification() {
  const navigation = useAppNavigation();
  const mobile = useSelector(({ base }: RootState) => base.profileInfo?.defaultAddress?.mobileNumber ?? '');
  const [passphrase, setPassphrase] = useState('');
  const [tries, setTries] = useState(0);
  const [sentAt, setSentAt] = useState(0);
  const [isEnableResend, setEnableResend] = useState(false);
  const { ifMounted, end } = useIfMounted();
  const request = useRef<() => void>(undefined);
  useEffect(() => () => request.current?.(), []);

  const [isLeaving, setLeaving] = useState(false);
  useEffect(() => {
    if (!isLeaving) return undefined;
    const timer = setTimeout(
      () => NavigationService.popTo(isFromCheckout() ? 'VOPEnrolCard' : 'VOPPromotionDetail'),
      LEAVING,
    );
    return () => clearTimeout(timer);
  }, [isLeaving]);
  const goBack = () => {
    end();
    request.current?.();
    Keyboard.dismiss();
    setLeaving(true);
  };

  const sendAgain = () => {
    setEnableResend(false);
    request.current?.();
    request.current = requestCardLinkingCode({
      page: PAGE,
      comeFrom: 'SMSVerify',
      onSent: () => setSentAt(Date.now()),
      onFailure: () => setEnableResend(true),
    });
  };
  const submit = ifMounted(() => {
    if (passphrase.length !== LENGTH) {
      alertError({ content: mapHybrisErrorCodeToMessage('VOP_OTP_INPUT_ERROR') });
      return;
    }
    const { token } = AppStore.getState().vop.otpRequest;
    AppStore.dispatch(
      VopActions.checkVopOTP(
        { passphrase, token },
        ifMounted(() => navigation.replace('VOPEnrolSuccess')),
        ifMounted((error) => {
          const code = (error as ApiError).data?.errors?.[0]?.msgCode;
          if (!code || vopErrorInterceptor(code, PAGE) === 'callApiAgain') alertVopError(CARD_LINKING_FAILED);
        }),
        () => {
          setPassphrase('');
          setTries((previous) => previous + 1);
        },
      ),
    );
  });

  return (
    <CardLinkingPage title={I18n.t('vop.smsVerifyTitle')} onBack={goBack}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={bankPageStyles.content}>
        <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.code}>
          <Text style={bankPageStyles.text}>{I18n.t('vop.smsDesc')}</Text>
          {!!mobile && <Text style={styles.mobile}>{`****${mobile.slice(4)}`}</Text>}
          <VerificationCodeInput
            key={tries}
            label={I18n.t('citiPoint.verifyIdentity_code')}
            onCodeChange={(code) => {
              setPassphrase(code);
              if (code.length === LENGTH) Keyboard.dismiss();
            }}
          />
        </View>
        <Text style={smallPrintStyle}>{I18n.t('vop.smsExpire')}</Text>
        <View style={styles.again}>
          <Text style={bankPageStyles.text}>{I18n.t('vop.smsNoReceice')}</Text>
          <ResendButton
            id={TestIds.btnVoppromotionVopsmsverificationTouchableWithoutFeedback1}
            codeKey={sentAt}
            otpTimespan={RESEND_DELAY}
            isEnableResend={isEnableResend}
            endSMSCountDown={() => setEnableResend(true)}
            onRequestOtpToken={sendAgain}
          />
        </View>
      </ScrollView>
      <ButtonGroup
        confirmTitle={I18n.t('submit')}
        confirmID={TestIds.btnVoppromotionVopsmsverificationTouchableOpacity2}
        clickConfirm={submit}
      />
    </CardLinkingPage>
  );
}

const styles = StyleSheet.create({
  code: { width: '100%', maxWidth: 360, alignSelf: 'center', gap: 16 },
  mobile: { ...textStyles.heading, textAlign: 'center' },
  again: { alignItems: 'center', gap: 12 },
});
