import type { ImageStyle, StyleProp } from 'react-native';
import { Images } from '@/images';
import { Image } from './image';

/** Marks member prices and points. */
export default function CashleafIcon({ style }: { style?: StyleProp<ImageStyle> }) {
  return <Image source={Images.memberIcon} style={[{ width: 14, height: 9, marginLeft: 2 }, style]} />;
}
