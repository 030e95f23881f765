import type { ViewStyle } from 'react-native';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';

/** The column in which the cart stands, also on a wide screen. */
export const cartContent: ViewStyle = {
  width: '100%',
  maxWidth: COLUMN_WIDTH,
  alignSelf: 'center',
  padding: 10,
  paddingBottom: 20,
};
