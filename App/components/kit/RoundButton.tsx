import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';
import { Touchable, type TouchableProps } from './Touchable';

interface Props {
  children?: ReactNode;
  onPress?: TouchableProps['onPress'];
  style?: StyleProp<ViewStyle>;
  id?: string;
  /** Needed if the button's text alone is not clear enough. */
  accessibilityLabel?: string;
}

/** Without `onPress` it is a pill-shaped frame that leaves touches to its children. */
export function RoundButton({ children, onPress, style, id = TestIds.btnRound, accessibilityLabel }: Props) {
  const buttonProps = { ...testID(id), style: [styles.button, style], children };
  return onPress ? (
    <Touchable {...buttonProps} accessibilityLabel={accessibilityLabel} onPress={onPress} />
  ) : (
    <View {...buttonProps} />
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 49,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 30,
    backgroundColor: palette.active,
  },
});
