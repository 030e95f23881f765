import { useId } from 'react';
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';

/** A plus icon, in the colours of offers for everybody or for members. */
export function AddIcon({ isCfb = false }: { isCfb?: boolean }) {
  const fill = `${useId()}cfbAddIconFill`;
  return (
    <Svg width={25} height={24} viewBox="0 0 25 24">
      <Defs>
        <LinearGradient id={fill} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor="#8AEADF" />
          <Stop offset={1} stopColor="#00E6CC" />
        </LinearGradient>
      </Defs>
      <Circle cx={12.5} cy={12} r={12} fill="#fff" />
      <Circle cx={12.5} cy={12} r={11} fill={isCfb ? `url(#${fill})` : '#FF7A00'} />
      <Path d="M12.5 7v10M7.5 12h10" stroke="#fff" strokeWidth={2} strokeLinecap="round" />
    </Svg>
  );
}
