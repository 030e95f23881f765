import { get } from '@/services/http/commerce';

/** The groups that the shop counts a member among. */
export interface CustomerGroups {
  userGroups?: readonly { uid?: string; crmSegmentCodes?: readonly string[] }[];
}

export const VopApi = {
  checkCustomerGroups: () => get<CustomerGroups>(['users', 'current', 'customergroups']),
};
