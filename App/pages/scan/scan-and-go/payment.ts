import { Loading } from '@/components/loading/Loading';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import MemberUtils from '@/utils/account/MemberUtils';
import { decryptToken } from '@/utils/CryptoUtils';
import { isTrustedHost } from '@/utils/links/url';
import { storage } from '@/utils/storage';
import { safeDecode } from '@/utils/text';
import type { createPageMessenger } from './pageMessenger';
import { paymentConfigFor, paymentFlowOf, type CardPaymentFlow, type Choice, type PaymentFlow } from './paymentFlows';
import { payWithAlipay, payWithGoogle, type Fields } from './wallets';
import { pageCalls } from './webApp';

export interface GatewayPage {
  way: CardPaymentFlow;
  url: string;
  body: string;
}
interface Till {
  request: ReturnType<typeof createPageMessenger>['request'];
  /** Whether the basket's page is still open. Once the basket is paid, the page continues automatically. */
  isAtBasket: () => boolean;
  /** Reloads the basket's page. */
  reloadBasket: () => void;
  /** Resolves to whether the bank's page has ended with a result. */
  openGateway: (page: GatewayPage) => Promise<boolean>;
  showMessage: (text: string) => void;
}

const KEY = 'scanAndGoPayment';
/** Whether this member has started a payment whose result is unknown, perhaps before the app was closed. */
export const isPaymentOpen = () => storage.getString(KEY) === MemberUtils.getMemberId();
export const clearOpenPayment = () => storage.delete(KEY);

/** Storage key of the time when the bank's last form was submitted. */
const SUBMITTED_KEY = 'scanAndGoSubmitted';
/** How long (ms) the bank may work on a form. If it has not answered by then, it may never do so. */
export const BANK_TIMEOUT = 30_000;
/** The bank continues even if the app or its page is closed. */
export function rememberSubmittedPayment() {
  storage.set(SUBMITTED_KEY, Date.now());
  // While the card was being entered, another tab may have found the basket unpaid. If the login has expired meanwhile,
  // the payment is still the member's.
  if (!storage.getString(KEY)) storage.set(KEY, MemberUtils.getMemberId());
}
/** To be called when the bank has answered. */
export const forgetSubmittedPayment = () => storage.delete(SUBMITTED_KEY);
export function isBankProcessing() {
  const age = Date.now() - (storage.getNumber(SUBMITTED_KEY) ?? 0);
  // The device's clock may have been set back.
  return age >= 0 && age < BANK_TIMEOUT;
}

/** How long (ms) the page may take to continue after the basket was paid. */
const CONTINUE_DELAY = 500;
const waitForNextPage = () => new Promise((resolve) => setTimeout(resolve, CONTINUE_DELAY));

function accessToken() {
  const { tokens } = AppStore.getState().base;
  return decryptToken(tokens?.access_token, tokens?.access_token_iv);
}

function gatewayPage(flow: CardPaymentFlow, fields: Fields): GatewayPage | undefined {
  const encodedUrl = fields.find(({ key }) => key === 'url')?.value ?? '';
  const url = flow === 'ENETS' ? encodedUrl : safeDecode(encodedUrl);
  const body = fields
    .filter(({ key }) => key !== 'url')
    .map(({ key, value }) => `${key}=${encodeURIComponent(value)}&`)
    .join('');
  return isTrustedHost(url) ? { way: flow, url, body } : undefined;
}

/** Pays for the basket, once. Only the stores' server knows what it costs and whether it is paid. */
export function createBasketPayment(till: Till) {
  let isBusy = false;
  let hasStarted = false;

  /** Checks the last payment if the basket is open. Returns false if its result is still unknown. */
  async function lookUp(): Promise<boolean> {
    if (!isPaymentOpen() || !till.isAtBasket()) return true;
    const answer = await till.request(pageCalls.checkStatus());
    // Meanwhile, the thank-you page may have opened, or a link may have closed the store.
    if (!answer?.isSuccess) return !till.isAtBasket();
    // Checked now, because the page only reports a failed payment if the bank is no longer working.
    const isEarly = isBankProcessing();
    await waitForNextPage();
    // Until the thank-you page has loaded, going back, reloading or entering the store again must lead to it.
    if (!till.isAtBasket()) return true;
    if (isEarly) return lookUp();
    clearOpenPayment();
    return true;
  }

  async function checkResult() {
    // The payment sheet may still be opening. It must not uncover the basket, because nothing can be paid for yet.
    const hideLoading = Loading.hold();
    await lookUp();
    hideLoading();
  }

  async function startPayment(flow: PaymentFlow, fields: Fields) {
    if (flow === 'ALIPAY_HK' || flow === 'ANDROID_PAY') {
      const result = flow === 'ALIPAY_HK' ? await payWithAlipay(fields) : await payWithGoogle(fields);
      // The overlay may have reached its time limit while the wallet was open.
      if (till.isAtBasket()) Loading.show(true);
      if (result) await till.request(pageCalls.updatePaymentResult(result));
      return;
    }
    const page = gatewayPage(flow, fields);
    if (!page) {
      till.showMessage(I18n.t('scanAndGo_alertMessage_systemError'));
      return;
    }
    Loading.hidden();
    const hasResult = await till.openGateway(page);
    Loading.show(true);
    if (hasResult) await till.request(pageCalls.updatePaymentResult());
  }

  async function pay(choice: Choice) {
    const flow = paymentFlowOf(choice.method?.key);
    if (!flow) return;
    if (!(await lookUp())) return till.showMessage(I18n.t('scan.paymentUnclear'));
    if (!till.isAtBasket()) return undefined;
    const email = MemberUtils.getUserProfile()?.defaultAddress?.email ?? '';
    const question = pageCalls.getPaymentConfig(...paymentConfigFor(flow, choice, accessToken() ?? '', email));
    const answer = await till.request(question, ({ params }) => params !== undefined);
    if (!answer && !till.isAtBasket()) return undefined;
    // A late answer must not be mistaken for the one about the next payment method.
    if (!answer) till.reloadBasket();
    if (!answer?.isSuccess) return till.showMessage(answer?.message || I18n.t('scan.noAnswer'));
    storage.set(KEY, MemberUtils.getMemberId());
    hasStarted = true;
    await startPayment(flow, answer.params ?? []);
    await waitForNextPage();
    if (!(await lookUp())) till.showMessage(I18n.t('scan.paymentUnclear'));
  }

  const runExclusively = async (run: () => Promise<unknown>) => {
    if (isBusy) return;
    isBusy = true;
    Loading.show(true);
    try {
      await run();
    } finally {
      Loading.hidden();
      isBusy = hasStarted = false;
    }
  };
  return {
    /** Whether a payment has started whose result the shopper is about to see. */
    hasStarted: () => hasStarted,
    /** Whether a payment is in progress, or the result of the last one is being checked. */
    isBusy: () => isBusy,
    pay: (choice: Choice) => runExclusively(() => pay(choice)),
    /** To be called when the shopper has returned to the basket. */
    checkResult: async () => isPaymentOpen() && runExclusively(checkResult),
  };
}
