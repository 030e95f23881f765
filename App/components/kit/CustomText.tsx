import { memo } from 'react';
import { Text, type TextProps } from 'react-native';
import { Typography } from '@/components/theme';
import { formatCurrencyText } from './formatCurrencyText';

/** Text with a fixed font size, for places that can't grow. */
export const CustomText = memo(({ style, children, ...props }: TextProps) => (
  <Text {...props} allowFontScaling={false} style={[Typography.base, style]}>
    {formatCurrencyText(children)}
  </Text>
));
