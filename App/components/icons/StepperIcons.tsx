import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path, Rect, type SvgProps } from 'react-native-svg';
import { palette, blackAlpha, featureColors } from '@/components/theme';

interface Look {
  color?: string;
  backgroundColor?: string;
  opacity?: number;
}

/** Both buttons have the same canvas size, so that they align; the shadow extends beyond it. */
const Disc = ({ backgroundColor, opacity, children }: Look & { children: ReactNode }) => (
  <View style={[styles.disc, { backgroundColor, opacity }]}>
    <Svg width={24} height={24}>
      {children}
    </Svg>
  </View>
);

export const NumberStepAddShadow = memo(({ color = palette.brand, backgroundColor = palette.card }: Look) => (
  <Disc backgroundColor={backgroundColor}>
    <Rect x={5.55} y={11.285} width={12.9} height={1.43} rx={0.5} fill={color} />
    <Rect x={11.285} y={5.55} width={1.43} height={12.9} rx={0.5} fill={color} />
  </Disc>
));

export const NumberStepSubShadow = memo(({ color = palette.brand, backgroundColor = palette.card, opacity }: Look) => (
  <Disc backgroundColor={backgroundColor} opacity={opacity}>
    <Rect x={6.462} y={11.077} width={11.077} height={1.436} rx={0.718} fill={color} />
  </Disc>
));

export const NumberStepAdd = ({
  color = featureColors.stepper.pressed,
  opacity = 0.9,
}: Pick<Look, 'color' | 'opacity'>) => (
  <Svg width={29} height={29} opacity={opacity}>
    <Path d="M8.5 14.5h12M14.5 8.5v12" stroke={color} strokeWidth={1.2} strokeLinecap="round" />
  </Svg>
);

export const NumberStepSub = memo((props: SvgProps) => (
  <Svg width={29} height={29} {...props}>
    <Path d="M12 13.6h8" stroke="#3F5AB5" strokeWidth={1.2} strokeLinecap="round" />
  </Svg>
));

const styles = StyleSheet.create({
  disc: { width: 24, height: 24, borderRadius: 12, boxShadow: `0 2px 4px ${blackAlpha(0.1)}` },
});
