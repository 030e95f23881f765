/*
 * Turns feature flags into click-stream collectors and posts batches of records to them. The
 * addresses go through setupEndpoints, which fetches one access token and builds a set of headers
 * for each address. postRecords then sends with those headers and, for the renewing collector,
 * replaces the token in them when it has been rejected.
 */
import axios from 'axios';
import { FeatureFlags } from '@/config/FeatureFlags';
import { userAgentHeader } from '@/services/http/settings';
import { analyticsHttp } from './analyticsHttp';

export interface Collector {
  url: string;
  /** Whether to request a new token after a 401 response. Only one kind of collector needs that. */
  renewsToken: boolean;
  headers: Record<string, string>;
}

const magicToken = () => FeatureFlags.mobileClickStreamCDCMagicToken();

/** URLs of the configured collectors. */
export function collectorUrls() {
  const renewing = FeatureFlags.mobileClickStreamCDCEndpoints();
  // Without an address or a client ID, the renewing collector is left out of the list.
  const isUsable = renewing && FeatureFlags.mobileClickStreamCDCTokenAPIClientID();
  return [...FeatureFlags.mobileClickStreamEndpoints(), ...(isUsable ? [renewing] : [])];
}

async function getToken() {
  const { data } = await analyticsHttp.post<{ token_type: string; access_token: string }>(
    FeatureFlags.mobileClickStreamCDCTokenEndpoint(),
    {
      grant_type: 'client_credentials',
      provision_key: FeatureFlags.mobileClickStreamCDCTokenAPIProvisionKey(),
      client_id: FeatureFlags.mobileClickStreamCDCTokenAPIClientID(),
      client_secret: FeatureFlags.mobileClickStreamCDCTokenAPIClientSecret(),
    },
    { headers: { 'X-CVN-CLIENT': magicToken(), ...userAgentHeader() } },
  );
  return `${data.token_type} ${data.access_token}`;
}

export async function setupEndpoints(urls: readonly string[]): Promise<readonly Collector[]> {
  if (!urls.length) return [];
  // One token serves all collectors. If this request fails, the whole setup rejects and no
  // collector is returned.
  const Authorization = await getToken();
  return urls.map((url) => {
    const renewsToken = url === FeatureFlags.mobileClickStreamCDCEndpoints();
    // Each collector gets its own object, because postRecords changes the headers of a single
    // collector.
    const headers = {
      'Cache-Control': 'no-cache',
      'Content-Type': 'application/json; charset=UTF-8;',
      ...userAgentHeader(),
      Authorization,
      ...(renewsToken && magicToken() && { 'X-CVN-CLIENT': magicToken() }),
    };
    return { url, renewsToken, headers };
  });
}

/** A batch that fails is dropped: resending it could count its events twice. */
export async function postRecords({ url, renewsToken, headers }: Collector, records: readonly object[]) {
  const send = () => analyticsHttp.post(url, records, { headers });
  try {
    await send();
  } catch (error) {
    if (!renewsToken || !axios.isAxiosError(error) || error.response?.status !== 401) return;
    // Writing into the shared headers object makes the retry and all later batches use the new
    // token. A failure from here on reaches the caller.
    headers.Authorization = await getToken();
    await send();
  }
}
