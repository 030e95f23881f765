/*
 * Shows a checkbox whose tick is read from the cart and whose changes go to chooseToSaveCard. It
 * keeps no state of its own, so a default set elsewhere, as PaymentMethodSection does through
 * saveCardByDefault, can show up here without a press.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CheckBox } from '@/components/kit/CheckBox';
import { I18n } from '@/i18n';
import { chooseToSaveCard } from '@/store/payment/choosing/choosePayment';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  show?: boolean;
  /** Called before the box is ticked. */
  onPress?: () => void;
}

/** A checkbox to save the new card for later payments. */
export function SaveCreditForNext({ show = false, onPress }: Props) {
  // Only an exact true ticks the box; an undefined value leaves it clear.
  const isSaved = useSelector(({ cart }: RootState) => cart.saveCardInd === true);
  if (!show) return null;
  return (
    <View {...testID(TestIds.viewSaveCreditForNext)} style={styles.panel}>
      <CheckBox
        name={I18n.t('checkout$.saveCreditCardForNext')}
        checked={isSaved}
        numberOfLines={2}
        change={(_, checked) => {
          // Runs on ticking but not on clearing. OtherMethod uses it to empty the bank card number
          // before the choice is stored.
          if (checked) onPress?.();
          chooseToSaveCard(checked);
        }}
        wrapStyle={styles.box}
      />
    </View>
  );
}

const styles = StyleSheet.create({ panel: { paddingVertical: 10 }, box: { marginBottom: 0 } });
