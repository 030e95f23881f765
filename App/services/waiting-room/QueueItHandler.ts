import { NavigationService } from '@/navigation/NavigationService';
import { http } from '@/services/http/ApiClient';
import { isOwnHost } from '@/services/http/headers';
import type { ApiRequest, ApiResponse } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import WaitingRoomActions from '@/store/waiting-room/slice';

const HELD_STATUSES = [310, 268];
const LOCATION = 'queue-location';
const PASS = 'Waiting-Room-Access-Token';

const configuration = () => AppStore.getState().base.buConfig;
const isEnabled = () => configuration()?.QUEUE_IT?.QUEUE_IT_ENABLED === true;

const locationOf = (response?: ApiResponse, request?: ApiRequest): unknown =>
  (response?.headers as Record<string, unknown> | undefined)?.[LOCATION] ?? request?.headers.get(LOCATION);

/** Whether the waiting room holds a call back. While the app is still starting, the waiting room can't be shown. */
export function isHeldBack({ response, config }: { response?: ApiResponse; config?: ApiRequest }) {
  const errorCode = (response?.data as { errorCode?: unknown } | undefined)?.errorCode;
  return (
    isEnabled() &&
    config !== undefined &&
    isOwnHost(config) &&
    NavigationService.navigationRef.isReady() &&
    HELD_STATUSES.some((code) => code === response?.status || code === errorCode) &&
    Boolean(locationOf(response, config))
  );
}

export const setQueueItToken = (token: string) => void AppStore.dispatch(WaitingRoomActions.setQueueItToken(token));

/** Shows the waiting room until it lets the shopper in. */
async function waitForToken(location: string) {
  const { dispatch } = AppStore;
  const website = String(configuration()?.HYBRIS?.HYBRIS_WEBSITE_DOMAIN ?? '').replace('-mapi', '');
  const url = location.replace('redirectUrl=null', () => `redirectUrl=${website}`);
  try {
    const token = await new Promise<string>((didGetToken) =>
      dispatch(WaitingRoomActions.setQueueItWebViewConfig({ isVisible: true, url, didGetToken })),
    );
    setQueueItToken(token);
    return token;
  } finally {
    dispatch(WaitingRoomActions.setQueueItWebViewConfig({ isVisible: false, url: '' }));
  }
}

let runningWait: Promise<string> | undefined;

/**
 * Resends a held call once the shopper has been let in. All calls share one token; a call that was sent before the
 * token arrived doesn't wait again.
 */
export async function checkQueueItToken(request: ApiRequest, response: ApiResponse): Promise<unknown> {
  const { queueItToken } = AppStore.getState().base;
  const isLate = queueItToken && queueItToken !== request.headers.get(PASS);
  const wait = () =>
    (runningWait ??= waitForToken(String(locationOf(response, request))).finally(() => (runningWait = undefined)));
  request.headers.set(PASS, isLate ? queueItToken : await wait());
  return http.request<unknown>(request);
}

/** Adds the waiting room's token to a web page's URL, so that the page opens without waiting. */
export function addQueueItToken(url: string) {
  const { queueItToken } = AppStore.getState().base;
  if (!url || !queueItToken || !isEnabled()) return url;
  return `${url}${url.includes('?') ? '&' : '?'}WaitingRoomAccessToken=${queueItToken}`;
}
