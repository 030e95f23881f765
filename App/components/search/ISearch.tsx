import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { SearchSvg } from '@/components/icons/SvgIcons';

interface Props {
  type?: 'min' | 'mid' | 'max' | 'homePageSize';
  color?: string;
  style?: StyleProp<ViewStyle>;
}

const SMALL = 13;
const SIDE = 24;

/** The magnifier. */
export function ISearch({ type = 'mid', color, style }: Props) {
  const side = type === 'min' ? SMALL : SIDE;
  return (
    <View style={[styles.box, { width: side, height: side }, style]}>
      <SearchSvg size={side} color={color} />
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
