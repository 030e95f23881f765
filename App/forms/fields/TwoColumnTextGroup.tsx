import { StyleSheet, Text, View } from 'react-native';
import { font, textStyles } from '@/components/theme';

interface Props {
  label?: string;
  text?: string;
  description?: string;
}

/** A read-only value beside its label. */
export const TwoColumnTextGroup = ({ label, text, description }: Props) =>
  (!!label || !!text) && (
    <View style={styles.group}>
      <View style={styles.line}>
        {!!label && <Text style={styles.label}>{label}</Text>}
        {!!text && <Text style={styles.text}>{text}</Text>}
      </View>
      {!!description && <Text style={textStyles.caption}>{description}</Text>}
    </View>
  );

const styles = StyleSheet.create({
  group: { gap: 4, paddingVertical: 10 },
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 16 },
  label: { ...textStyles.body, ...font('Roboto-Medium') },
  text: { ...textStyles.body, flexShrink: 1 },
});
