/*
 * Draws the radio row that saved cards and other methods share. The Touchable takes the press and
 * tells screen readers the state, while the accessory lies outside it and so stays usable and
 * undimmed when the row is disabled. The row keeps no state: it looks chosen only when the caller
 * says so.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { IRadio } from '@/components/kit/IRadio';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';

/** Styles for the logos of banks and wallets, which are also used outside `PaymentRow`. */
export const PaymentMethodIconStyles = StyleSheet.create({
  paymentMethodIcon: { width: 50, height: 50 },
  iconMarginRight: { marginRight: 20 },
});

interface Props extends Pick<TouchableProps, 'accessibilityLabel' | 'onPress' | 'testID'> {
  isChosen: boolean;
  /**
   * Blocks the press and halves the opacity, but doesn't clear the radio button, so a row can be
   * both chosen and disabled.
   */
  disabled: boolean;
  children: ReactNode;
  /** A separate button beside the row. */
  accessory?: ReactNode;
}

/** One payment method. */
export const PaymentRow = ({ isChosen, disabled, children, accessory, ...press }: Props) => (
  <View style={styles.row}>
    <Touchable
      role="radio"
      aria-checked={isChosen}
      aria-disabled={disabled}
      disabled={disabled}
      {...press}
      style={[styles.choice, disabled && styles.off]}
    >
      <IRadio type="mid" checked={isChosen} />
      {children}
    </Touchable>
    {accessory}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  off: { opacity: 0.5 },
  choice: { flex: 1, minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12 },
});
