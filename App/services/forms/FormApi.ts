import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient, PublicClient } from '@/services/http/clients';
import { get, getPublic, send } from '@/services/http/commerce';
import { encodePathSegment } from '@/services/http/paths';
import type { CaptchaChallenge, ContentPage, FieldOption, FormDefinition, StepAnswer } from './records';

export interface FieldOptionAnswer {
  fieldOptions?: readonly FieldOption[];
}

const urlOf = (path: string) => `${EnvConfig.HybrisK7Schema}${path}`;

/** Submits the values as they are: an empty string means that the shopper has cleared the field. */
const submit = async (method: string, link: string, data: object) =>
  MemberClient.json<StepAnswer>(
    urlOf(link),
    { params: { $config: { data } } },
    // Any field can hold a password or a code, because the server defines the field names.
    { method: method.toLowerCase(), isSecret: true },
  );

export const FormApi = {
  getForm: (formId: string) => get<FormDefinition>(['forms', formId], { fields: 'ASIA_DEFAULT' }),
  /** A type can contain slashes, such as "DISTRICT/HKI". */
  getFieldOption: async (optionType: string) =>
    PublicClient.get<FieldOptionAnswer>(urlOf(`/fieldOption/${optionType}`)),
  getFieldOptionByParentValue: async (optionType: string, parentValue: string) =>
    PublicClient.get<FieldOptionAnswer>(urlOf(`/fieldOption/${optionType}/${encodePathSegment(parentValue)}`), {
      params: { $config: { action: 'getFieldOptionByParentValue' } },
    }),
  getCaptcha: () => send<CaptchaChallenge>('post', ['captcha']),
  /** `link` starts with "/" and can include a query string. */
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
