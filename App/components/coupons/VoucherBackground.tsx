import { useId } from 'react';
import { StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { featureColors } from '@/components/theme';

/** "ORANGE" is an e-coupon, "BLUE" an e-voucher. */
type Accent = 'ORANGE' | 'BLUE';

const WIDTH = 355;
const MARGIN = 10;
const MAX_WIDTH = 480;
/**
 * The size of a ticket that has this height in the design. Beyond the width of the largest phones, it no longer grows.
 */
export function useTicketSize(height: number) {
  const width = Math.min(useWindowDimensions().width, MAX_WIDTH) - 2 * MARGIN;
  return { width, height: (width * height) / WIDTH };
}

/** The outline of a ticket, with a notch on either side. */
const ticketPath = (height: number, notch: number) =>
  `M12 0h331a12 12 0 0 1 12 12V${notch - 10}a10 10 0 0 0 0 20V${height - 12}a12 12 0 0 1-12 12H12a12 12 0 0 1-12-12V${notch + 10}a10 10 0 0 0 0-20V12A12 12 0 0 1 12 0z`;

interface Props {
  style?: StyleProp<ViewStyle>;
}
interface ArtworkProps extends Props {
  accent: Accent;
  height: number;
  notch: number;
}

/** Stretches to fill its container. */
function Artwork({ accent, height, notch, style }: ArtworkProps) {
  const id = useId();
  const [startColor, endColor] = featureColors.coupons[accent];
  return (
    <View style={[styles.untouchable, style]}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${WIDTH} ${height}`} preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={id} x1={0} y1={0} x2={1} y2={1}>
            <Stop offset={0} stopColor={startColor} />
            <Stop offset={1} stopColor={endColor} />
          </LinearGradient>
        </Defs>
        <Path d={ticketPath(height, notch)} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

/** The background of a coupon or voucher in a list. */
export const VoucherBackground = ({ accent = 'BLUE', style }: Props & { accent?: Accent }) => (
  <Artwork accent={accent} height={140} notch={70} style={style} />
);

const DETAIL = { height: 563, notch: 300 };
/** The background of an e-voucher's details. */
export const VoucherDetailBackground = ({ style }: Props) => <Artwork accent="BLUE" {...DETAIL} style={style} />;
/** The background of an e-coupon's details, as wide as the page. */
export const CouponDetailBackground = ({ style }: Props) => (
  <Artwork accent="ORANGE" {...DETAIL} style={[styles.detail, style]} />
);

const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none' },
  detail: { width: '100%', aspectRatio: WIDTH / DETAIL.height },
});
