/*
 * Puts conditions in front of the Insider SDK, so that callers need not know whether it may run.
 * initInsider starts it once, when the switch and the shopper's consent allow it, and reports then
 * pass through runIfReady, which checks start, consent and switch again at that moment. Reports
 * made too early are dropped, not queued. createNewProduct gives undefined in that case, which the
 * visit and purchase methods accept.
 */
import { getEnv } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { pushNotificationDeepLinkHandle } from '@/navigation/links/DeepLinkRouter';
import { Insider, type EventParameters, type InsiderProduct } from '@/platform/sdk/insider';
import MemberUtils from '@/utils/account/MemberUtils';
import settings from '../../../settings.json';
import { inBackground } from '../client/allInBackground';
import OneTrustManager, { OneTrustSDKName } from '../consent/OneTrustManager';

const { UAT, PREPROD, PROD } = settings.marketing;
/**
 * Only PREPROD and PROD, in upper or lower case, have their own account. Every other name gets
 * UAT, so an unknown environment cannot report to production.
 */
export const getConfigList = (environment: string) => ({ PREPROD, PROD })[environment.toUpperCase()] ?? UAT;

/**
 * Stays true once set. A withdrawn consent changes only hasConsent, so consent can be given again
 * without a second start.
 */
let isStarted = false;
let hasConsent = false;
const isReady = () => isStarted && hasConsent && !FeatureFlags.disableInsider();
const runIfReady = (work: () => void) => {
  if (isReady()) inBackground(work);
};

async function initInsider() {
  if (isStarted || FeatureFlags.disableInsider()) return;
  // Two calls can both pass the first check and wait here together. Checking isStarted again after
  // the wait lets only one of them start the SDK.
  if (!(await OneTrustManager.getConsentStatusForSdkName(OneTrustSDKName.Insider)) || isStarted) return;
  // Must be set before setGDPRConsent below, which does nothing until the service counts as
  // started.
  isStarted = true;
  Insider.start({
    ...getConfigList(getEnv()),
    onLink: (payload) => pushNotificationDeepLinkHandle(payload.data ?? payload),
  });
  setGDPRConsent(true);
}

function setGDPRConsent(consent: boolean) {
  // Withdrawn consent also counts while the shop has switched the service off, because it may switch it on again.
  if (!isStarted || (consent && FeatureFlags.disableInsider())) return;
  // Set directly rather than in the background, so that reports stop as soon as consent is
  // withdrawn.
  hasConsent = consent;
  inBackground(() => Insider.setGDPRConsent(consent));
}

/**
 * Whole numbers and fractions go to separate groups: 3 is an integer, 12.5 a decimal. Any object
 * counts as a list, and a boolean has no group.
 */
function kindOf(value: unknown): keyof EventParameters | undefined {
  if (typeof value === 'string') return 'texts';
  if (typeof value === 'number') return Number.isInteger(value) ? 'integers' : 'decimals';
  return typeof value === 'object' ? 'lists' : undefined;
}

function eventParameters(fields: Readonly<Record<string, unknown>>): EventParameters {
  const parameters: Record<string, Record<string, unknown>> = {};
  for (const [field, value] of Object.entries(fields)) {
    // Skips 0, false, empty texts and null. Null must not reach kindOf, which would take it for a
    // list because its type is 'object'.
    const kind = value ? kindOf(value) : undefined;
    // A group is created with its first field, so groups without fields are absent from the
    // result.
    if (kind) (parameters[kind] ??= {})[field] = value;
  }
  return parameters;
}

function identifyMember() {
  const isMember = MemberUtils.isLogin();
  // For guests, every value becomes an empty text, even if a profile is still available. Sending
  // these texts is what clears the last member's data.
  const text = (value: unknown) => (isMember && typeof value === 'string' ? value : '');
  const { firstName, lastName } = MemberUtils.getUserProfile()?.defaultAddress ?? {};
  const memberId = text(MemberUtils.getMemberId());
  const cardNumber = text(MemberUtils.getCardNumber());
  Insider.login({ userId: memberId, customId: memberId });
  Insider.setTextAttributes({
    member_level: text(MemberUtils.getMemberCardType()),
    member_id: memberId,
    uuid: cardNumber,
    card_number: cardNumber,
    first_name: text(firstName),
    last_name: text(lastName),
  });
}

/**
 * Marketing campaigns: reports what members view, add to the cart and buy. Until the service may run, all calls do
 * nothing.
 */
export const InsiderService = {
  initInsider,
  /** Check this before calling the SDK directly. */
  getInsiderIsInit: isReady,

  sendEvent: (name: string, fields: Readonly<Record<string, unknown>> = {}) =>
    runIfReady(() => Insider.sendEvent(name, eventParameters(fields))),
  /** Also handles a withdrawn consent: from then on, nothing is reported. */
  setGDPRConsent,
  // The defaults fill in missing fields, and a price given as text is converted, so '9.5' becomes
  // 9.5. The result is undefined while the service is not ready.
  createNewProduct({
    code = '-',
    name = '-',
    taxonomy = [''],
    url = '-',
    price = 0,
    currency = '-',
    quantity = 1,
  }: Partial<Omit<InsiderProduct, 'price'>> & { price?: number | string }): InsiderProduct | undefined {
    return isReady() ? { code, name, taxonomy, url, price: Number(price), currency, quantity } : undefined;
  },
  visitProductDetailPage(product?: InsiderProduct) {
    if (product) runIfReady(() => Insider.visitProductDetailPage(product));
  },
  // Products created while the service was not ready are undefined and are left out here. An empty
  // cart is still reported.
  visitCartPage: (products: readonly (InsiderProduct | undefined)[]) =>
    runIfReady(() => Insider.visitCartPage(products.filter((product) => product !== undefined))),
  itemPurchased(saleId: string, product?: InsiderProduct) {
    if (product) runIfReady(() => Insider.itemPurchased(saleId, product));
  },
  /** Identifies the member. For guests, all data about the last member is cleared. */
  setMemberProfileCustomAttribute: () => runIfReady(identifyMember),
};
