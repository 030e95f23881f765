import qrcode from 'qrcode-generator';
import { memo } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { imageRole } from '@/components/kit/roles';
import { palette } from '@/components/theme';

interface Props {
  value: string;
  size: number;
  /** For screen readers. */
  label: string;
}

/** Scanners need a blank margin around the code. */
const EDGE = 4;

function drawing(value: string) {
  const code = qrcode(0, 'M');
  code.addData(String.fromCharCode(...new TextEncoder().encode(value)));
  code.make();
  const count = code.getModuleCount();
  const rows = Array.from({ length: count }, (_, index) => index);
  const path = rows.flatMap((y) => rows.filter((x) => code.isDark(y, x)).map((x) => `M${x} ${y}h1v1h-1z`)).join('');
  return { path, side: count + 2 * EDGE };
}

export const QrCode = memo(({ value, size, label }: Props) => {
  const { path, side } = drawing(value);
  return (
    <View
      {...imageRole}
      aria-label={label}
      // With inverted colours, iPhones would show the code in white on black, which many scanners can't read.
      accessibilityIgnoresInvertColors
      style={{ backgroundColor: palette.card }}
    >
      <Svg width={size} height={size} viewBox={`${-EDGE} ${-EDGE} ${side} ${side}`}>
        <Path d={path} fill="#000" />
      </Svg>
    </View>
  );
});
