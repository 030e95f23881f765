import { EnvConfig } from '@/config/EnvConfig';
import { OAuthClientConfig } from '@/services/authorization/tokenRequests';
import { accepted } from '@/services/http/accepted';
import { ApiClient } from '@/services/http/ApiClient';
import { get } from '@/services/http/commerce';
import type { ApiResult } from '@/services/http/options';
import type { FieldOptions } from '@/services/base/records';
import type {
  Address,
  DeleteAnswer,
  DeleteQuestion,
  MemberPointBalance,
  PersonalizedData,
  Profile,
  SavedCardRecord,
  Tokens,
} from './records';

type Headers = Readonly<Record<string, string | undefined>>;
type Fields = Readonly<Record<string, unknown>>;

const k7 = (path: string) => `${EnvConfig.HybrisK7Schema}${path}`;
const legacy = (path: string) => `${EnvConfig.HybrisSchema}${path}`;
const app = (path: string) => `${EnvConfig.AppSchema}${path}`;

export interface SignUpResult extends ApiResult<Profile | undefined> {
  errorMessage?: string;
}

/** The member's account at the commerce platform. */
export const UserApi = {
  getProfile: (userId: string) =>
    ApiClient.get<ApiResult<Profile>>(k7(`/users/${userId}`), { params: { $config: { newApi: true } } }),

  postGetOAuthToken: (body: Readonly<Record<string, string>>) =>
    ApiClient.post<Tokens>('/authorizationserver/oauth/token', { params: { ...body, $config: { isK7: true } } }),

  logout: () => ApiClient.get<unknown>(k7('/users/current/logout')),

  deleteAccount: (lang: string) => ApiClient.delete<unknown>(k7(`/users/current?lang=${lang}`)),

  answerDeleteReasons: (reason: DeleteAnswer, header: Headers) =>
    ApiClient.json<unknown>(app('/appUser/accountDelete'), {
      params: { ...reason, $config: { encryption: true, header } },
    }),

  getDeleteReasons: (header: Headers) =>
    ApiClient.get<{ data?: DeleteQuestion }>(app('/appUser/accountDeleteQuestioner'), {
      params: { $config: { header } },
    }),

  zoduderiLinkUpCfCard: (data: Fields) =>
    ApiClient.json<SignUpResult>(legacy('/customers/activateCard'), {
      params: { $config: { newApi: true, action: '升级账户', data } },
    }),

  /** Fails with the reason when an address cannot be served in that way. */
  validateAddress: (params: { addressId: string; type: string }) =>
    ApiClient.get<ApiResult<unknown>>(k7('/users/current/addresses/validate'), {
      params: { ...params, $config: { newApi: true, action: 'validateExpressAddress' } },
    }),

  validateCashleafAccount: (params: object = {}) =>
    ApiClient.json<unknown>(k7('/cashleaf/otp/account/validate'), { params: { $config: { data: params } } }),

  validateCashleafAccountForceUpgrade: (formId: string, curr: string) =>
    ApiClient.json<unknown>(
      k7(`/cashleaf/otp/account/validate?formId=${encodeURIComponent(formId)}&curr=${encodeURIComponent(curr)}`),
      { params: { $config: { data: {} } } },
    ),

  signUp: (data: Fields) =>
    ApiClient.json<SignUpResult>(legacy('/customers/register'), {
      params: { $config: { newApi: true, action: '注册', timeout: 60_000, data } },
    }),

  ssoTokenFirstSignin: (loginToken: string) =>
    ApiClient.json<Tokens>(k7('/cashleaf/token'), {
      params: {
        $config: {
          data: { clientId: 'app_ios', clientSecret: OAuthClientConfig.CLIENT_SECRET, grantType: 'password' },
          header: { Authorization: `Bearer ${loginToken}` },
        },
      },
    }),

  getVeltraToken: (accessToken: string) =>
    ApiClient.get<{ hashedId?: string }>('/users/current/subClub?subClubType=Nexo', {
      params: { $config: { header: { apikey: EnvConfig.VELTRA_API_KEY, Authorization: `Bearer ${accessToken}` } } },
    }),

  getTempCustomerProfile: () => ApiClient.get<Profile>(k7('/tempcustomer')),

  getMemberPointBalance: async (userId: string) =>
    accepted(await ApiClient.get<MemberPointBalance>(k7(`/users/${userId}/memberPointBalance`))),

  getAddressList: (userId: string) =>
    ApiClient.get<ApiResult<{ addresses?: readonly Address[] }>>(
      k7(`/users/${userId}/addresses?fields=ASIA_DEFAULT&curr=HKD`),
      { params: { $config: { newApi: true, action: 'getAddressList' } } },
    ),

  getCreditCardList: async () =>
    accepted(
      await ApiClient.get<{ payments?: readonly SavedCardRecord[] }>(k7('/users/current/paymentdetails?saved=true'), {
        params: { $config: { errorAction: 'alert' } },
      }),
    ),

  getUserTitleFieldOptions: () => get<FieldOptions>(['fieldOption', 'TITLE']),

  getPersonalizedData: async () =>
    accepted(await ApiClient.get<PersonalizedData>(k7('/users/current/personalizedData?curr=HKD'))),

  getOmniChatUnreadMessage: (clientId: string) =>
    ApiClient.get<{ count: number }>(
      `${EnvConfig.OMNICHAT_API_URL}/restapi/v1/sso/case/unread?clientId=${encodeURIComponent(clientId)}`,
      { params: { $config: { header: { Authorization: `Bearer ${EnvConfig.OMNICHAT_API_TOKEN}` } } } },
    ),

  updateMobileLastActive: (userId: string) =>
    ApiClient.json<unknown>(k7(`/users/${userId}/updateMobileLastActive`), {}),
};
