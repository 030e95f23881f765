import { Loading } from '@/components/loading/Loading';
import type { OtpToken } from '@/services/account/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';

/** What the member has said of themselves: where a code can go. */
export interface Recipient {
  email?: string;
  mobile?: string;
  mobileNumberCountryCode?: string;
}

/** Sends a code to a member who has forgotten the password. */
export async function requestCode({ email, mobile = '', mobileNumberCountryCode: countryCode }: Recipient) {
  Loading.show(true, true);
  try {
    const token = await new Promise<OtpToken>((resolve, reject) =>
      AppStore.dispatch(
        email
          ? AccountActions.requestOtpToken('FORGOTTEN_PASSWORD_BY_EMAIL', 'EMAIL', email, resolve, reject)
          : AccountActions.requestOtpToken('FORGOTTEN_PASSWORD_BY_SMS', 'SMS', mobile, resolve, reject, countryCode),
      ),
    );
    return { ...token, countryCode };
  } finally {
    Loading.hidden();
  }
}
