import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Circle, G, Path, Rect, type SvgProps } from 'react-native-svg';
import { Image } from '@/components/kit/image';
import { palette, featureColors } from '@/components/theme';
import { Images } from '@/images';

export interface DrawingProps {
  size: number;
  color?: string;
}
type Styled = DrawingProps & { style?: StyleProp<ViewStyle> };
/** Other props are passed to the canvas. */
type Open = DrawingProps & SvgProps;

const HEART =
  'M11.2 16.7a2 2 0 0 1-2.4 0C5.1 13.9 1 9.9 1 5.9A4.85 4.85 0 0 1 5.85 1C7.5 1 9.1 1.9 10 3.4 10.9 1.9 12.5 1 14.15 1A4.85 4.85 0 0 1 19 5.9c0 4-4.1 8-7.8 10.8z';
const THIN = 1.7;

interface CanvasProps extends SvgProps {
  /** Width and height in points when `size` is `base`. */
  area: readonly [width: number, height: number];
  base: number;
  size: number;
  /** Keeps fractions of a point instead of rounding down. */
  exact?: boolean;
  children: ReactNode;
}

function Canvas({ area: [width, height], base, size, exact, ...props }: CanvasProps) {
  const measure = exact ? Number : Math.floor;
  return (
    <Svg
      width={measure((width * size) / base)}
      height={measure((height * size) / base)}
      fill="none"
      strokeLinecap="round"
      strokeLinejoin="round"
      {...props}
    />
  );
}

/** Thick, pointing left. */
export const BackW11H18 = ({ size, color, style }: Styled) => (
  <Canvas area={[11, 18]} base={18} exact size={size} viewBox="0 0 11 18" style={style}>
    <Path d="M9 2 2 9l7 7" stroke={color} strokeWidth={2.2} />
  </Canvas>
);

const addQuarterTurn = (angle: string) => `${Number.parseInt(angle, 10) + 90}deg`;

/** Callers rotate both arrows as if they pointed left, but the thin one points down. */
function turnedForThin(style: Styled['style']): ViewStyle | undefined {
  if (!style || Array.isArray(style) || !('transform' in style) || !Array.isArray(style.transform)) return undefined;
  const steps: { rotate?: string }[] = style.transform;
  const transform = steps.map((step) => (step.rotate ? { rotate: addQuarterTurn(step.rotate) } : step));
  return { ...style, transform };
}

/** Thin, pointing down. */
export const BackW13H9 = ({ size, color, style }: Styled) => (
  <Canvas area={[13, 9]} base={13} size={size} style={turnedForThin(style)}>
    <Path d="M.85 1.85 6.5 7.5l5.65-5.65" stroke={color} strokeWidth={THIN} />
  </Canvas>
);

export const ArrowRightSvg = ({ size, color }: DrawingProps) => (
  <Canvas area={[1, 1]} base={1} size={size}>
    <Path d="M.85 1.85 6.5 7.5.85 13.15" stroke={color} strokeWidth={THIN} />
  </Canvas>
);

export const HeartW20H18 = ({ size }: DrawingProps) => (
  <Canvas area={[20, 18]} base={20} size={size} viewBox="0 0 20 18">
    <Path d={HEART} fill={palette.sale} />
  </Canvas>
);

export const HeartEmptyW20H18 = ({ size, color }: DrawingProps) => (
  <Canvas area={[25, 23]} base={25} exact size={size} viewBox="0 0 25 23">
    <Path d={HEART} fill={color} transform="translate(0 .25) scale(1.25)" />
  </Canvas>
);

export const ShareW20H21 = ({ size, color = palette.text }: DrawingProps) => (
  <Canvas area={[20, 21]} base={20} size={size} viewBox="0 0 20 21">
    <G stroke={color} strokeWidth={1.7}>
      <Circle cx={4.4} cy={10.5} r={2.7} />
      <Circle cx={15.4} cy={4.2} r={2.7} />
      <Circle cx={15.4} cy={16.8} r={2.7} />
      <Path d="m6.8 9.1 6.2-3.5M6.8 11.9l6.2 3.5" />
    </G>
  </Canvas>
);

export const CloseW18H18 = ({ size, color }: DrawingProps) => (
  <Canvas area={[18, 18]} base={20} size={size} viewBox="0 0 18 18">
    <Path d="m3 3 12 12M15 3 3 15" stroke={color} strokeWidth={2} />
  </Canvas>
);

export const PromotionCodeSvg = (props: Open) => (
  <Canvas area={[25, 24]} base={24} viewBox="0 0 25 25" {...props}>
    <G stroke={props.color || palette.faded} strokeWidth={1.5}>
      <Path d="M15.98 4.09a3.7 3.7 0 0 1 4.93 4.93 3.7 3.7 0 0 1 0 6.96 3.7 3.7 0 0 1-4.93 4.93 3.7 3.7 0 0 1-6.96 0 3.7 3.7 0 0 1-4.93-4.93 3.7 3.7 0 0 1 0-6.96 3.7 3.7 0 0 1 4.93-4.93 3.7 3.7 0 0 1 6.96 0z" />
      <Path d="m15.5 9.5-6 6" />
      <Circle cx={9.7} cy={9.7} r={0.5} />
      <Circle cx={15.3} cy={15.3} r={0.5} />
    </G>
  </Canvas>
);

export const ECouponSvg = (props: Open) => {
  const scale = props.size / 24;
  const height = Math.floor(14.5 * scale);
  return (
    <Canvas area={[25, 24]} base={24} {...props}>
      <G stroke={props.color || palette.faded} strokeWidth={1.5}>
        <Rect x={2.0625} y={4.75} width={Math.floor(20.5 * scale)} height={height} rx={2.25} />
        <Path d={`M8.0625 5.75v${height - 1.5}`} strokeDasharray="3 3" />
      </G>
    </Canvas>
  );
};

export const CashleafSvg = (props: Open) => (
  <Canvas area={[25, 24]} base={24} viewBox="0 0 25 24" {...props}>
    <G stroke={props.color || palette.faded} strokeWidth={1.5}>
      <Path d="M20.7 3.6c.9 8.3-1.8 15.2-8.6 15.4-4 .1-6.6-2.5-6.5-6C5.8 7 12.4 4 20.7 3.6z" />
      <Path d="M3.8 21c2.2-4.9 5.5-8.3 9.9-10.5" />
    </G>
  </Canvas>
);

export const BankSvg = (props: Open) => (
  <Canvas area={[25, 24]} base={24} {...props}>
    <Path
      d="M3.7 9.3 12.5 3.8l8.8 5.5zM6.5 12.4v5M12.5 12.4v5M18.5 12.4v5M4 20.5h17"
      stroke={props.color || palette.faded}
      strokeWidth={1.6}
      scale={props.size / 24}
    />
  </Canvas>
);

export const PaymentMethodSvg = (props: Open) => (
  <Canvas area={[18, 13]} base={18} {...props}>
    <G stroke={props.color || palette.faded} strokeWidth={1.5} scale={props.size / 18}>
      <Rect x={0.75} y={0.75} width={16.5} height={11.5} rx={2} />
      <Path d="M1 4.6h16M4 9h3" />
    </G>
  </Canvas>
);

export const RadioSvg = ({ size, color = palette.active, checked }: DrawingProps & { checked?: boolean }) => (
  <Canvas area={[22, 22]} base={22} size={size}>
    <G scale={size / 22}>
      <Circle cx={11} cy={11} r={10} stroke="#D2D2D2" />
      {checked && <Circle cx={11} cy={11} r={6} fill={color} />}
    </G>
  </Canvas>
);

const boxSide = (size: number) => Math.floor((19 * size) / 20);

export const CheckedSvg = (props: Open) => (
  <Canvas area={[20, 20]} base={20} {...props}>
    <Rect x={1} y={1} width={boxSide(props.size)} height={boxSide(props.size)} rx={5} fill={palette.active} />
    <Path d="m6.3 10.8 3 3 5.5-6" stroke={props.color || palette.onDark} strokeWidth={2} scale={props.size / 20} />
  </Canvas>
);

export const UncheckedSvg = (props: Open) => (
  <Canvas area={[20, 20]} base={20} {...props}>
    <Rect x={1} y={1} width={boxSide(props.size)} height={boxSide(props.size)} rx={5} fill={palette.card} />
    <Rect
      x={0.5}
      y={0.5}
      width={boxSide(props.size)}
      height={boxSide(props.size)}
      rx={4.5}
      stroke={props.color || '#DDDDDD'}
      strokeLinejoin="bevel"
    />
  </Canvas>
);

/** `anim` is accepted, but has no effect. */
export const SearchSvg = ({ size, color = featureColors.searchIcon }: DrawingProps & { anim?: unknown }) => (
  <Image source={Images.searchWithNoBg} color={color} style={{ width: size, height: size }} />
);

export const SvgIcons = {
  ArrowRightSvg,
  BackW11H18,
  BackW13H9,
  BankSvg,
  CashleafSvg,
  CheckedSvg,
  CloseW18H18,
  ECouponSvg,
  HeartEmptyW20H18,
  HeartW20H18,
  PaymentMethodSvg,
  PromotionCodeSvg,
  RadioSvg,
  SearchSvg,
  ShareW20H21,
  UncheckedSvg,
};
