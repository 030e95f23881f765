import type { ViewStyle } from 'react-native';
import { column } from '@/components/theme/windowLayout';

/** The column in which the cart stands, also on a wide screen. */
export const cartContent: ViewStyle = { ...column, padding: 10, paddingBottom: 20 };
