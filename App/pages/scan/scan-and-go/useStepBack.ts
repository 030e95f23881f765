import { useState } from 'react';
import { useOverrideBack } from '@/components/kit/useOverrideBack';
import { createLeaveConfirmation } from '@/components/popup/createLeaveConfirmation';
import { I18n } from '@/i18n';

interface Options {
  /** Undefined if going back leaves the store. */
  toScanning?: () => void;
  leave: () => void;
}

/** Goes back one step, and asks for confirmation before a basket is lost. */
export function useStepBack({ toScanning, leave }: Options) {
  const [askToLeave] = useState(createLeaveConfirmation);
  function goBack() {
    if (toScanning) return toScanning();
    return askToLeave({
      title: I18n.t('scan.areYouSureTitle'),
      content: I18n.t('scan.areYouSureContent'),
      okText: I18n.t('scan.quit'),
      cancelText: I18n.t('cancel'),
      onOk(hidden) {
        hidden();
        leave();
      },
    });
  }
  useOverrideBack(goBack);
  return goBack;
}
