import type { OtpAction, OtpToken, OtpTokenRequest } from '@/services/account/records';
import { dispatchAsync } from '../dispatchAsync';
import AccountActions from './slice';

/** Has a one-time code sent, and rejects when that is refused. */
export const sendCode = (action: OtpAction, type: OtpTokenRequest['type'], target: string, countryCode?: string) =>
  dispatchAsync<OtpToken>((...done) => AccountActions.requestOtpToken(action, type, target, ...done, countryCode));
