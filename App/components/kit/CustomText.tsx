import { memo } from 'react';
import { Text, type TextProps } from 'react-native';
import { Typography } from '@/components/theme';
import { formatCurrencyText } from './formatCurrencyText';

/** The app's text. It ignores the device's text size, because its places are drawn to measure. */
export const CustomText = memo(({ style, children, ...props }: TextProps) => (
  <Text {...props} allowFontScaling={false} style={[Typography.base, style]}>
    {formatCurrencyText(children)}
  </Text>
));
