/** The steps that a customer may still have to take to become a member. Each also identifies the screen for it. */
export const LoginResultCodes = {
  CF1_FORCE_UPGRADE_VERIFY_EMAIL: 'CF1_FORCE_UPGRADE',
  CF1_FORCE_UPGRADE_MEMBER_CARD: '/register/linkcard/verify',
  CF1_BIND_CARD: 'CF1_BIND_CARD',
  FIRST_SIGNIN: 'FIRST_SIGNIN',
  CF2_ZODUDERI_FLAG_N: 'CF2_ZODUDERI_FLAG_N',
  CF1_BIND_CARD_PWD_VERIFY: 'CF1_BIND_CARD_PWD_VERIFY',
  CF_LINK_CARD_ERROR: 'CF_LINK_CARD_ERROR',
  /** The error code of a login if the last name on the member card is not the customer's. */
  ERR_CODE_CF_LINK_CARD: 'Invalid Lastname',
} as const;

const FORMS: Readonly<Record<string, string | undefined>> = {
  [LoginResultCodes.CF1_FORCE_UPGRADE_VERIFY_EMAIL]: 'verifyForceUpgradeEmailTokenForm_m',
  [LoginResultCodes.CF1_FORCE_UPGRADE_MEMBER_CARD]: 'upgradeMemberCardForm_m',
  [LoginResultCodes.CF1_BIND_CARD]: 'linkMemberCardForm_m',
  [LoginResultCodes.FIRST_SIGNIN]: 'firstSignInForm_m',
  [LoginResultCodes.CF2_ZODUDERI_FLAG_N]: 'cf2ZoduderiFlagNForm_m',
};
export const getCashleafFormIdByLoginResultType = (loginResultType: string) => FORMS[loginResultType] ?? '';

/** The step that the thank-you page confirms. */
export const CashleafType = { SignUp: 'SignUp', LinkCard: 'LinkCard', Upgrade: 'Upgrade' } as const;
