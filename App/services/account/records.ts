export interface Address {
  id?: string;
  email?: string;
  /** The vector of an encrypted e-mail. */
  iv?: string;
  district?: string;
  mobileNumberCountryCode?: string;
  /** The first of the member's addresses. */
  defaultAddress?: boolean;
  isDefaultShippingAddress?: boolean;
  [field: string]: unknown;
}

/** The commerce platform's record of a customer. */
export interface Profile {
  uid?: string;
  name?: string;
  firstName?: string;
  lastName?: string;
  title?: string;
  mobileNumber?: string;
  /** The member's number at the loyalty programme, for members without a card. */
  cfId?: string;
  defaultAddress?: Address;
  loyaltyInformation?: {
    memberNumber?: string;
    cardNumber?: string;
    cardType?: string;
    estampList?: readonly unknown[];
  };
  userGroups?: readonly { uid: string; crmSegmentCodes?: readonly string[] }[];
  allowCODPayment?: boolean;
  /** The step that a customer who signed in for the first time has yet to finish. */
  loginResultType?: string;
  iMember?: unknown;
  iwaMemberPhase?: string;
  [field: string]: unknown;
}

export interface MemberPointBalance {
  pointBalanceInformation?: {
    overallPointsBalance?: number | string;
    /** What the points are worth at a till. */
    overallAllowRedeemMoney?: { formattedValue?: string };
  };
}

/** The token endpoint's answer. In the store both tokens are ciphertexts, each with its vector beside it. */
export interface Tokens {
  access_token?: string;
  access_token_iv?: string;
  refresh_token?: string;
  refresh_token_iv?: string;
  token_type?: string;
  expires_in?: number;
  [field: string]: unknown;
}

export interface DeleteReason {
  answerId: string;
  /** "FREE_TEXT" lets the member write. */
  type?: string;
  detail?: { value?: string };
}
export interface DeleteQuestion {
  questionId?: string;
  deleteReasons?: readonly DeleteReason[];
}
/** What the member answered before leaving. */
export interface DeleteAnswer {
  questionId?: string;
  answerId?: string;
  freeTextContent: string;
}

/** What the shop remembers for a member. */
export interface PersonalizedData {
  /** Products, without "BP_", that the member is told of when they are back in stock. */
  productInterestsProductCodeList?: readonly string[];
  data?: unknown;
}
