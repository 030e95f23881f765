/*
 * Draws a bar with a reset and a submit button, whose actions come from the caller and whose look
 * follows the express mode.
 */
import { HalfBtn } from '@/components/popup/bodies/HalfBtn';
import { HalfBtnBar } from '@/components/popup/bodies/HalfBtnBar';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  reset: () => void;
  submit: () => void;
  /** Test ID of both buttons. */
  id?: string;
}

/** The buttons below a form that reset and submit it. */
export function ResetSubmitButtons({ reset, submit, id = TestIds.viewHalfBtnContainer }: Props) {
  // Read here with a hook, so callers don't pass the mode, and the component must be rendered
  // where that hook works.
  const isExpress = useIsExpress();
  return (
    <HalfBtnBar {...testID(TestIds.viewCorporateBuyBottomBtn)}>
      <HalfBtn id={id} type={isExpress ? 'expressCancel' : 'cancel'} title={I18n.t('reset')} onPress={reset} />
      <HalfBtn id={id} type={isExpress ? 'expressOk' : 'ok'} title={I18n.t('submit')} onPress={submit} />
    </HalfBtnBar>
  );
}
