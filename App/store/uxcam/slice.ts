import { defineActions, mergeHandlers } from '../defineActions';

export interface UxcamState {
  /** The shopper has been asked about tracking and has not rejected it. */
  allowUxcamTracking: boolean;
  isPayment: boolean;
  paymentMethodForUxcam: string;
  /** Nothing has been recorded since the app was started. */
  isFirstSession: boolean;
  startRecordTimeISOString: string;
  stopRecordTimeISOString: string;
  /** The recording continues while the shopper pays in another app. */
  isShortBreakAllowed: boolean;
}

const now = () => new Date().toISOString();

const setters = {
  setIsPayment: (isPayment: boolean) => ({ isPayment }),
  setAllowUxcamTracking: (allowUxcamTracking: boolean) => ({ allowUxcamTracking }),
  setIsFirstSession: (isFirstSession: boolean) => ({ isFirstSession }),
  setStartRecordTimeISOString: () => ({ startRecordTimeISOString: now() }),
  setStopRecordTimeISOString: () => ({ stopRecordTimeISOString: now() }),
  setIsShortBreakAllowed: (isShortBreakAllowed: boolean) => ({ isShortBreakAllowed }),
  setPaymentMethodForUxcam: (paymentMethodForUxcam: string) => ({ paymentMethodForUxcam }),
} satisfies Record<string, (...args: never[]) => Partial<UxcamState>>;

const { creators, types, reducerOf } = defineActions(setters);
export default creators;
export const UxCamTypes = types;

export const INITIAL_STATE: UxcamState = {
  allowUxcamTracking: false,
  isPayment: false,
  paymentMethodForUxcam: '',
  isFirstSession: true,
  startRecordTimeISOString: now(),
  stopRecordTimeISOString: now(),
  isShortBreakAllowed: false,
};

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  // The recording itself continues.
  MEMBER_LEFT: (state) => ({ ...state, paymentMethodForUxcam: INITIAL_STATE.paymentMethodForUxcam }),
});
