/*
 * Shows a centred button that passes a fixed sample to `share` and discards the outcome, so that a
 * rejected promise neither changes the page nor goes unhandled.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { share } from '@/platform/share';
import { TestIds, testID } from '@/utils/testIds';

const SAMPLE = { title: ' 消息的标题', message: 'Larchmart' };

export const ShareDemoPage = () => (
  <View style={styles.page}>
    <Touchable
      {...testID(TestIds.btnShareIndexTouchableOpacity1)}
      // It does not matter whether it was shared.
      onPress={() => void share(SAMPLE).catch(() => undefined)}
      style={styles.button}
    >
      <Text style={textStyles.link}>分享</Text>
    </Touchable>
  </View>
);

/**
 * `minHeight` keeps room for the button where the parent has no height for `flex` to fill.
 */
const styles = StyleSheet.create({
  page: { flex: 1, minHeight: 120, alignItems: 'center', justifyContent: 'center', backgroundColor: palette.page },
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 24 },
});
