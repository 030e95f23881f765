import { Linking } from 'react-native';

/** What a push message carries besides its text. */
export interface PushPayload {
  /** The promotion behind the message. */
  eventName?: string;
  [field: string]: unknown;
}
interface LinkRouter {
  urlTransform(link: { params: { contentType: string; value: string } }): void;
  pushNotificationDeepLinkHandle(payload: PushPayload): void;
}

let router: LinkRouter | undefined;
/** Whoever leads links to screens registers here: the screens stand above what is drawn over them. */
export const setLinkRouter = (registered: LinkRouter | undefined) => void (router = registered);

/** Opens an address that was tapped in a message. Until the router is there, web pages open in the browser. */
export function openTappedLink(value: string) {
  if (router) router.urlTransform({ params: { contentType: 'INAPPURL', value } });
  else if (/^https?:/.test(value)) void Linking.openURL(value);
}
export const openPushLink = (payload: PushPayload) => router?.pushNotificationDeepLinkHandle(payload);
