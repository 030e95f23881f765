/*
 * Sends the device's registration and its push token through the member client, encrypted and with
 * headers that the caller supplies. The maintenance state, the global parameters and the donation
 * campaign are read through the public client instead. Nothing is kept here: the methods return
 * the client's promise, so handling the answer, such as the token from the registration, is up to
 * the caller.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient, PublicClient } from '@/services/http/clients';
import type { ApiResult } from '@/services/http/options';
import type { ConfigParameters, MaintenanceConfig } from './records';

type Headers = Readonly<Record<string, string | undefined>>;
interface Device {
  platform: 'ANDROID';
  /** The member number; guests have none. */
  updatedUUID?: string;
}
interface PushToken {
  tokenType: 'gcm';
  pushToken?: string;
  receive: boolean;
}

/**
 * `$config` is written after the spread, so a body field of that name could not replace the
 * options.
 */
const encryptedCall = (action: string, fields: object, header: Headers) => ({
  params: { ...fields, $config: { newApi: true, encryption: true, header, action } },
});

/** Registers this device with the app's back end, and loads the settings that are the same for everybody. */
export const AppDeviceApi = {
  registerDevice: (body: Device, header: Headers) =>
    MemberClient.json<ApiResult<{ data?: { token?: string } }>>(
      `${EnvConfig.AppSchema}/device/register`,
      encryptedCall('registerDevice', body, header),
    ),
  updateDeviceToken: (body: PushToken, header: Headers) =>
    MemberClient.json<ApiResult<unknown>>(
      `${EnvConfig.AppSchema}/notify/token/register`,
      encryptedCall('updateDeviceToken', body, header),
    ),
  getMaintenance: () =>
    PublicClient.get<{ data?: MaintenanceConfig }>(`${EnvConfig.AppSchema}/maintenance`, {
      params: { $config: { action: '获取维护页的配置信息' } },
    }),
  // `lang` goes into the URL as it is, because its type admits two values that need no encoding.
  getConfigParam: ({ lang }: { lang: 'en' | 'zh_hk' }) =>
    PublicClient.get<ConfigParameters>(
      `${EnvConfig.HybrisK7Schema}/configParam/global?fields=FULL&lang=${lang}&curr=HKD`,
    ),
};

export const DonationCampaignApi = {
  getCurrentActiveCampaign: () =>
    PublicClient.get<Readonly<Record<string, unknown>>>(
      `${EnvConfig.HybrisK7Schema}/donationcampaign/getCurrentDonationCampaign`,
    ),
};
