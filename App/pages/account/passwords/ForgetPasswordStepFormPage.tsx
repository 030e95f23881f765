/*
 * Drives a password reset that can span two instances of the same route. The first instance loads
 * a form that identifies the member, submits it and, for e-mail and phone number, asks for a
 * one-time code; it then hands over the collected values and pushes the route again with
 * `CASE_THREE_RESET_PASSWORD`. The second instance shows the step for the new password and sends
 * it along with those values. The deep-link case finishes within one instance. `FormView` reports
 * the form and its first error into refs, which `confirm` reads before `submitForm` chooses the
 * path by `actionCase`.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { alertError } from '@/components/popup/alerts';
import { FormViewOtpModal } from '@/forms/codes/FormViewOtpModal';
import { useOneTimeCode } from '@/forms/codes/useOneTimeCode';
import { type FormHandle, FormView } from '@/forms/FormView';
import { getStepData } from '@/forms/FormViewHelpers';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import type { FormDefinition } from '@/services/forms/records';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { submitFormStep } from '@/store/forms/submitFormStep';
import { handOverSecrets, useHandedOverSecrets } from '@/utils/account/handOverSecrets';
import { TestIds, testID } from '@/utils/testIds';
import { alertFailure } from '../alertFailure';
import { pageStyles } from '../pageStyles';
import {
  CASE_FOUR_RESET_PASSWORD_BY_PHONE_NUMBER,
  CASE_FOUR_RESET_PASSWORD_DEEP_LINK,
  CASE_ONE_EMAIL,
  CASE_THREE_RESET_PASSWORD,
} from './cases';
import { requestPasswordCode, type Recipient } from './requestPasswordCode';
import { alertIfUnclear, alertPasswordSaved } from './savePassword';

const ROUTE = 'ForgetPasswordStepFormPage';
/** Error code for members who have to finish the upgrade of their membership before they can reset the password. */
const NEEDS_UPGRADE = 'K7D1045';

/**
 * Whatever is neither the reset step nor the e-mail case gets the SMS tag, and that includes the
 * deep link.
 */
const tagOf = (actionCase: number) => {
  if (actionCase === CASE_THREE_RESET_PASSWORD) return UxcamEventNames.RESET_PASSWORD;
  return actionCase === CASE_ONE_EMAIL
    ? UxcamEventNames.FORGET_PASSWORD_BY_EMAIL
    : UxcamEventNames.FORGET_PASSWORD_BY_SMS;
};

const noop = () => {};

/** Resets a password: first this page identifies the member, then it opens again for the new password. */
export default function ForgetPasswordStepFormPage() {
  const { params } = useRoute<RouteProp<RouteParams, typeof ROUTE>>();
  const { actionCase } = params;
  // The deep link has a fixed form, whatever `formId` its params carry. The other cases take the
  // id from the params, and `openResetForm` passes the same id on, so both instances work on one
  // form at different steps: 0 first, then 2.
  const formId = actionCase === CASE_FOUR_RESET_PASSWORD_DEEP_LINK ? 'mobileResetPasswordForm' : params.formId;
  const isLast = actionCase === CASE_THREE_RESET_PASSWORD;
  const nowStep = isLast ? 2 : 0;
  const { recovery } = useHandedOverSecrets(ROUTE);
  const navigation = useAppNavigation();
  useEffect(() => UxcamService.setScreenTag(tagOf(actionCase)), [actionCase]);

  // Serves as the `key` of `FormView`. A retry raises it from 0 to 1 while clearing `hasFailed`,
  // so React mounts a fresh form that starts its initialisation anew.
  const [tries, setTries] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  const [isSubmitError, setSubmitError] = useState(false);
  // Refs, not state: typing must not re-render the whole page.
  const filledForm = useRef<FormDefinition>(undefined);
  // Holds the latest message from `validErrorMsg`. Undefined means that no error is reported, and
  // `confirm` relies on that to let the form through.
  const firstError = useRef<string>(undefined);
  const view = useRef<FormHandle>(null);

  // A late answer must not navigate away from a page that was opened meanwhile.
  function handleError(error: unknown) {
    // A rejection may carry null or undefined, which cannot be destructured, hence the empty
    // object. One matching entry among several errors is enough to open the upgrade page, and the
    // general alert is then skipped.
    const { data } = (error ?? {}) as Partial<ApiError>;
    if (data?.errors?.some(({ msgCode }) => msgCode === NEEDS_UPGRADE)) {
      navigation.singlePush('CF1_FORCE_UPGRADE', {});
      return;
    }
    alertFailure(error);
  }
  // The hand-over has to come before the push, because the new instance asks for `recovery` as it
  // renders. The route params carry just the form id and the case, which keeps the member's values
  // and the code out of the navigation state.
  function openResetForm(verifiedValues: object) {
    if (!navigation.isFocused()) return;
    handOverSecrets(ROUTE, { recovery: verifiedValues });
    navigation.push(ROUTE, { formId, actionCase: CASE_THREE_RESET_PASSWORD });
  }
  const leave = () =>
    alertPasswordSaved(() => {
      if (!navigation.isFocused()) return;
      if (AppStore.getState().base.isLogin) {
        // Logged-in members return to `UpgradeCashleaf`, which had opened `ForgotPassword`.
        navigation.popTo('ForgotPassword');
        navigation.goBack();
      } else navigation.popTo('Login');
    });
  // `request` reads this ref when the code is requested, so `submitForm` must fill it before
  // calling `requestCode`. State would not do: a value set there only becomes visible to the next
  // render's closure.
  const recipient = useRef<Recipient>({});
  const code = useOneTimeCode({
    request: () => requestPasswordCode(recipient.current),
    onFailure: handleError,
  });

  async function submitForm(form: FormDefinition) {
    const [step = {}, formData = {}] = getStepData(form, nowStep);
    // Sends to the address of the whole form, not to that of a single step. `recovery` is spread
    // last and wins over form fields of the same name; in an instance that received none, the
    // spread adds nothing.
    const sendAll = () =>
      submitFormStep(formData.requestMethod, formData.api ?? '', { ...formData.params, ...recovery });
    // Errors of the last step go to `alertIfUnclear` and not directly to `handleError`. Its result
    // takes the place of the answer, so the page is left only if that value is truthy.
    if (isLast) {
      if (await sendAll().catch(alertIfUnclear)) leave();
      return;
    }
    const { api = '', params: values = {} } = step;
    await submitFormStep('POST', api, values);
    // The step has already been posted once without a code, so a refusal at that point stops the
    // flow before any code is requested. After the code is entered, the same address gets the same
    // values plus `otpVerify`, and only then does the reset form open. No `otpVerify` means there
    // is nothing to verify, and the member stays on this page.
    if (actionCase === CASE_ONE_EMAIL || actionCase === CASE_FOUR_RESET_PASSWORD_BY_PHONE_NUMBER) {
      recipient.current = values;
      const otpVerify = await code.requestCode();
      if (!otpVerify) return;
      const verifiedValues = { ...values, otpVerify };
      await submitFormStep('POST', api, verifiedValues);
      openResetForm(verifiedValues);
      return;
    }
    await sendAll();
    if (actionCase === CASE_FOUR_RESET_PASSWORD_DEEP_LINK) leave();
    else openResetForm(values);
  }
  // The error flag is set before the check so that `FormView` learns of the attempt even when
  // nothing is sent. A form that has not loaded yet has no message of its own, so the general
  // 'fill all' text is shown instead.
  const confirm = useSingleFlight(async () => {
    Keyboard.dismiss();
    FAEventLogger.sendChangePasswordEventLog();
    setSubmitError(true);
    if (!filledForm.current || firstError.current) {
      view.current?.goToError();
      alertError({ content: firstError.current ?? I18n.t('forget_password_fill_all') });
      return;
    }
    await submitForm(filledForm.current).catch(handleError);
  });

  return (
    <View style={pageStyles.page}>
      <PrimaryHeader
        title={I18n.t(isLast ? 'password$.resetPwd' : 'password$.forgotPwd')}
        extraComponent={<HeaderBackground type="lmtLightBlue" />}
      />
      <ScrollView
        {...testID(TestIds.viewForgetPw)}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={pageStyles.content}
      >
        {isLast && <Text style={pageStyles.tip}>{I18n.t('password$.inputPwdTip')}</Text>}
        {hasFailed ? (
          <NetErrorButton
            style={[pageStyles.card, pageStyles.retry]}
            onPress={() => {
              setFailed(false);
              setTries(tries + 1);
            }}
          />
        ) : (
          <View ref={(view) => UXCam.occludeSensitiveView(view)} style={pageStyles.card}>
            <FormView
              key={tries}
              ref={view}
              formId={formId}
              nowStep={nowStep}
              isScrollable={false}
              onSubmit={() => void confirm()}
              isSubmitError={isSubmitError}
              onFormInitFailure={() => setFailed(true)}
              onFormInitSuccess={(form) => {
                // Stored on load as well as on change; otherwise a form submitted without any edit
                // would count as not loaded.
                filledForm.current = form;
              }}
              onChange={(form) => {
                filledForm.current = form;
              }}
              isSuccess={noop}
              validErrorMsg={(error) => {
                firstError.current = error;
              }}
            />
          </View>
        )}
      </ScrollView>
      {!hasFailed && (
        <HalfRoundButton
          title={I18n.t(isLast ? 'ok' : 'forgotPassword.getVerificationCode')}
          onPress={() => void confirm()}
        />
      )}
      {code.popup && <FormViewOtpModal {...code.popup} />}
    </View>
  );
}
