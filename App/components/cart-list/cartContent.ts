import type { ViewStyle } from 'react-native';
import { centeredColumn } from '@/components/theme/windowLayout';

/** The column in which the cart stands, also on a wide screen. */
export const cartContent: ViewStyle = { ...centeredColumn, padding: 10, paddingBottom: 20 };
