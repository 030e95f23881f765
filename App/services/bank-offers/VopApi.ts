import { MemberClient } from '@/services/http/clients';
import { get, commerceUrl } from '@/services/http/commerce';

/** The member's customer groups. */
export interface CustomerGroups {
  userGroups?: readonly { uid?: string; crmSegmentCodes?: readonly string[] }[];
}
/** The member's remaining balance in each account. */
export interface CrmAccountBalance {
  entries?: readonly { accountId?: string; calculatedBalance?: number }[];
}
export interface VopOtpToken {
  /** Sent back to the server together with the one-time code. */
  token?: string;
}

/** The card offer's name in the records of members, cards and promotions. */
export const CARD_OFFER = 'CF_ZEZAZ';
const urlOfOffer = (...path: readonly string[]) => commerceUrl(['cashleaf', 'partnership', CARD_OFFER, ...path]);

/** One-time codes, the card network's IDs and the URL of its sign-up page must not be logged. */
const isSecret = true;
const post = async <T = unknown>(path: readonly string[], data: object = {}) =>
  MemberClient.json<T>(urlOfOffer(...path), { params: { $config: { data } } }, { isSecret });

export const VopApi = {
  /** The page on which the card network signs the member up. */
  getVOPCommunityURL: async () =>
    MemberClient.get<{ url?: string }>(urlOfOffer('enroll'), { params: {} }, { isSecret }),
  requestVopOTP: () => post<VopOtpToken>(['otp']),
  /** Links the card that was entered on the card network's page. */
  updateCF: ({ EUID, UID, CID }: { EUID: string; UID: string; CID: string }) =>
    post(['update'], { userKey: UID, userId: EUID, cardId: CID }),
  checkVopOTP: ({ passphrase, token }: { passphrase: string; token?: string }) =>
    post<object>(['otp', 'validate'], { passphrase, token }),
  checkCustomerGroups: () => get<CustomerGroups>(['users', 'current', 'customergroups']),
  getCrmAccountBalance: (type: string) => get<CrmAccountBalance>(['users', 'current', 'crmaccountbalance', type]),
};
