import axios from 'axios';
import settings from '../../../settings.json';
import { Env, getEnv } from '@/config/EnvConfig';

const { test, production, provisionKey } = settings.advertisingClient;

/** Speaks to the platform that serves advertisements. It is no server of ours and learns nothing about the shopper from this client. */
export const materialRequest = axios.create({ timeout: 30_000 });

export function getMaterialAdTokenApiParam() {
  const isTest = [Env.SIT, Env.UAT].some((name) => name === getEnv().toUpperCase());
  const { clientId, clientSecret } = isTest ? test : production;
  return {
    grant_type: 'client_credentials',
    provision_key: provisionKey,
    client_id: clientId,
    client_secret: clientSecret,
  };
}

/** The platform's answer to a token request, as the device keeps it. */
export interface MaterialToken {
  data?: { access_token?: string; expires_in?: number };
  headers?: { date?: string };
}

const DAY = 24 * 3600 * 1000;

/** A token is renewed from a day before its end on. */
export function shouldCallGetMaterialFullAdToken({ data, headers }: MaterialToken) {
  const issued = Date.parse(headers?.date ?? '');
  const expiry = issued + (data?.expires_in ?? 0) * 1000;
  return Number.isNaN(issued) || Date.now() > expiry - DAY;
}
