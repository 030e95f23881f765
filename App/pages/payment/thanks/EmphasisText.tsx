import { StyleSheet, Text } from 'react-native';
import { font, textStyles } from '@/components/theme';

/** Renders the parts of a text between "**" in bold. */
export const EmphasisText = ({ children }: { children: string }) => (
  <Text style={styles.text}>
    {children.split('**').map((part, index) => (
      <Text key={index} style={index % 2 === 1 && styles.strong}>
        {part}
      </Text>
    ))}
  </Text>
);

const styles = StyleSheet.create({
  text: { ...textStyles.body, flexShrink: 1 },
  strong: font('Roboto-Bold'),
});
