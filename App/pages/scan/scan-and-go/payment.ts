import { Loading } from '@/components/loading/Loading';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import MemberUtils from '@/utils/account/MemberUtils';
import { decryptToken } from '@/utils/CryptoUtils';
import { isTrustedHost } from '@/utils/links/address';
import { storage } from '@/utils/storage';
import { decoded } from '@/utils/text';
import type { createTalk } from './talk';
import { payWithAlipay, payWithGoogle, type Fields } from './wallets';
import { configFor, wayOf, type CardWay, type Choice, type Way } from './ways';
import { calls } from './webApp';

export interface GatewayPage {
  way: CardWay;
  url: string;
  body: string;
}
interface Till {
  ask: ReturnType<typeof createTalk>['ask'];
  /** Whether the basket is still there to be paid: a page whose basket is paid goes on by itself. */
  isAtBasket: () => boolean;
  /** Whether the page says thank you, or is about to. */
  isThanking: () => boolean;
  /** Loads the basket's page again. */
  renew: () => void;
  /** Whether the bank's page has ended with a result. */
  openGateway: (page: GatewayPage) => Promise<boolean>;
  say: (text: string) => void;
}

const KEY = 'scanAndGoPayment';
/** Whether this member has begun a payment whose end is not known, perhaps before the app was closed. */
export const isPaymentOpen = () => storage.getString(KEY) === MemberUtils.getMemberId();
export const settlePayment = () => storage.delete(KEY);

/** How long (ms) a page may take to go on from a paid basket. */
const GOES_ON = 500;
const goesOn = () => new Promise((resolve) => setTimeout(resolve, GOES_ON));

function accessToken() {
  const { tokens } = AppStore.getState().base;
  return decryptToken(tokens?.access_token, tokens?.access_token_iv);
}

function gatewayPage(way: CardWay, fields: Fields): GatewayPage | undefined {
  const told = fields.find(({ key }) => key === 'url')?.value ?? '';
  const url = way === 'ENETS' ? told : decoded(told);
  const body = fields
    .filter(({ key }) => key !== 'url')
    .map(({ key, value }) => `${key}=${encodeURIComponent(value)}&`)
    .join('');
  return isTrustedHost(url) ? { way, url, body } : undefined;
}

/** Pays the basket, once. What the basket costs, and whether it is paid, is for the stores' server to say. */
export function createPayment(till: Till) {
  let isBusy = false;
  let isBegun = false;

  /** Whether it is known now what became of the last payment. */
  async function lookUp() {
    if (!isPaymentOpen() || !till.isAtBasket()) return true;
    const answer = await till.ask(calls.checkStatus());
    // The page that says thank you may have come instead.
    if (!answer?.isSuccess) return !isPaymentOpen();
    await goesOn();
    // Until the thanks can be seen, a step back or a reload is to lead to them.
    if (!till.isThanking()) settlePayment();
    return true;
  }

  async function handOver(way: Way, fields: Fields) {
    if (way === 'ALIPAY_HK' || way === 'ANDROID_PAY') {
      const result = await (way === 'ALIPAY_HK' ? payWithAlipay : payWithGoogle)(fields);
      if (result) await till.ask(calls.updatePaymentResult(result));
      return;
    }
    const page = gatewayPage(way, fields);
    if (!page) {
      till.say(I18n.t('scanAndGo_alertMessage_systemError'));
      return;
    }
    Loading.hidden();
    const hasResult = await till.openGateway(page);
    Loading.show(true);
    if (hasResult) await till.ask(calls.updatePaymentResult());
  }

  async function pay(choice: Choice) {
    const way = wayOf(choice.method?.key);
    if (!way) return;
    if (!(await lookUp())) return till.say(I18n.t('scan.paymentUnclear'));
    if (!till.isAtBasket()) return undefined;
    const email = MemberUtils.getUserProfile()?.defaultAddress?.email ?? '';
    const question = calls.getPaymentConfig(...configFor(way, choice, accessToken() ?? '', email));
    const answer = await till.ask(question, ({ params }) => params !== undefined);
    if (!answer && !till.isAtBasket()) return undefined;
    // An answer that comes late must not be taken for that about the next payment method.
    if (!answer) till.renew();
    if (!answer?.isSuccess) return till.say(answer?.message || I18n.t('scan.noAnswer'));
    storage.set(KEY, MemberUtils.getMemberId());
    isBegun = true;
    await handOver(way, answer.params ?? []);
    await goesOn();
    if (!(await lookUp())) till.say(I18n.t('scan.paymentUnclear'));
  }

  const alone = async (run: () => Promise<unknown>) => {
    if (isBusy) return;
    isBusy = true;
    Loading.show(true);
    try {
      await run();
    } finally {
      Loading.hidden();
      isBusy = isBegun = false;
    }
  };
  return {
    /** Whether the shopper has been led to pay, and is about to see what became of it. */
    isBegun: () => isBegun,
    pay: (choice: Choice) => alone(() => pay(choice)),
    /** To be called when the shopper is back at the basket. */
    lookAgain: async () => isPaymentOpen() && alone(lookUp),
  };
}
