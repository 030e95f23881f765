import type { ViewStyle } from 'react-native';

/** The column in which the cart stands, also on a wide screen. */
export const cartContent: ViewStyle = {
  width: '100%',
  maxWidth: 720,
  alignSelf: 'center',
  padding: 10,
  paddingBottom: 20,
};
