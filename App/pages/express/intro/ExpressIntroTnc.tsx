import { Linking, StyleSheet, Text, View } from 'react-native';
import { logError } from '@/analytics/events/logError';
import { alertMsg } from '@/components/popup/alerts';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import type { ExpressIntroComponent } from '@/services/express/records';
import { TestIds, testID } from '@/utils/testIds';

/** Editors write most links without "https://". No other scheme is opened. */
async function openUrl(target: string) {
  const url = `https://${target.replace(/^https?:\/\//i, '')}`;
  try {
    await Linking.openURL(url);
  } catch (failure) {
    logError(failure);
    alertMsg({ title: 'Error', content: `Can't handle url: ${target}` });
  }
}

/** A condition may end with a link, which is shown as its URL. */
function Condition({ title = '' }: { title?: string }) {
  const [, text = title, link = ''] = /^(.*?)(<a.*)$/s.exec(title) ?? [];
  const target = /href="([^"]*)"/.exec(link)?.[1];
  if (!target)
    return (
      <Text {...testID(TestIds.deliveryExpressModeTextIntroTncNOTWebText)} style={styles.text}>
        {text}
      </Text>
    );
  return (
    <Text style={styles.text}>
      {text}
      <Text
        role="link"
        {...testID(TestIds.deliveryExpressModeTextIntroTncWebText)}
        onPress={() => void openUrl(target)}
        style={textStyles.link}
      >
        {target}
      </Text>
    </Text>
  );
}

/** The terms and conditions of express orders. */
export function ExpressIntroTnc({ item: { title, subTitle, subComponent } }: { item: ExpressIntroComponent }) {
  const general = subComponent?.[0];
  return (
    <View style={styles.section}>
      {!!title && (
        <Text role="heading" {...testID(TestIds.deliveryExpressModeTextIntroTncTitle)} style={textStyles.total}>
          {title}
        </Text>
      )}
      {!!subTitle && (
        <Text {...testID(TestIds.deliveryExpressModeTextIntroTncSubTitle)} style={textStyles.body}>
          {subTitle}
        </Text>
      )}
      {general && (
        <Text {...testID(TestIds.deliveryExpressModeTextIntroTncGeneralConditionTitle)} style={textStyles.label}>
          {general.title}
        </Text>
      )}
      {general?.subComponentChildVOList?.map((condition, index) => (
        <View key={index} style={styles.condition}>
          <Text {...testID(TestIds.deliveryExpressModeTextIntroTncWebIndex)} style={textStyles.body}>
            {index + 1}.
          </Text>
          <Condition title={condition.title} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { width: '100%', maxWidth: COLUMN_WIDTH, gap: 10, padding: 16, backgroundColor: palette.page },
  condition: { flexDirection: 'row', gap: 6 },
  text: { ...textStyles.body, flex: 1 },
});
