import type { Action } from '@reduxjs/toolkit';
import type { DeletionAnswer, DeletionQuestion, MemberPointBalance, Profile, Tokens } from '@/services/account/records';
import type { BuConfig, ConfigParameters, ServerMessage } from '@/services/base/records';
import { readConfigParameters } from '@/utils/base/configParameters';
import { withBuyWay, type BuyWay, type Session, type StoredSession } from '@/utils/base/Session';
import { CryptoUtils, uuid } from '@/utils/CryptoUtils';
import { defineActions, mergeHandlers, unchanged } from '../defineActions';
import type { RequestError } from '../notification/slice';

export interface Position {
  latitude: number;
  longitude: number;
}
export type Language = 'EN' | 'ZT';

/** Data about a member, cleared when they log out. */
interface MemberState {
  isLogin?: boolean;
  profileInfo?: Profile;
  /**
   * Both tokens are encrypted; `CryptoUtils` decrypts them with their initialisation vectors. Guests have tokens too.
   */
  tokens?: Tokens;
  /** The member's hashed ID for the recommendation service. */
  veltraToken?: string;
  memberPointBalance?: MemberPointBalance;
  /** Returned by the device registration. A credential: it can act for the member. */
  deviceToken?: string;
  /** The member's card is being shown offline. */
  isQrCode?: boolean;
  omniChatUnreadCount?: number;
  /** Reasons to choose from when a member deletes their account. */
  questionId?: string | null;
  deleteReasons?: DeletionQuestion['deleteReasons'] | null;
  /** The last request to delete the account got no answer, so it may have worked. */
  isDeletionUnsure?: boolean;
  signUpStatus?: string;
  signUpInputting?: boolean;
}

/** All other fields belong to the device. A field is absent until an action sets it. */
export interface BaseState extends MemberState, Partial<ReturnType<typeof readConfigParameters>> {
  session?: StoredSession;
  lang?: Language;
  supportedBuyWays?: readonly BuyWay[];
  deviceId?: string | number;
  didAutoUpgradeK7AuthorizationToken?: boolean;
  /** True until the shopper presses the start button of the welcome at the first launch. */
  newCustomerFlag?: boolean;
  buConfig?: BuConfig;
  currentCampaign?: Readonly<Record<string, unknown>>;
  isMaintenance?: boolean;
  appMsg?: readonly ServerMessage[];
  errMsg?: readonly ServerMessage[];
  promotionMsg?: readonly ServerMessage[];
  scanAndGoMsg?: readonly ServerMessage[];
  iosMsg?: readonly ServerMessage[];
  androidMsg?: readonly ServerMessage[];
  fcmToken?: string;
  notificationEnable?: boolean;
  /** The shopper's own setting for marketing messages; absent counts as on. */
  cmsNotificationEnable?: boolean;
  /** The shopper has turned marketing messages off in the settings. A refusal to the system does not count. */
  hasOptedOut?: boolean;
  appOpenFromPush?: boolean;
  firstInstall?: string;
  connectType?: string;
  isConnected?: boolean;
  netError?: boolean;
  statusBarHeight?: number;
  tabBarLayout?: { height: number };
  routeName?: string;
  prevRouteName?: string;
  /** The last action that `trackingMiddleware` has tracked. */
  routeactionTypeName?: Action;
  latitudeAndLongitude?: Position;
  latitudeAndLongitudeLoading?: boolean;
  locationServiceOnLastTime?: number;
  isShowMap?: boolean;
  materialToken?: string;
  adsTimestamp?: Readonly<Record<string, unknown>> & { currentTimestamp: number };
  /** The next add from a product card has no flying animation. */
  showModal?: boolean;
  appUpdated?: boolean;
  thirdtyModalCounter?: boolean;
  modalCount?: number;
  /** Absent until the first start, then false. */
  firstEnter?: boolean;
  /** The first tutorial on the home page has not been shown yet. */
  deliveryFilter?: boolean;
  hasShownMyListTutor?: boolean;
  isFirstAccessHomePage?: boolean;
  isDoNotRemindMeWhenSwitchBrand?: boolean;
  expressHomepageInitDone?: boolean;
  /** Screens with products reload them when this changes. */
  goodsNeedUpdateKey?: string;
  isFetchingAppResumeFromBackground?: boolean | null;
  /** Sent with requests so that they pass the waiting room. */
  queueItToken?: string;
  loading?: boolean;
}

/** Each sets the fields that it returns. */
const setters = {
  getBuConfigFromCmsSuccess: (buConfig: BuConfig) => ({ buConfig }),
  getLatitudeAndLongitudeSuccess: (latitudeAndLongitude: Position) => ({ latitudeAndLongitude }),
  goodsNeedUpdate: () => ({ goodsNeedUpdateKey: uuid() }),
  setAccountLoading: (loading: boolean) => ({ loading }),
  setAction: (action: Action) => ({ routeactionTypeName: action }),
  setAdsTimestamp: (adsTimestamp: NonNullable<BaseState['adsTimestamp']>) => ({ adsTimestamp }),
  setAppMessage: (appMsg: readonly ServerMessage[]) => ({ appMsg }),
  setAppOpenFromPush: (appOpenFromPush: boolean) => ({ appOpenFromPush }),
  setAppUpdated: (appUpdated: boolean) => ({ appUpdated }),
  setCMSNotificationEnable: (cmsNotificationEnable: boolean) => ({ cmsNotificationEnable }),
  setConfigParam: (payload?: ConfigParameters) => readConfigParameters(payload),
  setConnection: (connectType: string, isConnected = connectType !== 'none') => ({ connectType, isConnected }),
  setCurrentCampaign: (currentCampaign: Readonly<Record<string, unknown>>) => ({ currentCampaign }),
  setDeletionUnsure: (isDeletionUnsure: boolean) => ({ isDeletionUnsure }),
  setDeliveryFilter: (deliveryFilter: boolean) => ({ deliveryFilter }),
  setDeviceToken: (deviceToken: string) => ({ deviceToken }),
  setDidAutoUpgradeK7AuthorizationToken: () => ({ didAutoUpgradeK7AuthorizationToken: true }),
  setDoNotRemindMeWhenSwitchBrand: (isDoNotRemindMeWhenSwitchBrand: boolean) => ({ isDoNotRemindMeWhenSwitchBrand }),
  setErrorMessage: (errMsg: readonly ServerMessage[]) => ({ errMsg }),
  setExpressHomepageInitDone: (expressHomepageInitDone: boolean) => ({ expressHomepageInitDone }),
  setFcmToken: (fcmToken: string) => ({ fcmToken }),
  setFirstAccessHomePage: (isFirstAccessHomePage: boolean) => ({ isFirstAccessHomePage }),
  setFirstEnter: (firstEnter: boolean) => ({ firstEnter }),
  setFirstInstall: (firstInstall: string) => ({ firstInstall }),
  setForceUpgrade: (iosMsg: readonly ServerMessage[], androidMsg: readonly ServerMessage[]) => ({ iosMsg, androidMsg }),
  setHasShownMyListTutor: (hasShownMyListTutor: boolean) => ({ hasShownMyListTutor }),
  setIsFetchingAppResumeFromBackground: (isFetchingAppResumeFromBackground: boolean | null) => ({
    isFetchingAppResumeFromBackground,
  }),
  setIsLogin: (isLogin: boolean) => ({ isLogin }),
  setLatitudeAndLongitudeLoading: (latitudeAndLongitudeLoading: boolean) => ({ latitudeAndLongitudeLoading }),
  setLocationServiceOnLastTime: (locationServiceOnLastTime: number) => ({ locationServiceOnLastTime }),
  setMaintenance: (isMaintenance: boolean) => ({ isMaintenance }),
  setMaterialToken: (materialToken?: string) => ({ materialToken }),
  setMemberPointBalance: (memberPointBalance?: MemberPointBalance) => ({ memberPointBalance }),
  setModalCounter: (modalCount: number) => ({ modalCount }),
  setNetError: (netError: boolean) => ({ netError }),
  setNewCustomerFlag: (newCustomerFlag: boolean) => ({ newCustomerFlag }),
  setNotificationEnable: (notificationEnable: boolean) => ({ notificationEnable }),
  setOmniChatUnreadCount: (omniChatUnreadCount: number) => ({ omniChatUnreadCount }),
  setOptedOut: (hasOptedOut: boolean) => ({ hasOptedOut }),
  setPrevRouteName: (prevRouteName: string) => ({ prevRouteName }),
  setPromotionMessage: (promotionMsg: readonly ServerMessage[]) => ({ promotionMsg }),
  setQrCode: (isQrCode: boolean) => ({ isQrCode }),
  setRouteName: (routeName: string) => ({ routeName }),
  setScanAndGoMessage: (scanAndGoMsg: readonly ServerMessage[]) => ({ scanAndGoMsg }),
  setShowMap: (isShowMap: boolean) => ({ isShowMap }),
  setShowModal: (showModal: boolean) => ({ showModal }),
  setSignUpInputting: (signUpInputting: boolean) => ({ signUpInputting }),
  setSignUpStatus: (signUpStatus: string) => ({ signUpStatus }),
  setStatusBarHeight: (statusBarHeight: number) => ({ statusBarHeight }),
  setTabBarLayout: (tabBarLayout: { height: number }) => ({ tabBarLayout }),
  setThirdtyModalCounter: (thirdtyModalCounter: boolean) => ({ thirdtyModalCounter }),
  setTokens: (tokens?: Tokens) => ({ tokens: tokens && encryptTokens(tokens) }),
  setVeltraToken: (veltraToken?: string) => ({ veltraToken }),
} satisfies Record<string, (...args: never[]) => Partial<BaseState>>;

/** Encrypts in place, so callers that still need the plain tokens must read them before they call `setTokens`. */
function encryptTokens(tokens: Tokens) {
  for (const name of ['access_token', 'refresh_token'] as const) {
    if (!tokens[name]) continue;
    const { encrypted, iv } = CryptoUtils.encrypt(CryptoUtils.convertToJSON(tokens[name]));
    tokens[name] = encrypted;
    tokens[`${name}_iv`] = iv;
  }
  return tokens;
}

type Callback = () => void;
export type OnLoginSuccess = (tokens: Tokens) => void;
/** Gets the server's error description and, separately, the messages in it that are meant for shoppers. */
export type OnLoginError = (description: string, messages: string[]) => void;
interface ProfileError {
  name: string;
  response?: RequestError;
}
type ProfileRequest = 'account' | '' | { onSuccess?: (profile: Profile) => void };

const { creators, types, reducerOf } = defineActions({
  ...setters,

  setSession: (session: Partial<Session> & { storageToken?: unknown }, deviceId?: string | number) => ({
    session,
    deviceId,
  }),
  updateSession: (session: StoredSession) => ({ session }),
  /**
   * `error` names the request that returned the profile. With `needHandleError`, its failure is stored for the screen.
   */
  setProfileInfo: (data?: Profile, error?: ProfileError, needHandleError?: boolean) => ({
    data,
    error,
    needHandleError,
  }),
  changeLanguageSuccess: (data: { lang: Language }) => ({ data }),
  getDeleteReasonsSuccess: (body: DeletionQuestion | null) => ({ body }),
  setQueueItToken: (token: string) => ({ token }),
  setQueueItWebViewConfig: (config: object) => ({ config }),
  getOmniChatUnreadCountSuccess: (success: boolean) => ({ success }),
  /** App start has finished, so a pending single sign-on logout may continue. */
  enableSsoLogout: () => ({}),
  setLoginAccountInfo: (loginAccountInfo: object) => ({ loginAccountInfo }),

  // The actions below start the workers of the same names.
  accountUpdate: (
    loginForm: object,
    profileForm: { updateProfileForm: object },
    cardForm: { memberCardForm: { password: string } },
    nextRoute: { routeName: string; params?: object },
  ) => ({ loginForm, profileForm, cardForm, nextRoute }),
  appResumeFromBackground: () => ({}),
  changeLanguage: (param: Language) => ({ param }),
  deleteAccount: (reason?: DeletionAnswer) => ({ reason }),
  zoduderiLinkUpCfCard: (memberCardForm?: { memberCardCode: string; password: string }) => ({ memberCardForm }),
  getConfigParam: () => ({}),
  getCurrentActiveCampaign: () => ({}),
  getDeleteReasons: () => ({}),
  getFirstInstall: (data: number) => ({ data }),
  getInitBuConfig: () => ({}),
  getLatitudeAndLongitude: () => ({}),
  getMaintenance: () => ({}),
  getOmniChatUnreadMessage: (refreshTime: number) => ({ refreshTime }),
  getPrevRouteName: (params: string) => ({ params }),
  getProfile: (data?: ProfileRequest) => ({ data }),
  getQrCode: (isQrCode: boolean) => ({ isQrCode }),
  getRouteName: (params: string) => ({ params }),
  getTempCustomerProfile: (onSuccess?: (profile: Profile) => void, onFailure?: (error: unknown) => void) => ({
    onSuccess,
    onFailure,
  }),
  getUserAllInfo: (
    data: { isSave: boolean },
    onSuccess?: (profile: Profile) => void,
    onFailure?: (error: unknown) => void,
  ) => ({ data, onSuccess, onFailure }),
  initCurrentUserCart: () => ({}),
  /** Tries again to merge the guest's cart into the member's. */
  moveCartToMember: () => ({}),
  initMaterialToken: () => ({}),
  /** "tokenExpire" instead of a device ID marks a logout that the shopper did not ask for. */
  logout: (deviceId?: string | number, comeFrom?: string) => ({ deviceId, comeFrom }),
  postGetTokenByAuthId: (
    params: { memberId: string; authId: string; isSsoLogout?: boolean },
    onLoginSuccess?: OnLoginSuccess,
    onLoginError?: OnLoginError,
  ) => ({ params, onLoginSuccess, onLoginError }),
  postGetTokenByUsernameAndPassword: (
    params: { username: string; password: string },
    onLoginSuccess?: OnLoginSuccess,
    onLoginError?: OnLoginError,
  ) => ({ params, onLoginSuccess, onLoginError }),
  registerDevice: () => ({}),
  setInsider: (lang: Language) => ({ lang }),
  showMap: (param: boolean) => ({ param }),
  signUp: (param: { registerForm: { email: string; pwd: string } } & Record<string, unknown>) => ({ param }),
  ssoTokenFirstSignin: (loginToken: string) => ({ loginToken }),
  updateDeviceToken: () => ({}),
  updateMobileLastActive: (params?: { userId?: string }, onSuccess?: (answer: unknown) => void) => ({
    params,
    onSuccess,
  }),
  validateCashleafAccount: (
    payload?: object,
    cashleafAccountValidateSuccess?: (answer: unknown) => void,
    cashleafAccountValidateFailure?: (error: unknown) => void,
    queryString?: { formId: string; curr: string },
  ) => ({ payload, cashleafAccountValidateSuccess, cashleafAccountValidateFailure, queryString }),
  watchSsoLogout: (onSuccess: Callback, onFailure: Callback) => ({ onSuccess, onFailure }),
});
export default creators;
export const BaseTypes = types;

export const INITIAL_STATE: BaseState = { newCustomerFlag: true, deliveryFilter: true };

/** The type requires a value for every field of `MemberState`, so none is forgotten. */
const NOBODY: { [Field in keyof Required<MemberState>]: MemberState[Field] } = {
  isLogin: false,
  profileInfo: {},
  tokens: undefined,
  veltraToken: undefined,
  memberPointBalance: undefined,
  deviceToken: undefined,
  isQrCode: undefined,
  omniChatUnreadCount: undefined,
  questionId: undefined,
  deleteReasons: undefined,
  isDeletionUnsure: undefined,
  signUpStatus: undefined,
  signUpInputting: undefined,
};

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  MEMBER_LEFT: (state) => ({ ...state, ...NOBODY }),
  ENABLE_SSO_LOGOUT: unchanged,
  GET_OMNI_CHAT_UNREAD_COUNT_SUCCESS: unchanged,
  SET_LOGIN_ACCOUNT_INFO: unchanged,
  // Handled by the waiting room's slice.
  SET_QUEUE_IT_WEB_VIEW_CONFIG: unchanged,

  SET_SESSION: (state, { session: { storageToken, supportedBuyWays, ...session }, deviceId }) => ({
    ...state,
    session: withBuyWay(session),
    supportedBuyWays,
    deviceId: session.deviceId || state.deviceId || deviceId,
  }),

  UPDATE_SESSION: (state, { session }) => ({ ...state, session: withBuyWay({ ...state.session, ...session }) }),

  SET_PROFILE_INFO: (state, { data, error }) => {
    const signingUp = error?.name === 'signUp';
    // A failed request without a profile says nothing about the login.
    if (!data) return signingUp ? { ...state, isLogin: false } : state;
    return { ...state, profileInfo: data, isLogin: !signingUp && Boolean(data.uid) };
  },

  CHANGE_LANGUAGE_SUCCESS: (state, { data: { lang } }) => ({ ...state, lang, session: { ...state.session, lang } }),

  GET_DELETE_REASONS_SUCCESS: (state, { body }) => ({
    ...state,
    questionId: body?.questionId ?? null,
    deleteReasons: body?.deleteReasons ?? null,
  }),

  SET_QUEUE_IT_TOKEN: (state, { token }) => ({ ...state, queueItToken: token }),
});

/** The user segment in the commerce platform's URLs. */
export const UserType = { current: 'current', anonymous: 'anonymous' } as const;

interface WithBase {
  base: BaseState;
}
export const userToken = ({ base }: WithBase) => base.isLogin;
export const userId = (state: WithBase) => (userToken(state) ? UserType.current : UserType.anonymous);
