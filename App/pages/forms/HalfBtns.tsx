/*
 * Draws the reset and submit buttons side by side, leaving both actions and the choice of look to
 * the caller.
 */
import { HalfBtn } from '@/components/popup/bodies/HalfBtn';
import { HalfBtnBar } from '@/components/popup/bodies/HalfBtnBar';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  reset: () => void;
  submit: () => void;
  /**
   * Selects the express variants of both buttons; if omitted, they are of the types `cancel` and
   * `ok`.
   */
  isExpressDelivery?: boolean;
  /** Identifies each of them for tests. */
  id?: string;
}

/** Below a form: starts it afresh, or sends it. */
export const HalfBtns = ({ reset, submit, isExpressDelivery = false, id = TestIds.viewHalfBtnContainer }: Props) => (
  <HalfBtnBar {...testID(TestIds.viewCorporateBuyBottomBtn)}>
    <HalfBtn id={id} type={isExpressDelivery ? 'expressCancel' : 'cancel'} title={I18n.t('reset')} onPress={reset} />
    <HalfBtn id={id} type={isExpressDelivery ? 'expressOk' : 'ok'} title={I18n.t('submit')} onPress={submit} />
  </HalfBtnBar>
);
