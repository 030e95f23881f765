import { renewTokens } from '@/services/account/renewTokens';
import { showForceLogoutPopup } from '@/services/account/session';
import { installResponseHandlers } from '@/services/http/responses';
import { checkQueueItToken, isHeldBack } from '@/services/waiting-room/QueueItHandler';
import { handleCartGone } from './payment/cartGone';

/** Installs the handlers that every response passes through before its caller gets it. */
export const connectResponseHandlers = () =>
  installResponseHandlers({
    renewTokens,
    endLogin: showForceLogoutPopup,
    isHeldBack,
    sendInTurn: checkQueueItToken,
    handleCartGone,
  });
