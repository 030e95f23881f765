import { renewTokens } from '@/services/account/renewTokens';
import { showForceLogoutPopup } from '@/services/account/session';
import { installResponseHandlers } from '@/services/http/responses';
import { checkQueueItToken, isHeldBack } from '@/services/waiting-room/QueueItHandler';
import { tellCartGone } from './payment/cartGone';

/** From now on every answer is settled before its caller sees it, with the help of these features. */
export const settleAnswers = () =>
  installResponseHandlers({
    renewTokens,
    endLogin: showForceLogoutPopup,
    isHeldBack,
    sendInTurn: checkQueueItToken,
    tellCartGone,
  });
