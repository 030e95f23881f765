import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient, PublicClient } from '@/services/http/clients';
import { get, getPublic, send } from '@/services/http/commerce';
import { segment } from '@/services/http/paths';
import type { CaptchaChallenge, ContentPage, FieldOption, FormDefinition, StepAnswer } from './records';

export interface FieldOptionAnswer {
  fieldOptions?: readonly FieldOption[];
}

const urlOf = (path: string) => `${EnvConfig.HybrisK7Schema}${path}`;

/** Sends what was filled in, as it is: an empty text means that the shopper has emptied the field. */
const submit = async (method: string, link: string, data: object) =>
  MemberClient.json<StepAnswer>(
    urlOf(link),
    { params: { $config: { data } } },
    // Passwords and codes travel under names that only the server knows.
    { method: method.toLowerCase(), isSecret: true },
  );

export const FormApi = {
  getForm: (formId: string) => get<FormDefinition>(['forms', formId], { fields: 'ASIA_DEFAULT' }),
  /** A type may have parts of its own, such as "DISTRICT/HKI". */
  getFieldOption: async (optionType: string) =>
    PublicClient.get<FieldOptionAnswer>(urlOf(`/fieldOption/${optionType}`)),
  getFieldOptionByParentValue: async (optionType: string, parentValue: string) =>
    PublicClient.get<FieldOptionAnswer>(urlOf(`/fieldOption/${optionType}/${segment(parentValue)}`), {
      params: { $config: { action: 'getFieldOptionByParentValue' } },
    }),
  getCaptcha: () => send<CaptchaChallenge>('post', ['captcha']),
  /** `link` begins with "/" and may carry a query. */
  requestFormStepIdValidateAndPrepareNextStep: submit,
  requestFormStepIdValidateAndPrepareNextStepForPATCH: submit,
  getCorporatePurchaseContent: () =>
    getPublic<ContentPage>(['cms', 'pages'], {
      pageType: 'ContentPage',
      pageLabelOrId: '/corporatePurchase',
      curr: 'HKD',
      $config: { action: 'Get Corporate Purchase Content' },
    }),
};
