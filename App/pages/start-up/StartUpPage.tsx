import { StyleSheet, Text, View } from 'react-native';
import { RoundButton } from '@/components/kit/RoundButton';
import { Colors, font } from '@/components/theme';

interface Props {
  title: string;
  text: string;
  actions: readonly { label: string; onPress: () => void }[];
}

/** The calm page that stands in for the app while it cannot open. */
export const StartUpPage = ({ title, text, actions }: Props) => (
  <View style={styles.page}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    <Text style={styles.text}>{text}</Text>
    {actions.map(({ label, onPress }) => (
      <RoundButton key={label} onPress={onPress} style={styles.button}>
        <Text style={styles.label}>{label}</Text>
      </RoundButton>
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', padding: 35, gap: 16, backgroundColor: Colors.white },
  title: { ...font('Roboto-Medium'), fontSize: 26, textAlign: 'center', color: Colors.lridium },
  text: { ...font('Roboto-Regular'), fontSize: 15, lineHeight: 22, textAlign: 'center', color: Colors.brownishGrey },
  button: { alignSelf: 'stretch' },
  label: { ...font('Roboto-Medium'), fontSize: 16, color: Colors.white },
});
