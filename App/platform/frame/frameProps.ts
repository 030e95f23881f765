import type { StyleProp, ViewStyle } from 'react-native';

export interface FrameProps {
  /** Must use https, and never be a URL of the app itself. */
  uri: string;
  headers?: Record<string, string>;
  title: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * React Native opens URLs outside the whitelist in other apps, without asking. So the whitelist allows all, and
 * `onShouldStartLoadWithRequest` decides.
 */
export const inAppWebViewProps = {
  originWhitelist: ['*'],
  // Android would open a new window outside the app.
  setSupportMultipleWindows: false,
  // Once a shopper has shared their position with the app, Android would give it to any page without asking.
  geolocationEnabled: false,
  onShouldStartLoadWithRequest: ({ url }: { url: string }) => /^(https|about|blob|data):/.test(url),
};
