import { trackOmgukRequest } from '@/analytics/affiliate/AffiliateTracking';
import { outside } from '@/analytics/client/outside';
import { EnvConfig } from '@/config/EnvConfig';
import { authorizationServer } from '@/services/authorization/AuthorizationServerApi';
import { materialRequest } from '@/services/home/materialRequest';
import { discreetHttp, http } from '@/services/http/ApiClient';
import { installResponseHandlers } from '@/services/http/responses';
import { createSandbox } from '../sandbox/app';

/** Lets the app's HTTP clients talk to a shop in the same process, and remembers what they sent. */
export function openSandbox() {
  const opened = { ...createSandbox(), requests: [] as Request[], failure: '' };
  const fetchFromShop = async (input: string | URL | Request, init?: RequestInit) => {
    const request = new Request(input, init);
    opened.requests.push(request.clone());
    // How the shop is to fail from now on, as a person would ask it to.
    if (opened.failure) request.headers.set('X-Sandbox-Failure', opened.failure);
    return (request.url.startsWith(EnvConfig.APP_URL) ? opened.app : opened.commerce).fetch(request);
  };
  installResponseHandlers();
  for (const client of [http, discreetHttp, authorizationServer, outside, trackOmgukRequest, materialRequest])
    Object.assign(client.defaults, { adapter: 'fetch', env: { fetch: fetchFromShop } });
  return opened;
}
