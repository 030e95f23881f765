import { useId } from 'react';
import { Platform, processColor, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

/** A position in the view, from 0 to 1 in each direction. */
interface Point {
  x: number;
  y: number;
}
interface Props extends ViewProps {
  colors: readonly string[];
  start?: Point;
  end?: Point;
  /** The position of each colour, from 0 to 1. By default, the colours are evenly spaced. */
  locations?: readonly number[];
  /** Takes the direction from `angle` instead of `start` and `end`: 0 is upwards and 90 to the right. */
  useAngle?: boolean;
  angle?: number;
  angleCenter?: Point;
}

const TOP = { x: 0.5, y: 0 };
const BOTTOM = { x: 0.5, y: 1 };
const MIDDLE = { x: 0.5, y: 0.5 };

/** The gradient line through the centre, long enough to reach the corners. */
function lineAt(angle: number, { x, y }: Point): [Point, Point] {
  const radians = (angle * Math.PI) / 180;
  const [right, down] = [Math.sin(radians), -Math.cos(radians)];
  const half = (Math.abs(right) + Math.abs(down)) / 2;
  return [
    { x: x - right * half, y: y - down * half },
    { x: x + right * half, y: y + down * half },
  ];
}

const CORNERS = [
  'borderRadius',
  'borderTopLeftRadius',
  'borderTopRightRadius',
  'borderBottomLeftRadius',
  'borderBottomRightRadius',
] as const;
const cornersOf = (style: ViewStyle): ViewStyle =>
  Object.fromEntries(CORNERS.filter((corner) => style[corner] !== undefined).map((corner) => [corner, style[corner]]));

/** The opacity of a stop's colour, which react-native-svg ignores on phones. Browsers would apply it twice. */
const opacityOf = (color: string) =>
  Platform.OS === 'web' ? undefined : (Number(processColor(color) ?? 0) >>> 24) / 255;

const percent = (part: number) => `${100 * part}%`;

/** Larger than any screen. On iPhones, a shape whose size is in percent would keep its first size when the view grows. */
const LARGE = 9999;

export function GradientBackground({
  colors,
  start = TOP,
  end = BOTTOM,
  locations,
  useAngle = false,
  angle = 0,
  angleCenter = MIDDLE,
  style,
  children,
  ...props
}: Props) {
  const gradient = useId();
  const [startPoint, endPoint] = useAngle ? lineAt(angle, angleCenter) : [start, end];
  return (
    <View {...props} style={style}>
      <View style={[StyleSheet.absoluteFill, styles.layer, cornersOf(StyleSheet.flatten(style) ?? {})]}>
        <Svg width="100%" height="100%">
          <Defs>
            <LinearGradient
              id={gradient}
              gradientUnits="userSpaceOnUse"
              x1={percent(startPoint.x)}
              y1={percent(startPoint.y)}
              x2={percent(endPoint.x)}
              y2={percent(endPoint.y)}
            >
              {colors.map((color, index) => (
                <Stop
                  key={index}
                  offset={locations?.[index] ?? index / Math.max(1, colors.length - 1)}
                  stopColor={color}
                  stopOpacity={opacityOf(color)}
                />
              ))}
            </LinearGradient>
          </Defs>
          <Rect width={LARGE} height={LARGE} fill={`url(#${gradient})`} />
        </Svg>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ layer: { overflow: 'hidden', pointerEvents: 'none' } });
