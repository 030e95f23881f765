import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

export const CartIcon = () => (
  <View style={styles.box}>
    <Svg
      width={28}
      height={28}
      viewBox="0 0 24 24"
      fill="none"
      stroke="#868096"
      strokeWidth={1.75}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      <Path d="M3 4.4h2.3l2.2 10.5h10l2-7.7H6.2" />
      <Circle cx={9} cy={18.9} r={1.4} />
      <Circle cx={16} cy={18.9} r={1.4} />
    </Svg>
  </View>
);

const styles = StyleSheet.create({
  box: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
});
