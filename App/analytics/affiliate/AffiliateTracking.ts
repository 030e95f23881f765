import axios from 'axios';
import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient } from '@/services/http/clients';
import settings from '../../../settings.json';

const { merchantId, programmeId } = settings.affiliate;

/** The network receives only what a call passes: none of the app's rules about requests apply to this client. */
export const trackOmgukRequest = axios.create({ baseURL: EnvConfig.TRACK_OMGUK_API, timeout: 30_000 });

/** Tells the affiliate network of a visit by one of its links and, with an order's number and amount, of what was bought. */
export function callTrackOmguk(sskey?: string, appId?: string | number, status?: string | number) {
  if (!sskey || !EnvConfig.TRACK_OMGUK_API) return;
  const fields = { MID: merchantId, PID: programmeId, SSKEY: sskey, EX1: 'MobileApp', AppID: appId, status };
  const query = Object.entries(fields).flatMap(([name, value]) =>
    value ? [`${name}=${encodeURIComponent(value)}`] : [],
  );
  trackOmgukRequest.get(`/e/s/s2s/?${query.join('&')}`).catch(() => undefined);
}

/** The address that the device has for the app's back end. */
export const getIPAddress = () => MemberClient.get<unknown>(`${EnvConfig.AppSchema}/network/sourceAddress`);
