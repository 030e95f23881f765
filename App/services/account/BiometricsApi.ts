import { EnvConfig } from '@/config/EnvConfig';
import { OAuthClientConfig } from '@/services/authorization/tokenRequests';
import { MemberClient } from '@/services/http/clients';
import { ignoreNotFound } from '@/services/http/notFound';
import { encodePathSegment } from '@/services/http/paths';
import type { Tokens } from './records';

const ALERT = { errorAction: 'alert' } as const;
const urlOf = (path: string) => `${EnvConfig.HybrisK7Schema}${path}`;

/** Login by face or fingerprint on a linked device. */
export const BiometricsApi = {
  linkBiometrics: async (deviceUuid: string) =>
    MemberClient.json<{ deviceToken?: string }>(
      urlOf(`/users/current/linkBiometrics/${encodePathSegment(deviceUuid)}`),
      { params: { $config: ALERT } },
      { isSecret: true },
    ),
  /** Also succeeds if the device is no longer linked, for example because an earlier answer was lost. */
  unlinkBiometrics: async (deviceUuid: string) =>
    ignoreNotFound(
      MemberClient.delete<unknown>(urlOf(`/users/current/unlinkBiometrics/${encodePathSegment(deviceUuid)}`)),
    ),
  signinBiometrics: (device: { deviceId: string; deviceToken: string }) =>
    MemberClient.json<Tokens>(
      urlOf('/signinBiometrics'),
      {
        params: {
          $config: {
            ...ALERT,
            data: {
              ...device,
              grantType: 'password',
              clientId: OAuthClientConfig.CLIENT_ID,
              clientSecret: OAuthClientConfig.CLIENT_SECRET,
            },
          },
        },
      },
      { isSecret: true },
    ),
};
