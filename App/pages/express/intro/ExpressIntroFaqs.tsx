import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import type { ExpressIntroComponent } from '@/services/express/records';
import { TestIds, testID } from '@/utils/testIds';

/** Frequently asked questions about express shopping. */
export function ExpressIntroFaqs({ item: { title, subComponent = [] } }: { item: ExpressIntroComponent }) {
  if (!subComponent.length) return null;
  return (
    <View style={styles.section}>
      {!!title && (
        <Text role="heading" style={textStyles.total}>
          {title}
        </Text>
      )}
      {subComponent.map((question, index) => (
        <View key={index} style={styles.question}>
          <Text {...testID(TestIds.deliveryExpressModeTextFAQIndex)} style={textStyles.label}>
            {index + 1}.
          </Text>
          <View style={styles.words}>
            <Text {...testID(TestIds.deliveryExpressModeTextFAQTitle)} style={textStyles.label}>
              {question.title}
            </Text>
            <Text style={textStyles.body}>{question.subTitle}</Text>
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  section: {
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    gap: 16,
    marginTop: 16,
    padding: 16,
    borderTopWidth: 5,
    borderColor: palette.line,
  },
  question: { flexDirection: 'row', gap: 6 },
  words: { flex: 1, gap: 4 },
});
