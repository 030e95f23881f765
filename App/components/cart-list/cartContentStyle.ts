import type { ViewStyle } from 'react-native';
import { centeredColumn } from '@/components/theme/windowLayout';

/** The cart's column, centred on wide screens. */
export const cartContentStyle: ViewStyle = { ...centeredColumn, padding: 10, paddingBottom: 20 };
