import { memo } from 'react';
import { Text, type TextProps } from 'react-native';
import { Typography } from '@/components/theme';
import { formatCurrencyText } from './formatCurrencyText';

/** The app's standard text. It ignores the device's font size, because it is used in places with a fixed size. */
export const CustomText = memo(({ style, children, ...props }: TextProps) => (
  <Text {...props} allowFontScaling={false} style={[Typography.base, style]}>
    {formatCurrencyText(children)}
  </Text>
));
