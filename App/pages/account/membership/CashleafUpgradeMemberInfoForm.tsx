import { useRoute, type RouteProp } from '@react-navigation/native';
import { useMemo } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import type { VerifiedCode } from '@/forms/codes/useOneTimeCode';
import { getFormValueByFieldName, getNextStepIndexByStepId, getValidationApiEndpoint } from '@/forms/fieldAccess';
import { getAllStepsRequestBody, getRequestBodyByStepIdx } from '@/forms/FormViewHelpers';
import { asText } from '@/forms/values';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { Profile } from '@/services/account/records';
import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { FormDefinition } from '@/services/forms/records';
import BaseActions from '@/store/base/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { submitFormStep } from '@/store/forms/submitFormStep';
import { handOverSecrets } from '@/utils/account/handOverSecrets';
import { CashleafType, getCashleafFormIdByLoginResultType, LoginResultCodes } from '@/utils/account/LoginResultCodes';
import { alertIfUnclear } from '../passwords/savePassword';
import { type Contact, OtpVerifiedForm } from './OtpVerifiedForm';
import { useTemporaryCustomer } from './useTemporaryCustomer';

const { CF1_FORCE_UPGRADE_MEMBER_CARD: ROUTE } = LoginResultCodes;
const HONG_KONG = '852';

/** One-time codes are sent by SMS to Hong Kong numbers, and by e-mail to everyone else. */
const receiverOf = ({ countryCode }: Contact) =>
  countryCode.replace('+', '') === HONG_KONG
    ? ({ action: 'MEMBER_UPGRADE', type: 'SMS', field: Form.FORM_VIEW_NAME_MOBILENUMBER } as const)
    : ({ action: 'MEMBER_UPGRADE', type: 'EMAIL', field: Form.FORM_VIEW_NAME_EMAIL } as const);

const checkAccount = () =>
  dispatchAsync<unknown>((...done) =>
    BaseActions.validateCashleafAccount({}, ...done, { formId: 'cashleafForceUpgradeOTPForm', curr: 'HKD' }),
  );

/** Renews an old membership, with current details and a new password. */
export default function CashleafUpgradeMemberInfoForm() {
  const { params: { upgradeToken: token = '', ...back } = {} } = useRoute<RouteProp<RouteParams, typeof ROUTE>>();
  const navigation = useAppNavigation();
  const { profile } = useTemporaryCustomer(ROUTE);
  const knownDefaults = useMemo(() => ({ ...profile, upgradeToken: { token } }), [profile, token]);

  async function submitStep(form: FormDefinition, step: number, otpVerify: VerifiedCode) {
    const withProof = (body: object) => ({ ...body, otpVerify });
    const link = getValidationApiEndpoint(form, step);
    const { data } = await submitFormStep('POST', link, withProof(getRequestBodyByStepIdx(form, step)));
    const next = getNextStepIndexByStepId(form.steps, data?.nextFormStepId);
    if (next >= 0) return next;
    const body = withProof(getAllStepsRequestBody(form));
    const answer = await submitFormStep(form.requestMethod, form.submit ?? '', body).catch(alertIfUnclear);
    if (!answer) return undefined;
    const { loyaltyInformation = profile.loyaltyInformation } = answer as Profile;
    const typedValue = (name: string) => asText(getFormValueByFieldName(form, 0, name));
    handOverSecrets('ThankYou', {
      username: profile.defaultAddress?.email ?? typedValue(Form.FORM_VIEW_NAME_EMAIL),
      password: typedValue(Form.FORM_VIEW_NAME_CASHLEAF_PASSWORD),
      memberNumber: loyaltyInformation?.memberNumber,
    });
    navigation.replace('ThankYou', { ...back, type: CashleafType.Upgrade });
  }
  return (
    <OtpVerifiedForm
      title={I18n.t('upgradeCF.upgradeTitle')}
      formId={getCashleafFormIdByLoginResultType(ROUTE)}
      defaultValues={knownDefaults}
      buttonText={I18n.t('next')}
      receiverOf={receiverOf}
      check={checkAccount}
      send={submitStep}
    />
  );
}
