import type { OtpAction, OtpToken, OtpTokenRequest } from '@/services/account/records';
import { dispatchAsync } from '../dispatchAsync';
import AccountActions from './slice';

/** Sends a one-time code, and rejects if the server refuses. */
export const sendOneTimeCode = (
  action: OtpAction,
  type: OtpTokenRequest['type'],
  target: string,
  countryCode?: string,
) => dispatchAsync<OtpToken>((...done) => AccountActions.requestOtpToken(action, type, target, ...done, countryCode));
