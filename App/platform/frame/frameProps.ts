import type { StyleProp, ViewStyle } from 'react-native';

export interface FrameProps {
  /** Only over https, and never one of the app's own addresses. */
  uri: string;
  headers?: Record<string, string>;
  title: string;
  style?: StyleProp<ViewStyle>;
}
