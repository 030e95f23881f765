import type { StyleProp, ViewStyle } from 'react-native';

export interface FrameProps {
  /** Only over https, and never one of the app's own addresses. */
  uri: string;
  headers?: Record<string, string>;
  title: string;
  style?: StyleProp<ViewStyle>;
}

/** React Native hands addresses outside its list to other apps, unasked. So the list allows all, and the check decides. */
export const staysInside = {
  originWhitelist: ['*'],
  // Android would open a new window outside the app.
  setSupportMultipleWindows: false,
  onShouldStartLoadWithRequest: ({ url }: { url: string }) => /^(https|about|blob|data):/.test(url),
};
