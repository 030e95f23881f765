import { get, send } from '@/services/http/commerce';

/** The groups that the shop counts a member among. */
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
const offer = (...path: readonly string[]) => ['cashleaf', 'partnership', CARD_OFFER, ...path];

export const VopApi = {
  /** Where the card network signs this member up. */
  getVOPCommunityURL: () => get<{ url?: string }>(offer('enroll')),
  requestVopOTP: () => send<OtpRequest>('post', offer('otp')),
  /** Links the card that the network's page has taken. */
  updateCF: ({ EUID, UID, CID }: { EUID: string; UID: string; CID: string }) =>
    send('post', offer('update'), { userKey: UID, userId: EUID, cardId: CID }),
  checkVopOTP: ({ passphrase, token }: { passphrase: string; token?: string }) =>
    send<object>('post', offer('otp', 'validate'), { passphrase, token }),
  checkCustomerGroups: () => get<CustomerGroups>(['users', 'current', 'customergroups']),
  getCrmAccountBalance: (type: string) => get<CrmAccountBalance>(['users', 'current', 'crmaccountbalance', type]),
};
