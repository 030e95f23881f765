import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

/** The number of products in an express list. */
export const PlpTotalResult = ({ totalProductLength = 0 }: { totalProductLength?: number }) => (
  <Text {...testID(TestIds.deliveryAddressExpressModeTextPLPTotalResult)} style={styles.line}>
    {I18n.t('expressMode.plpTotalResults').replace('{R1}', String(totalProductLength))}
    <Text {...testID(TestIds.deliveryAddressExpressModeTextPLPTotalResultsHighLight)} style={styles.highlight}>
      {I18n.t('expressMode.plpTotalResultsHighLight')}
    </Text>
  </Text>
);

const styles = StyleSheet.create({
  line: { ...textStyles.caption, paddingBottom: 8, textAlign: 'center' },
  highlight: { ...textStyles.brightTag, color: palette.quietText },
});
