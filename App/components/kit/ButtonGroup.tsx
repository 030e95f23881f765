import { StyleSheet, Text, View } from 'react-native';
import { Colors, font } from '@/components/theme';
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
}

/** Cancel and confirm side by side at the lower edge of a page. */
export const ButtonGroup = ({
  cancelTitle,
  confirmTitle,
  clickCancel,
  clickConfirm,
  cancelDisable = false,
  confirmDisable = false,
  fromThankYouPage = false,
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
        {...testID(TestIds.btnCitipointComponentsButtongroupTouchableOpacity2)}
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

const text = { ...font('Roboto-Medium'), fontSize: 16 };
const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    bottom: 0,
    flexDirection: 'row',
    width: '100%',
    height: 70,
    overflow: 'hidden',
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: '#E6E7E8',
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    backgroundColor: Colors.white,
  },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.white },
  confirm: { backgroundColor: '#3f5ab5' },
  confirmDisabled: { backgroundColor: '#9facda' },
  cancel: { ...text, color: '#3F5AB5' },
  confirmText: { ...text, color: '#FFFFFF' },
});
