import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

/** Asks before a filled-in form is left, by button, key or swipe. `instead` replaces going back. */
export function useLeaveQuestion(isExpressDelivery: boolean, instead?: () => void) {
  const navigation = useNavigation();
  const [isFree, setFree] = useState(false);
  const leave = useRef<() => void>(undefined);
  // The screen can go only once it has been drawn without the question.
  useEffect(() => {
    if (isFree) leave.current?.();
  }, [isFree]);
  const leaveFreely = (how: () => void) => {
    leave.current = how;
    if (isFree) how();
    else setFree(true);
  };

  const isAsking = useRef(false);
  usePreventRemove(!isFree, ({ data: { action } }) => {
    if (isAsking.current) return;
    isAsking.current = true;
    Popup[isExpressDelivery ? 'ExpressConfirm' : 'Confirm']({
      animationType: 'fade',
      title: I18n.t('myAddress.leavePopupTitle'),
      content: I18n.t('myAddress.leavePopupMessage'),
      okText: I18n.t('myAddress.leavePopupConfirmButton'),
      cancelText: I18n.t('cancel'),
      isExpressDelivery,
      onOk(hidden) {
        hidden();
        leaveFreely(instead ?? (() => navigation.dispatch(action)));
      },
      onCancel(hidden) {
        isAsking.current = false;
        hidden();
      },
    });
  });
  return { leaveFreely };
}
