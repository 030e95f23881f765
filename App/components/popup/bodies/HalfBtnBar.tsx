import { StyleSheet, View, type ViewProps } from 'react-native';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';

/** Holds two half buttons below a screen's scrolling content. */
export const HalfBtnBar = (props: Omit<ViewProps, 'style'>) => <View {...props} style={styles.bar} />;

const styles = StyleSheet.create({
  bar: { ...centeredColumn, flexDirection: 'row', padding: 12, backgroundColor: palette.card },
});
