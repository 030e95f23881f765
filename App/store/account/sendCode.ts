import type { OtpAction, OtpToken, OtpTokenRequest } from '@/services/account/records';
import { ask } from '../ask';
import AccountActions from './slice';

/** Has a one-time code sent, and rejects when that is refused. */
export const sendCode = (action: OtpAction, type: OtpTokenRequest['type'], target: string, countryCode?: string) =>
  ask<OtpToken>((...done) => AccountActions.requestOtpToken(action, type, target, ...done, countryCode));
