type Flag = boolean | 'true' | 'false';

/** An address, or a person who picks up an order. */
export interface Address {
  id?: string;
  /** The same number, as the address check needs it. */
  addressId?: number | string;
  /** What the member calls it. */
  addressBookName?: string;
  titleCode?: string;
  title?: string;
  firstName?: string;
  lastName?: string;
  email?: string;
  /** The vector of an encrypted e-mail. */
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
  /** Lines to be shown, the last one first. */
  displayAddress1?: string;
  displayAddress2?: string;
  displayAddress3?: string;
  displayAddress4?: string;
  /** All of it in one line. */
  formattedAddress?: string;
  district?: string;
  districtCode?: string;
  districtText?: string;
  /** The code of the region; requests call it `area`, and the form of billing addresses `town`. */
  region?: string;
  area?: string;
  town?: string;
  regionText?: string;
  country?: { isocode?: string; code?: string };

  /** The first of the member's addresses. */
  defaultAddress?: boolean;
  isDefaultShippingAddress?: boolean;
  shippingAddress?: Flag;
  billingAddress?: Flag;
  visibleInAddressBook?: Flag;
  /** "K7_AUTO_CONVERT_UNCONFIRMED" is an address that the shop has rewritten and the member has yet to confirm. */
  addressSource?: string;
  [field: string]: unknown;
}

/** A card that the member pays with again. Its number is masked. */
export interface SavedCardRecord {
  id?: string;
  tokenPk?: string;
  cardNumber?: string;
  defaultPayment?: boolean;
  expired?: boolean;
  paymentMode?: { code?: string };
  availableProgramsList?: readonly { programName?: string; isEnrolled?: boolean }[];
}

/** A card that fills with stamps. */
export interface EStampInfo {
  name?: string;
  point?: number | string;
  iconLink?: string;
  /** When stamps are given for it, and when it can be redeemed. */
  earnPeriodStartDate?: string;
  earnPeriodEndDate?: string;
  expirationStartDate?: string;
  expirationEndDate?: string;
  /** The page about it, on the commerce platform. */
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
  /** The member's number at the loyalty programme, for members without a card. */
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
    /** Points that run out on the same day. */
    entries?: readonly { expirationDate?: string; pointsBalance?: number }[];
  };
  loyaltyInformation?: { pointsBalance?: number };
}

export type OtpAction = 'REGISTRATION' | 'FORGOTTEN_PASSWORD_BY_EMAIL' | 'FORGOTTEN_PASSWORD_BY_SMS' | 'MEMBER_UPGRADE';

/** Asks for a one-time code. */
export interface OtpTokenRequest {
  action: OtpAction;
  type: 'SMS' | 'EMAIL';
  /** A mobile number or an e-mail address. */
  target: string;
  countryCode?: string;
  lang: string;
}

/** A code has been sent. Together with it, `token` and `target` prove who received it. */
export interface OtpToken {
  token?: string;
  target?: string;
  countryCode?: string;
  /** Tells this code from an older one. */
  prefix?: string;
  /** How long (ms) until another code may be asked for. */
  smsTimespan?: number | string;
  sendCount?: number;
  maxSendCount?: number;
  trialCount?: number;
  maxTrialCount?: number;
}

/** What the member has bought with their card, and the points that it brought. */
export interface MemberPointTransactions {
  entries?: readonly {
    transactionDate?: string;
    basePoint?: number;
    extraPoint?: number;
    /** The key of the retailer's name. */
    retailer?: string;
    storeName?: string;
    paymentAmount?: { formattedValue?: string };
    redeemPoint?: number;
  }[];
}

interface Picture {
  media?: { url?: string };
}
/** What stamps are collected for. */
export interface EstampCampaign {
  id?: string;
  estampCampaignCode?: string;
  title?: string;
  EStampEarnCampaignStartDate?: string;
  EStampEarnCampaignEndDate?: string;
  banner?: Picture;
  /** Only the first one counts. Its `balance` is the number of the member's stamps. */
  campaignCrmNMedia?: readonly {
    pointLogo?: Picture;
    logo?: Picture;
    crmAccountInformation?: { balance?: number };
  }[];
  /** HTML, as are the terms. */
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
  id: string;
  /** The inbox that it is in. */
  targetType?: string;
  /** "unread", or anything else once it was opened. */
  status?: string;
  title?: string;
  contentPreview?: string;
  /** HTML, with a promotion code at its beginning. */
  content?: string;
  postDate?: string;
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
