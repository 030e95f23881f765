import { StyleSheet, Text, View } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { TestIds, testID } from '@/utils/testIds';
import { Touchable } from './Touchable';

interface Props {
  cancelTitle?: string;
  confirmTitle?: string;
  clickCancel?: () => void;
  clickConfirm?: () => void;
  cancelDisable?: boolean;
  confirmDisable?: boolean;
  fromThankYouPage?: boolean;
  /** Test ID of the confirm button, if the page has its own. */
  confirmID?: string;
}

/** Cancel and confirm buttons side by side at the bottom of a page. */
export const ButtonGroup = ({
  cancelTitle,
  confirmTitle,
  clickCancel,
  clickConfirm,
  cancelDisable = false,
  confirmDisable = false,
  fromThankYouPage = false,
  confirmID = TestIds.btnCitipointComponentsButtongroupTouchableOpacity2,
}: Props) => (
  <View style={styles.row}>
    {!!cancelTitle && (
      <Touchable
        {...testID(TestIds.btnCitipointComponentsButtongroupTouchableOpacity1)}
        disabled={cancelDisable}
        onPress={clickCancel}
        style={styles.button}
      >
        <Text {...testID(fromThankYouPage ? TestIds.citiPointButtonCancel : undefined)} style={styles.cancel}>
          {cancelTitle}
        </Text>
      </Touchable>
    )}
    {!!confirmTitle && (
      <Touchable
        {...testID(confirmID)}
        disabled={confirmDisable}
        onPress={clickConfirm}
        style={[styles.button, confirmDisable ? styles.confirmDisabled : styles.confirm]}
      >
        <Text {...testID(fromThankYouPage ? TestIds.citiPointButtonConfirm : undefined)} style={styles.confirmText}>
          {confirmTitle}
        </Text>
      </Touchable>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: {
    ...centeredColumn,
    position: 'absolute',
    bottom: 0,
    flexDirection: 'row',
    height: 70,
    overflow: 'hidden',
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: palette.line,
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    backgroundColor: palette.card,
  },
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    backgroundColor: palette.card,
  },
  confirm: { backgroundColor: palette.brand },
  confirmDisabled: { backgroundColor: featureColors.buttons.confirmOff },
  cancel: { ...textStyles.button, color: palette.brand, textAlign: 'center' },
  confirmText: { ...textStyles.button, textAlign: 'center' },
});
