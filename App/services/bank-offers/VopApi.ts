import { MemberClient } from '@/services/http/clients';
import { get, urlOf } from '@/services/http/commerce';

/** The groups that a member belongs to. */
export interface CustomerGroups {
  userGroups?: readonly { uid?: string; crmSegmentCodes?: readonly string[] }[];
}
/** What is left to a member, account by account. */
export interface CrmAccountBalance {
  entries?: readonly { accountId?: string; calculatedBalance?: number }[];
}
export interface OtpRequest {
  /** Goes back to the server with the code that the member was sent. */
  token?: string;
}

/** The bank's card offer, as members, cards and promotions name it. */
export const CARD_OFFER = 'CF_ZEZAZ';
const urlOfOffer = (...path: readonly string[]) => urlOf(['cashleaf', 'partnership', CARD_OFFER, ...path]);

/** Codes, the network's ids for a card and its owner, and the address of their page must not be logged. */
const isSecret = true;
const post = async <T = unknown>(path: readonly string[], data: object = {}) =>
  MemberClient.json<T>(urlOfOffer(...path), { params: { $config: { data } } }, { isSecret });

export const VopApi = {
  /** Where the card network signs this member up. */
  getVOPCommunityURL: async () =>
    MemberClient.get<{ url?: string }>(urlOfOffer('enroll'), { params: {} }, { isSecret }),
  requestVopOTP: () => post<OtpRequest>(['otp']),
  /** Links the card that the network's page has taken. */
  updateCF: ({ EUID, UID, CID }: { EUID: string; UID: string; CID: string }) =>
    post(['update'], { userKey: UID, userId: EUID, cardId: CID }),
  checkVopOTP: ({ passphrase, token }: { passphrase: string; token?: string }) =>
    post<object>(['otp', 'validate'], { passphrase, token }),
  checkCustomerGroups: () => get<CustomerGroups>(['users', 'current', 'customergroups']),
  getCrmAccountBalance: (type: string) => get<CrmAccountBalance>(['users', 'current', 'crmaccountbalance', type]),
};
