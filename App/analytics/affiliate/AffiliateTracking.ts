import settings from '../../../settings.json';
import { EnvConfig } from '@/config/EnvConfig';
import { ApiClient } from '@/services/http/ApiClient';
import { outside } from '../client/outside';

const { merchantId, programmeId } = settings.affiliate;

/** Tells the affiliate network of a visit by one of its links and, with an order's number and amount, of what was bought. */
export function callTrackOmguk(sskey?: string, appId?: string | number, status?: string | number) {
  const { TRACK_OMGUK_API } = EnvConfig;
  if (!sskey || !TRACK_OMGUK_API) return;
  const fields = { MID: merchantId, PID: programmeId, SSKEY: sskey, EX1: 'MobileApp', AppID: appId, status };
  const query = Object.entries(fields).flatMap(([name, value]) =>
    value ? [`${name}=${encodeURIComponent(value)}`] : [],
  );
  outside.get(`/e/s/s2s/?${query.join('&')}`, { baseURL: TRACK_OMGUK_API }).catch(() => undefined);
}

/** The address that the device has for the app's back end. */
export const getIPAddress = () => ApiClient.get<unknown>(`${EnvConfig.AppSchema}/network/sourceAddress`);
