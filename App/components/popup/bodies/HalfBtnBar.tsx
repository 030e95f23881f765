import { StyleSheet, View, type ViewProps } from 'react-native';
import { palette } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';

/** Holds two half buttons below what a screen scrolls. */
export const HalfBtnBar = (props: Omit<ViewProps, 'style'>) => <View {...props} style={styles.bar} />;

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignSelf: 'center',
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    padding: 12,
    backgroundColor: palette.card,
  },
});
