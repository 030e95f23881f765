import { leaveQuestion } from '@/components/popup/leaveQuestion';
import { I18n } from '@/i18n';
import { backToStandardMode } from '@/store/express/backToStandardMode';
import { TestIds } from '@/utils/testIds';

const ask = leaveQuestion();

/** Says what changes before the shopper goes back to the usual shop. */
export const askToLeaveExpress = () =>
  ask({
    title: I18n.t('express.leave.dialog.msg.title'),
    content: I18n.t('express.leave.dialog.msg.body'),
    okText: I18n.t('express.leave.dialog.confirm'),
    cancelText: I18n.t('express.leave.dialog.cancel'),
    okId: TestIds.deliveryExpressModeButtonHeaderDialogConfirm,
    cancelId: TestIds.deliveryExpressModeButtonHeaderDialogCancel,
    isExpressDelivery: true,
    onOk: (hidden) => hidden(() => void backToStandardMode()),
  });
