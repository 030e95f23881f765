import { Loading } from '@/components/loading/Loading';
import { sendOneTimeCode } from '@/store/account/sendOneTimeCode';

/** The contact that the member has entered, to send the code to. */
export interface Recipient {
  email?: string;
  mobile?: string;
  mobileNumberCountryCode?: string;
}

/** Sends a code to a member who has forgotten the password. */
export async function requestPasswordCode({ email, mobile = '', mobileNumberCountryCode: countryCode }: Recipient) {
  Loading.show(true, true);
  try {
    const token = await (email
      ? sendOneTimeCode('FORGOTTEN_PASSWORD_BY_EMAIL', 'EMAIL', email)
      : sendOneTimeCode('FORGOTTEN_PASSWORD_BY_SMS', 'SMS', mobile, countryCode));
    return { ...token, countryCode };
  } finally {
    Loading.hidden();
  }
}
