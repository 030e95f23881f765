/*
 * Puts `CartTotals` into a bottom sheet of fixed height, with a heading that stays in place while
 * the totals scroll. The caller owns `show`.
 */
import { ScrollView, StyleSheet, Text } from 'react-native';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { calcHeight } from './calcHeight';
import { CartTotals } from './OrderSummary';

interface Props {
  show: boolean;
  onCancel?: () => void;
  onOk?: () => void;
}

/** The order summary as a bottom sheet, opened from the cart's footer. */
export default function PopupOrderSummary(props: Props) {
  // An empty cart and closed sections give a height of 560. Opening a section does not change it,
  // so rows that don't fit have to be scrolled to.
  return (
    <ConfirmActionSheet
      {...props}
      showButton={false}
      customHeight={calcHeight({}, false)}
      setShow={props.onCancel}
      backgroundOnPress={props.onCancel}
    >
      <Text role="heading" style={styles.heading}>
        {I18n.t('orderSummary')}
      </Text>
      <ScrollView contentContainerStyle={styles.content}>
        <CartTotals />
      </ScrollView>
    </ConfirmActionSheet>
  );
}

const styles = StyleSheet.create({
  heading: { ...textStyles.heading, marginBottom: 8, textAlign: 'center' },
  content: { paddingHorizontal: 20, paddingBottom: 20 },
});
