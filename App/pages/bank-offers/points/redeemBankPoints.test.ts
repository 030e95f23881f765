/*
 * Tests redeeming points against a sandbox shop instead of a fully mocked API. The setup goes
 * through the whole flow: it fills a cart, pays for the order, verifies the mobile number and
 * loads the points. The cases then compare three things: the redeem requests that reached the
 * sandbox, the popup messages, and the result passed to `succeed`.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { CitiPointApi } from '@/services/bank-offers/CitiPointApi';
import { CartApi } from '@/services/cart/CartApi';
import { PaymentApi } from '@/services/payment/PaymentApi';
import CitiPointActions from '@/store/bank-offers/pointsSlice';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { loadRedeemablePoints, redeemBankPoints } from './redeemBankPoints';

const STEAK = '201800';
const shop = openSandbox();
const succeed = vi.fn();
const messages: unknown[] = [];
let session: Awaited<ReturnType<typeof goShopping>>;

/**
 * Read from the store on each call, since a redemption changes it.
 */
const points = () => session.store.getState().citiPoint.pointInfo;
const isLoaded = () => vi.waitFor(() => expect(points().availablePointBalance).toBeGreaterThan(0));
const isOver = () => vi.waitFor(() => expect(succeed).toHaveBeenCalled());
/**
 * Bodies of the redeem requests in the order sent. Each request is cloned because a body can be
 * read just once, and a test may call this again.
 */
const sent = () =>
  Promise.all(
    shop.requests
      .filter(({ url }) => url.endsWith('/redeem'))
      .map(async (request) => (await request.clone().json()) as object),
  );

beforeEach(async () => {
  session = await goShopping(shop, { isMember: true, lines: { [STEAK]: 1 } });
  // Emptied in place, because the popup opener below writes to this same array.
  messages.length = 0;
  // Like real popups, which are never answered synchronously.
  setPopupOpener((_, options) => {
    // Records the message and then confirms the popup, so that code waiting for an answer can go
    // on.
    messages.push((options as { content?: unknown }).content);
    setTimeout(() => options.onOk?.((done) => done?.()));
    return { show() {}, hidden() {} };
  });
  // The order number returned here is needed by each of the steps that follow, and the code must
  // be requested before it can be verified.
  const { code: cart = '' } = session.cart().currentCart;
  await CartApi.setPaymentMode('current', cart, 'CreditCardFulleNETS2');
  const { code: orderNumber = '', paymentUrl = '' } = await PaymentApi.placeOrderCheckout(cart, { payload: {} });
  const body = new URLSearchParams({ card: '5200000000000106', outcome: 'pay' });
  await shop.commerce.request(new URL(paymentUrl, EnvConfig.HYBRIS_K7_URL).href, { method: 'POST', body });
  await CitiPointApi.citiGetOTP({ orderCode: orderNumber, mobile: '51234567', mobileCountryCode: '852' });
  await CitiPointApi.citiVerifyOTP({ orderCode: orderNumber, otpCode: '123456' });
  session.dispatch(CitiPointActions.setCitiOrderInfo({ orderNumber }));
  loadRedeemablePoints();
  await isLoaded();
  // Forgets the requests and calls of the setup, so that the cases count just their own.
  shop.requests.length = 0;
  vi.clearAllMocks();
});

// Covers a second press while the first request is running and a third after it has succeeded. One
// request is sent, and 100 dollars cost 10,000 points.
it('redeems the points once, however often the button is pressed', async () => {
  redeemBankPoints(100, succeed);
  redeemBankPoints(100, succeed);
  await isOver();
  redeemBankPoints(100, succeed);
  expect(await sent()).toEqual([expect.objectContaining({ transactionAmount: 100, giveEVoucher: true })]);
  expect(succeed.mock.calls).toEqual([
    [expect.objectContaining({ redeemedPoint: 10_000, pwpFulfilled: true, personalQuota: 1 })],
  ]);
});

it.each([
  ['the member has already had one', 'E115036', { personalQuota: 0, allQuota: true }],
  ['all have been handed out', 'E115034', { allQuota: false }],
])('redeems the points without an e-voucher when %s', async (_, code, left) => {
  // Fails just the first redeem request with this code, so the automatic second attempt succeeds.
  shop.failure = `code=${code}&path=/redeem&times=1`;
  redeemBankPoints(100, succeed);
  await isOver();
  // The second body must differ from the first, which asked for an e-voucher.
  const [first, again] = await sent();
  expect([first, again]).toEqual([
    expect.objectContaining({ giveEVoucher: true }),
    expect.not.objectContaining(first!),
  ]);
  expect(succeed).toHaveBeenCalledWith(expect.objectContaining(left));
});

it('does not treat a lost answer as a success, and asks the bank again before redeeming more', async () => {
  // Kept from before the spy, so that the mock can still reach the sandbox. The points are really
  // redeemed there, and then the answer is lost.
  const { citiRedeem } = CitiPointApi;
  vi.spyOn(CitiPointApi, 'citiRedeem').mockImplementationOnce(async (request) => {
    await citiRedeem(request);
    throw { message: '' };
  });
  redeemBankPoints(100, succeed);
  // The unclear outcome is reported first, and another message follows. After that the store holds
  // no points, so the next press sends nothing and the count stays at 1.
  await vi.waitFor(() => expect(messages).toEqual([I18n.t('citiPoint.pointRedeem_unclear'), expect.any(String)]));
  redeemBankPoints(100, succeed);
  expect([points(), succeed.mock.calls, (await sent()).length]).toEqual([{}, [], 1]);
});

// A rejected amount must not block the next one: once the points are loaded again, 50 succeeds.
it('shows why the bank rejects an amount, and reloads the points for another attempt', async () => {
  redeemBankPoints(9999, succeed);
  await vi.waitFor(() => expect(messages).toHaveLength(1));
  await isLoaded();
  expect(succeed).not.toHaveBeenCalled();
  redeemBankPoints(50, succeed);
  await isOver();
});
