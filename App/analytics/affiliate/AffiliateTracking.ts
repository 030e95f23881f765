import axios from 'axios';
import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient } from '@/services/http/clients';
import settings from '../../../settings.json';

const { merchantId, programmeId } = settings.affiliate;

/** Bypasses the app's HTTP interceptors, so the affiliate network receives only what a call passes. */
export const trackOmgukRequest = axios.create({
  baseURL: EnvConfig.TRACK_OMGUK_API,
  timeout: 30_000,
  withCredentials: false,
});

/** Reports a visit through an affiliate link and, with an order's number and amount, a purchase. */
export function callTrackOmguk(sskey?: string, appId?: string | number, status?: string | number) {
  if (!sskey || !EnvConfig.TRACK_OMGUK_API) return;
  const fields = { MID: merchantId, PID: programmeId, SSKEY: sskey, EX1: 'MobileApp', AppID: appId, status };
  const query = Object.entries(fields).flatMap(([name, value]) =>
    value ? [`${name}=${encodeURIComponent(value)}`] : [],
  );
  trackOmgukRequest.get(`/e/s/s2s/?${query.join('&')}`).catch(() => undefined);
}

/** The device's IP address, as seen by the app's back end. */
export const getIPAddress = () => MemberClient.get<unknown>(`${EnvConfig.AppSchema}/network/sourceAddress`);
