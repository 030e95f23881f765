import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { getNextStepIndexByStepId, getValidationApiEndpoint } from '@/forms/fieldAccess';
import { getAllStepsRequestBody, getRequestBodyByStepIdx, getStepData } from '@/forms/FormViewHelpers';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { FormDefinition } from '@/services/forms/records';
import { createLoginContinuation, loginCashleaf, onCashleafBiometricLogin } from '@/store/account/LoginUtils';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { submitFormStep } from '@/store/forms/submitFormStep';
import SearchActions from '@/store/search/slice';
import { handOverSecrets } from '@/utils/account/handOverSecrets';
import { CashleafType, getCashleafFormIdByLoginResultType, LoginResultCodes } from '@/utils/account/LoginResultCodes';
import { StepFormPage } from './StepFormPage';
import { useTemporaryCustomer } from './useTemporaryCustomer';

const { CF1_BIND_CARD, CF2_ZODUDERI_FLAG_N, FIRST_SIGNIN } = LoginResultCodes;
type Result = typeof CF1_BIND_CARD | typeof CF2_ZODUDERI_FLAG_N | typeof FIRST_SIGNIN;

/**
 * The server stores the earlier steps of this form, so only the current step is sent, and the first one again at the
 * end.
 */
const REMEMBERED_FORM_ID = getCashleafFormIdByLoginResultType(FIRST_SIGNIN);

/** The details that a member of the loyalty programme must still provide before they can shop online. */
export default function CashleafGeneralForm() {
  const { name, params: { formId = '', loginType, ...back } = {} } = useRoute<RouteProp<RouteParams, Result>>();
  const { username = '', password, accessToken = '', profile } = useTemporaryCustomer(name);
  const navigation = useAppNavigation();
  const hasEmail = Boolean(profile.defaultAddress?.email);

  useEffect(() => {
    if (name === CF1_BIND_CARD) UxcamService.setScreenTag(UxcamEventNames.LINK_ACCOUNT);
    const isKnown = hasEmail || name === FIRST_SIGNIN;
    UxcamService.setScreenTag(UxcamEventNames[isKnown ? 'FIRST_SIGNIN' : 'FIRST_SIGNIN_WITHOUT_EMAIL']);
  }, [hasEmail, name]);

  async function finish(leave: () => void) {
    if (name === CF1_BIND_CARD) {
      const { memberNumber } = profile.loyaltyInformation ?? {};
      handOverSecrets('ThankYou', { username, password, memberNumber });
      navigation.replace('ThankYou', { ...back, type: CashleafType.LinkCard });
      return;
    }
    if (loginType === 'AUTHID') AppStore.dispatch(BaseActions.ssoTokenFirstSignin(accessToken));
    else if (loginType === 'DEVICE') await onCashleafBiometricLogin({ ...back, rememberMe: true }, leave);
    else await loginCashleaf({ ...back, userId: username, password, rememberMe: true }, leave);
    AppStore.dispatch(SearchActions.clearSearchHistory());
  }
  async function submitStep(form: FormDefinition, step: number) {
    const leave = createLoginContinuation(back);
    const isRemembered = formId === REMEMBERED_FORM_ID;
    const body = isRemembered ? getStepData(form, step)[0]?.params : getRequestBodyByStepIdx(form, step);
    const { data } = await submitFormStep('POST', getValidationApiEndpoint(form, step), body ?? {});
    const next = getNextStepIndexByStepId(form.steps, data?.nextFormStepId);
    if (next >= 0) return next;
    const requestBody = isRemembered ? getStepData(form, 0)[0]?.params : getAllStepsRequestBody(form);
    await submitFormStep(form.requestMethod, form.submit ?? '', requestBody ?? {});
    await finish(leave);
  }
  return (
    <StepFormPage
      title={I18n.t(name === CF2_ZODUDERI_FLAG_N ? 'login.firstSignIn' : 'login.linkAccount')}
      heading={I18n.t('myAccount.LinkAccountTitle')}
      formId={formId}
      defaultValues={profile}
      buttonText={I18n.t('next')}
      send={submitStep}
    />
  );
}
