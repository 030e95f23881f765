import { defineActions, unchanged } from '../defineActions';

interface WaitingRoomPage {
  isVisible?: boolean;
  url?: string;
  /** Passes the waiting room's token to the request that is waiting for it. */
  didGetToken?: (token: string) => void;
}
export interface WaitingRoomState {
  queueItToken?: string;
  queueItWebViewConfig: WaitingRoomPage;
}

const { creators, types, reducerOf } = defineActions({
  setQueueItToken: (token: string) => ({ token }),
  setQueueItWebViewConfig: (config: WaitingRoomPage) => ({ config }),
});
export default creators;
export const waitingRoomTypes = types;

export const INITIAL_STATE: WaitingRoomState = { queueItWebViewConfig: {} };

export const reducer = reducerOf(INITIAL_STATE, {
  // The place in the queue belongs to the device.
  MEMBER_LEFT: unchanged,
  SET_QUEUE_IT_TOKEN: (state, { token }) => ({ ...state, queueItToken: token }),
  SET_QUEUE_IT_WEB_VIEW_CONFIG: (state, { config }) => ({ ...state, queueItWebViewConfig: config }),
});
