import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { alertError } from '@/components/popup/alerts';
import { Popup } from '@/components/popup/Popup';
import { I18n, type TextKey } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { PaymentGatewayModel, RouteParams } from '@/navigation/params';
import { reportError } from '@/platform/errors';
import { checkInstalled, type PaymentApp, showInStore } from '@/platform/otherApps';
import type { CartWsDTO } from '@/services/cart/records';
import { wireCard } from '@/services/payment/channels';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import type { OrderPayload } from '@/services/payment/PaymentApi';
import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from '@/services/orders/records';
import { getPaymentMode, getTotalPriceValue } from '@/utils/cart/prices';
import AppStore from '../AppStore';
import CartActions from '../cart/slice';
import type { LastLook } from '../checkout/cartSlice';
import { payWithApplePay } from './applePay';
import { confirmedNumber, endWish, readOpenPayment, rememberPayment } from './openPayment';
import { explainRefusal } from './orderRefusals';
import { payInApp } from './payInApp';
import { lookForPayment, type PendingCheckout, setPendingCheckout } from './paymentReturn';
import { thank } from './paymentResult';

export interface PaymentRequest extends PendingCheckout {
  cartData: CartWsDTO;
  orderPayload: OrderPayload;
  /** Asked before anything is ordered. */
  lastLook?: LastLook;
  /** Called in place of any payment when the order costs something else than the shopper has seen. */
  isMatchLatestAmountCallBack?: () => void;
  /** Asked before anything is paid, because the cart can change while the order is on its way. Says itself what is different. */
  isAsShown?: () => Promise<boolean>;
  /** Called once, however it ends: the shopper may press again. */
  onFinally?: () => void;
}

/** The fields that a payment page expects. Of two with one name the later counts. */
const fieldsOf = ({ authInfoFieldsNameValue }: PlacedOrder): Readonly<Record<string, string>> =>
  Object.fromEntries(
    authInfoFieldsNameValue?.entry?.flatMap(({ key, value }) => (key && value ? [[key, value]] : [])) ?? [],
  );

/** A form that would open a window of its own stays in the one that it is shown in. */
function inSameWindow(order: PlacedOrder): PlacedOrder {
  const entry = order.authInfoFieldsNameValue?.entry?.map((field) =>
    field.key === 'html' ? { ...field, value: field.value?.replace(/target\s*=\s*"\w*"/, 'target="_self"') } : field,
  );
  return { ...order, authInfoFieldsNameValue: { entry } };
}

type Way = (order: PlacedOrder, url: string, request: PaymentRequest) => void | Promise<void>;

type GatewayParams = RouteParams['CheckoutPaymentGateway'];
const openGateway = (
  orderData: PlacedOrder,
  { thankYouPageNavigate, thankYouPageNavigatePayload }: PaymentRequest,
  paymentGatewayModel: PaymentGatewayModel,
  more: Partial<GatewayParams> = {},
) =>
  NavigationService.push('CheckoutPaymentGateway', {
    paymentGatewayModel,
    orderData,
    thankYouPageNavigate,
    thankYouPageNavigatePayload,
    ...more,
  });

const sums = ({ cartData }: PaymentRequest) => ({
  totalPrice: getTotalPriceValue(cartData),
  paymentMode: getPaymentMode(cartData),
});
/** A page whose first answer is not the payment itself. */
const ownPage =
  (title: () => string): Way =>
  (order, urlStr, request) =>
    openGateway(
      order,
      request,
      { isWhiteLabel: true, paymentType: '', urlStr, navigationTitle: title() },
      sums(request),
    );

const report = ({ errorMessage, errorCode }: { errorMessage?: string; errorCode?: string | number }) =>
  FAEventLogger.sendErrorMessageEventLog({ message: errorMessage, error_code: errorCode });

const openWallet: Way = ({ paymentMode }, url) => payInApp(paymentMode?.name ?? '', url, () => void lookForPayment());

const missing: Record<PaymentApp, TextKey> = {
  octopus: 'checkout$.checkout_paymentGateway_alertMessage_notInstallOctopus',
  payMe: 'checkout$.checkout_paymentGateway_alertMessage_notInstallPayme',
  weChat: 'checkout$.checkout_paymentGateway_alertMessage_notInstallWechatpay',
};

/** Goes on where the app is there, and otherwise shows where to get it. The order waits meanwhile. */
const withApp =
  (app: PaymentApp, goOn: Way): Way =>
  async (order, url, request) => {
    const { isInstalled } = await checkInstalled(app).catch((error: ApiError) => {
      if (app === 'octopus') report(error);
      return { isInstalled: false };
    });
    if (isInstalled) {
      await goOn(order, url, request);
      return;
    }
    Popup.Confirm({
      animationType: 'fade',
      content: I18n.t(missing[app]),
      okText: I18n.t('ok'),
      onOk(hidden) {
        hidden();
        showInStore(app).catch(report);
      },
      onCancel: (hidden) => hidden(),
    });
  };

const walletPage: Way = (order, urlStr, request) =>
  openGateway(order, request, { urlStr, navigationTitle: I18n.t('checkout$.paymentGateway'), postData: {} });

/** How each payment mode is paid. The first that fits counts; the rest are told by the address that the order came with. */
const ways: readonly (readonly [fits: (code: string, url: string, order: PlacedOrder) => boolean, way: Way])[] = [
  [(code) => ['midtransShopeePay', 'AirPay', 'Jkopay'].includes(code), openWallet],
  [(code) => code === 'CreditCardFullAmex2', ownPage(() => I18n.t('checkout$.paymentGateway'))],
  [(_, url) => url.includes('octopus://'), withApp('octopus', openWallet)],
  [
    (code) => code === 'CreditCardFullDirectAliPay',
    (order, urlStr, request) =>
      openGateway(order, request, {
        paymentType: wireCard,
        urlStr,
        navigationTitle: I18n.t('payment'),
        postData: fieldsOf(order),
      }),
  ],
  [
    (code) => code === 'CyberSourceVisaMaster',
    (order, urlStr, request) =>
      payWithApplePay(order, request.cartData, (payload) =>
        openGateway(
          order,
          request,
          { paymentType: 'CyberSource', urlStr, navigationTitle: I18n.t('payment'), postData: fieldsOf(order) },
          { payload },
        ),
      ),
  ],
  [(code) => code === 'EftPayMe', withApp('payMe', walletPage)],
  [(code) => code === 'EftWechatPay', withApp('weChat', walletPage)],
  [
    (_, url) => url.includes('http'),
    (order, urlStr, request) =>
      openGateway(order, request, {
        urlStr,
        navigationTitle: I18n.t('order.paymentMethod'),
        postData: fieldsOf(order),
      }),
  ],
  [
    (_, url, { paymentMode }) => !url.includes('orderConfirmation') && paymentMode?.integrationType === 'EMBEDDED',
    (order, url, request) =>
      ownPage(() => 'Payment Gateway')(
        order.paymentMode?.code === PaymentModeConfig.visaMasterPaymentCode() ? inSameWindow(order) : order,
        url,
        request,
      ),
  ],
];

/** Tells those who watch the checkout that a payment begins. */
export function uxcamPurchase({
  data,
  delivery_method,
  eventLabel,
}: {
  data: PlacedOrder;
  delivery_method: string;
  eventLabel: string;
}) {
  const code = data.paymentMode?.code ?? '';
  UxcamService.paymentProcess(true, code);
  UxcamEvents.purchaseInitiatedEvent({ data, payment_method: code, delivery_method, eventLabel });
}

async function pay(order: PlacedOrder, request: PaymentRequest) {
  const { cartData, thankYouPageNavigate, thankYouPageNavigatePayload, isMatchLatestAmountCallBack, isAsShown } =
    request;
  const { isExpressDelivery, isAdditional } = thankYouPageNavigatePayload ?? {};
  uxcamPurchase({
    data: order,
    delivery_method: cartData.deliveryMode?.type ?? (isExpressDelivery ? 'home_express' : ''),
    eventLabel: isAdditional === true ? 'additional' : '',
  });
  const open = await readOpenPayment();
  if (open) await rememberPayment({ ...open, order: order.code, thankYouPageNavigate, thankYouPageNavigatePayload });

  // A paid order stays paid, even if the cart has changed since.
  const paid = confirmedNumber(order);
  if (paid !== undefined) {
    setPendingCheckout();
    thank(paid, { ...request, ...open });
    return;
  }
  if (isMatchLatestAmountCallBack && order.amountToPay?.formattedValue !== cartData.amountToPay?.formattedValue) {
    // It may be an older order, of another device. The next press is not to find it again.
    await endWish(order.code);
    isMatchLatestAmountCallBack();
    return;
  }
  if (isAsShown && !(await isAsShown())) {
    await endWish(order.code);
    return;
  }
  const { paymentUrl = '', paymentMode } = order;
  const way = ways.find(([fits]) => fits(paymentMode?.code ?? '', paymentUrl, order))?.[1];
  // Its next press looks the order up.
  if (way) await way(order, paymentUrl, request);
  else alertError({ content: I18n.t('payment.unclear') });
}

let isOrdering = false;
/** Callbacks of everybody who pressed the button, on earlier pages too. All are told when the run ends. */
const waiting = new Set<() => void>();

/**
 * Orders the cart and leads to where it is paid. A press that comes before the last one has ended means the same order. The
 * second argument is of no use any more.
 */
export function checkoutPayment(
  request: PaymentRequest,
  _?: unknown,
  onFailure?: (code?: unknown, data?: unknown) => void,
) {
  if (request.onFinally) waiting.add(request.onFinally);
  if (isOrdering) return;
  isOrdering = true;
  setPendingCheckout(request);
  const end = () => {
    isOrdering = false;
    const told = [...waiting];
    waiting.clear();
    for (const onFinally of told) onFinally();
  };
  let paying: Promise<void> | undefined;
  AppStore.dispatch(
    CartActions.placeOrderCheckout(
      request.orderPayload,
      (order) => (paying = pay(order, request)),
      (code, data) => explainRefusal({ code, data, request, onFailure }),
      () => void (paying ?? Promise.resolve()).catch((error) => reportError(error, 'payment')).finally(end),
      request.lastLook,
    ),
  );
}
