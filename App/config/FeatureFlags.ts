import type { BuConfig } from '@/services/base/records';
import AppStore from '@/store/AppStore';
import { upperSnake } from '@/store/defineActions';
import { isExpressMode } from '@/utils/cart/modes';

const no = false as boolean;
const none: readonly string[] = [];

/** Default values of the remote feature flags. */
const offValues = {
  // Cart and checkout
  enableCCSLayout: no,
  enableAOSPaymentGatewayReactNativeWebView: no,
  enablePaymentMethodUrlSendEvent: no,
  isEnableFreebieQuantity: no,
  enableDeliveryTimeslotPopupMsg: no,
  enablePromoCodeAutoSelect: no,
  enablePromoCodeReleaseTimeReminder: no,
  enableCitiPwpBanner: no,
  enableFilterBucodeInEvoucherList: no,
  enableSavedPriceWithoutDeliveryCost: no,
  enableSupplierInfoDisplay: no,
  enableCartRedemptionOffer: no,
  enableCartHeaderButtonAutoSelectAddress: no,
  enableShoppingCartFreeGiftSection: no,
  enableShoppingCartFreeGiftTooltip: no,
  enableEditCartQuantityNewLayout: no,
  enableCartFooterFeeRevampDisplay: no,
  isEnableCartPromotionBanner: no,
  enableMergeCart: no,
  enableNewLmtDeliveryFeeThreshold: no,
  displayCncPickupWording: no,
  enalbeCLCDeliveryNewLayout: no,
  enableSupportedDeliveryMethodTag: no,
  enableAdditionalOrderAPIFieldsValue: no,
  canReleaseCouponPaymentMethod: none,
  getCheckoutPaymentMethodList: none,
  getAllowedPaymentMethod: none,
  getWhitelistDeeplinkUrlScheems: none,

  // Products, listings and stores
  isEnablePricePromotionRevampDisplay: no,
  isEnablePricePromotionRevampPromotionTag: no,
  showMultiPromotionTag: no,
  isEnablePlpPdpSplitView: no,
  enableIphoneDuoLayout: no,
  enableSearchSpeckCheckingFirst: no,
  isEnableProductImageAlertMessage: no,
  enableBrandMultiFlagshipStores: no,
  flagshipFilterEmptyBrands: no,
  expressHeroBannerEnhancement: no,
  enableExpressCartItemCountIcon: no,
  facetCategoryCode: none,
  getHybrisCategoryCodeList: '',
  getFoldableLargeWindowMinDimension: 0,
  getSellerCenterApiDomain: '',

  // Home, advertisements and coupons
  enableHomeLabelDisplay: no,
  isShowFrontendCampaignsPopup: no,
  getVideoAdPopupEnableRepeat: no,
  getVideoAdAutoCloseWhenOnEnd: no,
  enableGrayscaleScreen: no,
  enableGrabCoupon: no,
  enableGrabCouponRemarkTag: no,
  enableRedeemEVoucherQrCode: no,
  homeNewCategoryCode: '',
  getGrabCouponLandingDisplay: none,
  /** Minimum time (s) before the same popup is shown again. */
  getHomepagePopupAdTimeInterval: 0,
  getVideoAdPopupMaxDuration: 0,
  getVideoAdPopupCountdownDuration: 0,

  // Account, login and orders
  enableNewLoginAndLinkCardPageLayout: no,
  showRegistrationAndForgetPwBtn: no,
  enableCfSingleSignOn: no,
  enableK7Upgrade: no,
  enableVirtualCardFace: no,
  enableDiamondLayout: no,
  enableCorporateBuyPage: no,
  enableCustomerFeedback: no,
  enableLongSurveyPopup: no,
  enableRevampReturnAndRefund: no,
  isEnablePhysicalOrderReview: no,
  enableThankYouPageRating: no,

  // Customer chat
  enableAIOmnichat: no,
  enableAIChatbotNativeHeader: no,
  enableOmnichatNuvi: no,
  getOmnichatUrl: '',
  getOmnichatUrlNuvi: '',

  // Analytics, consent, third-party SDKs and transport
  disableInsider: no,
  isEnableOneTrust: no,
  isEnableRnTelemetry: no,
  enableMobileClickStream: no,
  enableAkamaiBotManagerPremier: no,
  enableCustomAkamaiSensorApi: no,
  enableSlientPush: no,
  enableFirebaseAnalyticsOnDeviceConversionMeasurement: no,
  enableBlurViewWhenAppNotActive: no,
  getOneTrustAosDomainIdentifier: '',
  getAOSSupportVersion: 0,
  getCodePushAOSKey: '',
  /** Calls to the commerce platform that take longer (ms) are reported as slow; 0 turns this off. */
  getSlowHybrisApiFirebasePerformanceThresholdMs: 0,
  getSnackBarDisplayTime: 0,
  headerXAcfWhiteList: none,
  mobileClickStreamEventList: none,
  mobileClickStreamEndpoints: none,
  mobileClickStreamCDCEndpoints: '',
  mobileClickStreamCDCTokenEndpoint: '',
  mobileClickStreamCDCTokenAPIClientID: '',
  mobileClickStreamCDCTokenAPIClientSecret: '',
  mobileClickStreamCDCTokenAPIProvisionKey: '',
  mobileClickStreamCDCMagicToken: '',
};

/**
 * Most flags are in the group `config`, under their own name in upper snake case, without "get". These are the
 * exceptions.
 */
const configKeys: Partial<Record<keyof typeof offValues, [group: string, key: string]>> = {
  isEnableFreebieQuantity: ['CHECKOUT', 'ENABLE_FREEBIE_QUANTITY'],
  enableK7Upgrade: ['config', 'CEE_2126_ENABLE_K7_UPGRADE'],
  disableInsider: ['INSIDER', 'IS_DISABLE'],
};

function configuration(): BuConfig | undefined {
  try {
    return AppStore.getState().base.buConfig;
  } catch {
    // There is no store yet.
    return undefined;
  }
}

type Values = typeof offValues;
function readFlag(name: keyof Values) {
  const offValue = offValues[name];
  const [group, key] = configKeys[name] ?? ['config', upperSnake(name.replace(/^get/, ''))];
  const value = configuration()?.[group]?.[key];
  if (Array.isArray(offValue))
    return typeof value === 'string'
      ? value
          .split(',')
          .map((entry) => entry.trim())
          .filter(Boolean)
      : offValue;
  // The shop's staff may enter a number as text.
  if (typeof offValue === 'number') return Number(value) || offValue;
  return typeof value === typeof offValue ? value : offValue;
}

const flags = Object.fromEntries(
  (Object.keys(offValues) as (keyof Values)[]).map((name) => [name, () => readFlag(name)]),
) as { [Name in keyof Values]: () => Values[Name] };

/** The remote feature flags, read from the configuration on each call. */
export const FeatureFlags = {
  ...flags,
  enableNexoComponentsInExpressMode() {
    const buConfig = configuration();
    const cart = buConfig && AppStore.getState().cart.currentCart;
    if (!cart) return false;
    return !isExpressMode(cart) || buConfig.NEXO?.EXPRESS_MODE_NEXO_COMPONENTS_ENABLE === true;
  },
};

/** Feature flags that are fixed in the build. */
export const StaticFlags = { allowCashleaf: false };
