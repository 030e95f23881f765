import { StyleSheet, Text, View } from 'react-native';
import { palette, blackAlpha, textStyles } from '@/components/theme';

/** Instructions over the camera image. */
export const ScanHint = ({ title, text }: { title?: string; text: string }) => (
  <View style={styles.box}>
    {!!title && <Text style={styles.title}>{title}</Text>}
    <Text style={styles.text}>{text}</Text>
  </View>
);

const text = { textAlign: 'center', color: palette.onDark } as const;
const styles = StyleSheet.create({
  box: {
    width: 300,
    maxWidth: '90%',
    gap: 4,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 16,
    backgroundColor: blackAlpha(0.6),
  },
  title: { ...textStyles.label, ...text },
  text: { ...textStyles.body, ...text },
});
