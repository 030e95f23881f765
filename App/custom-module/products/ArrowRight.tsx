import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { ArrowRightSvg } from '@/components/icons/SvgIcons';
import { ShadowCard } from '@/components/kit/ShadowCard';

interface Props {
  type?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ViewStyle>;
}

const SIZES: Readonly<Record<string, number | undefined>> = { min: 14, mid: 16 };

/** Shows that there is more. Whoever draws it makes it a button. */
export const ArrowRight = ({ type = 'max', color = '#000000', style, iconStyle }: Props) => (
  <View style={[styles.box, style]}>
    <View style={iconStyle}>
      <ArrowRightSvg color={color} size={SIZES[type] ?? 18} />
    </View>
  </View>
);

export const ArrowBackShadow = (props: Props) => (
  <ShadowCard elevation={2} cornerRadius={20} style={[styles.disc, props.style]}>
    <ArrowRight {...props} iconStyle={styles.nudged} />
  </ShadowCard>
);

const styles = StyleSheet.create({
  box: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  disc: { width: 40, height: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  nudged: { marginRight: 3 },
});
