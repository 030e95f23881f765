import type { OtpAction, OtpToken, OtpTokenRequest } from '@/services/account/records';
import AppStore from '../AppStore';
import AccountActions from './slice';

/** Has a one-time code sent, and rejects when that is refused. */
export const sendCode = (action: OtpAction, type: OtpTokenRequest['type'], target: string, countryCode?: string) =>
  new Promise<OtpToken>((resolve, reject) =>
    AppStore.dispatch(AccountActions.requestOtpToken(action, type, target, resolve, reject, countryCode)),
  );
