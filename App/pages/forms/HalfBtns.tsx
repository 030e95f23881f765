import { StyleSheet, View } from 'react-native';
import { HalfBtn } from '@/components/popup/bodies/HalfBtn';
import { palette } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  reset: () => void;
  submit: () => void;
  isExpressDelivery?: boolean;
  /** Identifies each of them for tests. */
  id?: string;
}

/** Below a form: starts it afresh, or sends it. */
export const HalfBtns = ({ reset, submit, isExpressDelivery = false, id = TestIds.viewHalfBtnContainer }: Props) => (
  <View {...testID(TestIds.viewCorporateBuyBottomBtn)} style={styles.bar}>
    <HalfBtn id={id} type={isExpressDelivery ? 'expressCancel' : 'cancel'} title={I18n.t('reset')} onPress={reset} />
    <HalfBtn id={id} type={isExpressDelivery ? 'expressOk' : 'ok'} title={I18n.t('submit')} onPress={submit} />
  </View>
);

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignSelf: 'center',
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    padding: 12,
    backgroundColor: palette.card,
  },
});
