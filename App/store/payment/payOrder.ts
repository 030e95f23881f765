import { logError } from '@/analytics/events/logError';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { askForConfirmation } from '@/components/popup/alerts';
import { I18n, type TextKey } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { PaymentGatewayModel, RouteParams } from '@/navigation/params';
import { checkInstalled, type PaymentApp, openAppStorePage } from '@/platform/otherApps';
import type { CartWsDTO } from '@/services/cart/records';
import { isOwnHost } from '@/services/http/headers';
import type { PlacedOrder } from '@/services/orders/records';
import { wireCard } from '@/services/payment/channels';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import { addQueueItToken } from '@/services/waiting-room/QueueItHandler';
import { getPaymentMode, getTotalPriceValue } from '@/utils/cart/prices';
import type { ThankYou } from './openPayment';
import { pollPayment, alertUnclearPayment } from './pollPayment';
import { payWithApplePay } from './wallets/applePay';
import { payInApp } from './wallets/payInApp';

export interface PayOrderRequest extends ThankYou {
  cartData: CartWsDTO;
}

/** The form fields that a payment page expects. If a name occurs twice, the later value counts. */
const fieldsOf = ({ authInfoFieldsNameValue }: PlacedOrder): Readonly<Record<string, string>> =>
  Object.fromEntries(
    authInfoFieldsNameValue?.entry?.flatMap(({ key, value }) => (key && value ? [[key, value]] : [])) ?? [],
  );

/** Makes a form that would open a new window stay in the current one. */
function inSameWindow(order: PlacedOrder): PlacedOrder {
  const entry = order.authInfoFieldsNameValue?.entry?.map((field) =>
    field.key === 'html' ? { ...field, value: field.value?.replace(/target\s*=\s*"\w*"/, 'target="_self"') } : field,
  );
  return { ...order, authInfoFieldsNameValue: { entry } };
}

type Way = (order: PlacedOrder, url: string, request: PayOrderRequest) => void | Promise<void>;

/**
 * Web views don't send the app's headers, so the shop's own payment pages get the waiting room's token in their URL.
 * Those of banks may be signed.
 */
const withQueueToken = (url: string) => (isOwnHost({ url }) ? addQueueItToken(url) : url);

type GatewayParams = RouteParams['CheckoutPaymentGateway'];
const openGateway = (
  orderData: PlacedOrder,
  { thankYouPageNavigate, thankYouPageNavigatePayload }: PayOrderRequest,
  model: PaymentGatewayModel,
  extraParams: Partial<GatewayParams> = {},
) =>
  NavigationService.push('CheckoutPaymentGateway', {
    paymentGatewayModel: { ...model, urlStr: withQueueToken(model.urlStr) },
    orderData,
    thankYouPageNavigate,
    thankYouPageNavigatePayload,
    ...extraParams,
  });

const checkoutTotals = ({ cartData }: PayOrderRequest) => ({
  totalPrice: getTotalPriceValue(cartData),
  paymentMode: getPaymentMode(cartData),
});
/** Opens a page whose first response only forwards to the actual payment. */
const openOnOwnPage =
  (title: () => string): Way =>
  (order, urlStr, request) =>
    openGateway(
      order,
      request,
      { isWhiteLabel: true, paymentType: '', urlStr, navigationTitle: title() },
      checkoutTotals(request),
    );

const openWallet: Way = async ({ paymentMode }, url) => {
  const pollNow = () => void pollPayment();
  await payInApp(paymentMode?.name ?? '', url, pollNow);
  // A separate window doesn't report when the payment is done.
  pollNow();
};

const missingAppTexts: Record<PaymentApp, TextKey> = {
  octopus: 'checkout$.checkout_paymentGateway_alertMessage_notInstallOctopus',
  payMe: 'checkout$.checkout_paymentGateway_alertMessage_notInstallPayme',
  weChat: 'checkout$.checkout_paymentGateway_alertMessage_notInstallWechatpay',
};

/** Continues if the app is installed, and otherwise shows where to get it. The order stays open meanwhile. */
const withApp =
  (app: PaymentApp, proceed: Way): Way =>
  async (order, url, request) => {
    const { isInstalled } = await checkInstalled(app).catch((error: unknown) => {
      if (app === 'octopus') logError(error);
      return { isInstalled: false };
    });
    if (isInstalled) {
      await proceed(order, url, request);
      return;
    }
    void askForConfirmation({ content: I18n.t(missingAppTexts[app]), okText: I18n.t('ok') }).then((isAgreed) =>
      isAgreed ? openAppStorePage(app).catch(logError) : undefined,
    );
  };

const walletPage: Way = (order, urlStr, request) =>
  openGateway(order, request, { urlStr, navigationTitle: I18n.t('checkout$.paymentGateway'), postData: {} });

/**
 * How each payment mode is paid. The first match applies. Modes that are not listed are matched by the order's payment
 * URL.
 */
const paymentWays: readonly (readonly [fits: (code: string, url: string, order: PlacedOrder) => boolean, way: Way])[] =
  [
    [(code) => ['midtransShopeePay', 'AirPay', 'Jkopay'].includes(code), openWallet],
    [(code) => code === 'CreditCardFullAmex2', openOnOwnPage(() => I18n.t('checkout$.paymentGateway'))],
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
        openOnOwnPage(() => 'Payment Gateway')(
          order.paymentMode?.code === PaymentModeConfig.visaMasterPaymentCode() ? inSameWindow(order) : order,
          url,
          request,
        ),
    ],
  ];

/** Reports the start of a payment to analytics. */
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

/** Opens the page or app in which an order is paid. */
export async function payOrder(order: PlacedOrder, request: PayOrderRequest) {
  const { paymentUrl = '', paymentMode } = order;
  const way = paymentWays.find(([fits]) => fits(paymentMode?.code ?? '', paymentUrl, order))?.[1];
  if (way) await way(order, paymentUrl, request);
  else alertUnclearPayment();
}
