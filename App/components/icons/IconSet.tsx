import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Circle, Path, type SvgProps } from 'react-native-svg';
import { Image } from '@/components/kit/image';
import { palette, featureColors } from '@/components/theme';
import { Images } from '@/images';
import { ArrowBack, ArrowDown, ArrowForWard, ArrowUp } from './arrows';
import {
  CashleafSvg,
  CheckedSvg,
  CloseW18H18,
  ECouponSvg,
  HeartEmptyW20H18,
  HeartW20H18,
  PromotionCodeSvg,
  UncheckedSvg,
} from './SvgIcons';

interface SizedProps {
  /** "min", "mid" or "max" */
  type?: string;
}
type Coloured = SizedProps & { color?: string };

/** The side length of an icon's box for each `type`, and for unknown ones. */
const sides = (min: number, mid: number, max: number, other: number) => ({ min, mid, max, other });
type Sides = ReturnType<typeof sides>;
const SMALL = sides(16, 18, 20, 20);
const MEDIUM = sides(16, 18, 24, 20);
const LARGE = sides(16, 18, 30, 30);

interface BoxProps extends SizedProps {
  of: Sides;
  children: (side: number) => ReactNode;
}

function Box({ type = 'mid', of, children }: BoxProps) {
  const size = type === 'min' || type === 'mid' || type === 'max' ? of[type] : of.other;
  return <View style={[styles.centred, { width: size, height: size }]}>{children(size)}</View>;
}

interface BoxedIconProps extends Coloured {
  of?: Sides;
  area: readonly [width: number, height: number];
  path?: string;
  stroke?: number;
  children?: ReactNode;
}

/** An icon drawn for a box of 16 points. */
const BoxedIcon = ({
  type,
  of = LARGE,
  area: [width, height],
  color = palette.onDark,
  path,
  stroke = 1,
  children,
}: BoxedIconProps) => (
  <Box type={type} of={of}>
    {(size) => (
      <Svg
        width={Math.floor((width * size) / 16)}
        height={Math.floor((height * size) / 16)}
        viewBox={`0 0 ${width} ${height}`}
        fill="none"
        stroke={color}
        strokeWidth={stroke}
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        {path && <Path d={path} />}
        {children}
      </Svg>
    )}
  </Box>
);

/** Puts a drawing into a box of the same size. */
const withBox =
  (Drawing: ComponentType<{ size: number }>, sizes: Sides) =>
  ({ type }: SizedProps) => (
    <Box type={type} of={sizes}>
      {(side) => <Drawing size={side} />}
    </Box>
  );

const IHeart = withBox(HeartW20H18, SMALL);
const IPromotionCode = withBox(PromotionCodeSvg, MEDIUM);
const IECoupon = withBox(ECouponSvg, MEDIUM);
const ICashleaf = withBox(CashleafSvg, MEDIUM);
const IChecked = withBox(CheckedSvg, SMALL);
const IUnchecked = withBox(UncheckedSvg, SMALL);

const IHeartEmpty = ({ type, size, color }: Coloured & { size?: number }) => (
  <Box type={type} of={sides(16, 18, 29, 22)}>
    {(side) => <HeartEmptyW20H18 size={size ?? 0.83 * side} color={color} />}
  </Box>
);

const IClose = ({ type, color = featureColors.black }: Coloured) => (
  <Box type={type} of={SMALL}>
    {(side) => <CloseW18H18 size={side} color={color} />}
  </Box>
);

const IClickCollect = (props: Coloured) => (
  <BoxedIcon
    {...props}
    area={[14, 15]}
    path="M2 .8h10l1.3 3.5a2.1 1.9 0 0 1-4.2 0 2.1 1.9 0 0 1-4.2 0 2.1 1.9 0 0 1-4.2 0zM2 7.8v6.4h10V7.8M4.7 14.2V9.5h4.6v4.7M7 9.7v1.5"
  />
);

const IHomeDelivery = (props: Coloured) => (
  <BoxedIcon
    {...props}
    of={sides(16, 18, 31, 31)}
    area={[16, 12]}
    path="M5.6 9.4h3M2.4 9.4H.7V6.2l1.9-2.9h3.1M5.7 9.4V1h7.2v8.4h-1.1M14.4 2.5h.9M14.4 5h.4M14.4 7.5h.9"
  >
    <Circle cx={4} cy={9.4} r={1.6} />
    <Circle cx={10.2} cy={9.4} r={1.6} />
  </BoxedIcon>
);

const ITick = (props: Coloured) => (
  <BoxedIcon {...props} area={[14, 10]} stroke={1.9} path="m1.3 5.2 3.7 3.5 7.7-7.4" />
);

const ICircular = ({ mode = 'solid', color = palette.onDark, ...props }: Coloured & { mode?: string }) => (
  <BoxedIcon {...props} color={color} area={[8, 7]}>
    {mode === 'solid' && <Circle cx={4} cy={3.5} r={3.5} fill={color} stroke="none" />}
    {mode === 'empty' && <Circle cx={4} cy={3.5} r={3} />}
  </BoxedIcon>
);

interface CloseIconProps {
  color?: string;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

const CloseIcon = ({ color, size, style }: CloseIconProps) => (
  <View style={[styles.centred, style, { width: size, height: size }]}>
    {['45deg', '-45deg'].map((rotate) => (
      <View key={rotate} style={[styles.stroke, { height: size, backgroundColor: color, transform: [{ rotate }] }]} />
    ))}
  </View>
);

interface ShareProps extends Coloured {
  style?: StyleProp<ViewStyle>;
  android_share?: unknown;
}

/** Has a fixed size. */
const IShare = ({ color = featureColors.black, style }: ShareProps) => (
  <View style={[styles.centred, styles.share, style]}>
    <Image source={Images.shareBlack} color={color} style={styles.share} />
  </View>
);

const IZoomIn = (props: SvgProps) => (
  <Svg width={20} height={20} viewBox="0 0 20 20" fill="none" {...props}>
    <Path
      d="M14.7 8.6a6.1 6.1 0 1 1-12.2 0 6.1 6.1 0 0 1 12.2 0zM13 13l4.7 4.7M8.6 6.1v5M6.1 8.6h5"
      stroke="#FFF"
      strokeWidth={1.7}
      strokeLinecap="round"
    />
  </Svg>
);

/** The dark corner behind `IZoomIn`. */
export const IZoomInBg = (props: SvgProps) => (
  <Svg width={45} height={45} viewBox="0 0 45 45" {...props}>
    <Path d="M0 0a45 45 0 0 0 45 45V0z" fill="#3E3E3E" opacity={0.703} />
  </Svg>
);

const styles = StyleSheet.create({
  share: { width: 28, height: 28 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  stroke: { position: 'absolute', width: 1 },
});

export const IconSet = {
  ArrowBack,
  ArrowDown,
  ArrowForWard,
  ArrowUp,
  CloseIcon,
  IChecked,
  ICircular,
  IClickCollect,
  IClose,
  IECoupon,
  IHeart,
  IHeartEmpty,
  IHomeDelivery,
  ICashleaf,
  IPromotionCode,
  IShare,
  ITick,
  IUnchecked,
  IZoomIn,
};
