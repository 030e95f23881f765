import type { ReactNode } from 'react';
import { StyleSheet, View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import { TestIds, testID } from '@/utils/testIds';
import { Image, type ImageProps } from './Image';

interface Props extends Omit<ImageProps, 'style' | 'color'> {
  style?: ViewStyle;
  imageStyle?: StyleProp<ImageStyle>;
  tintColor?: string;
  children?: ReactNode;
}

export const ImageBackground = ({ style = {}, imageStyle, tintColor, children, ...props }: Props) => (
  <View {...testID(TestIds.viewImgBackground)} style={style}>
    <Image
      {...props}
      color={tintColor}
      style={[StyleSheet.absoluteFill, { width: style.width, height: style.height }, imageStyle]}
    />
    {children}
  </View>
);
