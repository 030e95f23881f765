import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

interface Props {
  /** If false, the left side takes the whole width. */
  split: boolean;
  /** Lets overlays of the left side cover the right one. */
  leftOnTop?: boolean;
  /** The right side's share of the width, from 0 to 1. */
  rightRatio: number;
  rightStyle?: StyleProp<ViewStyle>;
  rightTestID?: string;
  left: ReactNode;
  right: ReactNode;
}

/** Two panes side by side. The left one keeps its scroll position and state when the right one opens or closes. */
export const SplitView = ({ split, leftOnTop, rightRatio, rightStyle, rightTestID, left, right }: Props) => (
  <View style={styles.row}>
    <View style={[styles.side, { flex: split ? 1 - rightRatio : 1 }, leftOnTop && styles.onTop]}>{left}</View>
    {split && (
      <View testID={rightTestID} style={[styles.side, { flex: rightRatio }, rightStyle]}>
        {right}
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row' },
  side: { minWidth: 0 },
  onTop: { zIndex: 1 },
});
