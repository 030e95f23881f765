import { StyleSheet, Text } from 'react-native';
import { RoundButton } from '@/components/kit/RoundButton';
import { palette, textStyles } from '@/components/theme';

/** A button of the library's own demo screens. */
export const DemoButton = ({ id, label, onPress }: { id: string; label: string; onPress: () => void }) => (
  <RoundButton id={id} onPress={onPress} style={styles.button}>
    <Text style={styles.label}>{label}</Text>
  </RoundButton>
);

const styles = StyleSheet.create({
  button: {
    alignSelf: 'center',
    minWidth: 220,
    marginVertical: 4,
    paddingHorizontal: 24,
    backgroundColor: palette.brand,
  },
  label: textStyles.button,
});
