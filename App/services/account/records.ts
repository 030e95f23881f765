type Flag = boolean | 'true' | 'false';

/** A delivery address, or the contact details of a person who picks up an order. */
export interface Address {
  id?: string;
  /** The same as `id`, under the name that address validation uses. */
  addressId?: number | string;
  /** The member's own name for the address. */
  addressBookName?: string;
  titleCode?: string;
  title?: string;
  firstName?: string;
  lastName?: string;
  email?: string;
  /** The initialisation vector of an encrypted e-mail address. */
  iv?: string;
  mobileNumber?: string;
  /** "852" for Hong Kong */
  mobileNumberCountryCode?: string;
  phone?: string;
  mobilePhone?: string;

  lmtLine1?: string;
  lmtLine2?: string;
  addressLine1?: string;
  addressLine2?: string;
  streetName?: string;
  floor?: string;
  unitNumber?: string;
  /** Display lines of a member's address, from the region (1) down to the flat (4). */
  displayAddress1?: string;
  displayAddress2?: string;
  displayAddress3?: string;
  displayAddress4?: string;
  /** The whole address in one line. */
  formattedAddress?: string;
  district?: string;
  districtCode?: string;
  districtText?: string;
  /** The region's code. Requests call it `area`, and the billing address form calls it `town`. */
  region?: string;
  area?: string;
  town?: string;
  regionText?: string;
  country?: { isocode?: string; code?: string };

  /** The member's default address. */
  defaultAddress?: boolean;
  isDefaultShippingAddress?: boolean;
  shippingAddress?: Flag;
  billingAddress?: Flag;
  visibleInAddressBook?: Flag;
  /**
   * "K7_AUTO_CONVERT_UNCONFIRMED" marks an address that the shop has converted and the member has not confirmed yet.
   */
  addressSource?: string;
  [field: string]: unknown;
}

/** A saved payment card. Its number is masked. */
export interface SavedCardRecord {
  id?: string;
  tokenPk?: string;
  cardNumber?: string;
  defaultPayment?: boolean;
  expired?: boolean;
  paymentMode?: { code?: string };
  availableProgramsList?: readonly { programName?: string; isEnrolled?: boolean }[];
}

/** A stamp card. */
export interface EStampInfo {
  name?: string;
  point?: number | string;
  iconLink?: string;
  /** When stamps can be earned, and when the card can be redeemed. */
  earnPeriodStartDate?: string;
  earnPeriodEndDate?: string;
  expirationStartDate?: string;
  expirationEndDate?: string;
  /** Path of the stamp card's page on the commerce platform. */
  redirectLinkForApp?: string;
}

/** The commerce platform's record of a customer. */
export interface Profile {
  uid?: string;
  name?: string;
  firstName?: string;
  lastName?: string;
  title?: string;
  mobileNumber?: string;
  /** The loyalty programme's member number, for members without a card. */
  cfId?: string;
  defaultAddress?: Address;
  loyaltyInformation?: {
    memberNumber?: string;
    cardNumber?: string;
    cardType?: string;
    estampList?: readonly EStampInfo[];
  };
  userGroups?: readonly { uid: string; crmSegmentCodes?: readonly string[] }[];
  preferencesInformation?: {
    cardfaceImageUrl?: string;
    defaultCardfaceImageUrl?: string;
    communicationMethods?: unknown;
  };
  allowCODPayment?: boolean;
  /** The step that is still missing after a customer's first login. */
  loginResultType?: string;
  iMember?: unknown;
  iwaMemberPhase?: string;
  [field: string]: unknown;
}

export interface MemberPointBalance {
  pointBalanceInformation?: {
    overallPointsBalance?: number | string;
    /** The points' value in money. */
    overallAllowRedeemMoney?: { formattedValue?: string };
    /** Points grouped by expiry date. */
    entries?: readonly { expirationDate?: string; pointsBalance?: number }[];
  };
  loyaltyInformation?: { pointsBalance?: number };
}

export type OtpAction = 'REGISTRATION' | 'FORGOTTEN_PASSWORD_BY_EMAIL' | 'FORGOTTEN_PASSWORD_BY_SMS' | 'MEMBER_UPGRADE';

/** Requests a one-time code. */
export interface OtpTokenRequest {
  action: OtpAction;
  type: 'SMS' | 'EMAIL';
  /** A mobile number or an e-mail address. */
  target: string;
  countryCode?: string;
  lang: string;
}

/** Returned when a code has been sent. Together with the code, `token` and `target` prove who received it. */
export interface OtpToken {
  token?: string;
  target?: string;
  countryCode?: string;
  /** Shown before the code, to distinguish it from earlier ones. */
  prefix?: string;
  /** Time (ms) until another code can be requested. */
  smsTimespan?: number | string;
  sendCount?: number;
  maxSendCount?: number;
  trialCount?: number;
  maxTrialCount?: number;
  /** The reason, as a code and a text, if no code has been sent. */
  code?: string;
  message?: string;
}

/** Purchases made with the member's card, with the points earned. */
export interface MemberPointTransactions {
  entries?: readonly {
    transactionDate?: string;
    basePoint?: number;
    extraPoint?: number;
    /** The text key of the retailer's name. */
    retailer?: string;
    storeName?: string;
    paymentAmount?: { formattedValue?: string };
    redeemPoint?: number;
  }[];
}

interface Picture {
  media?: { url?: string };
}
/** A stamp campaign. */
export interface EstampCampaign {
  id?: string;
  estampCampaignCode?: string;
  title?: string;
  EStampEarnCampaignStartDate?: string;
  EStampEarnCampaignEndDate?: string;
  banner?: Picture;
  /** Only the first entry is used. Its `balance` is the member's number of stamps. */
  campaignCrmNMedia?: readonly {
    pointLogo?: Picture;
    logo?: Picture;
    crmAccountInformation?: { balance?: number };
  }[];
  /** HTML, like `TCText`. */
  description?: string;
  TCText?: string;
  otherRedeemProducts?: readonly RedeemableProduct[];
}
export interface RedeemableProduct {
  name?: string;
  images?: readonly Picture[];
}
export interface EstampCampaigns {
  entries?: readonly EstampCampaign[];
}

/** A message in the member's inbox. */
export interface InboxMessage {
  id: string | number;
  /** The inbox that the message belongs to. */
  targetType?: string;
  /** "unread"; any other value means that it has been opened. */
  status?: string;
  title?: string;
  contentPreview?: string;
  /** HTML, which can begin with a promotion code in a "<PROMO>" tag. */
  content?: string;
  postDate?: string;
}

/**
 * The token endpoint's response. In the store both tokens are encrypted, with their initialisation vectors beside them.
 */
export interface Tokens {
  access_token?: string;
  access_token_iv?: string;
  refresh_token?: string;
  refresh_token_iv?: string;
  token_type?: string;
  expires_in?: number;
  [field: string]: unknown;
}

export interface DeletionReason {
  answerId: string;
  /** "FREE_TEXT" lets the member enter a reason. */
  type?: string;
  detail?: { value?: string };
}
export interface DeletionQuestion {
  questionId?: string;
  deleteReasons?: readonly DeletionReason[];
}
/** The member's reason for deleting the account. */
export interface DeletionAnswer {
  questionId?: string;
  answerId?: string;
  freeTextContent: string;
}

/** The member's preferences on the commerce platform. */
export interface PersonalizedData {
  /** Products with a back-in-stock alert, without "BP_". */
  productInterestsProductCodeList?: readonly string[];
  data?: unknown;
}
