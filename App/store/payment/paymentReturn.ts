import { alertError } from '@/components/popup/alerts';
import { Loading } from '@/components/loading/Loading';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteName, RouteParams } from '@/navigation/params';
import { CheckoutPaymentApi, type PspCode } from '@/services/payment/CheckoutPaymentApi';
import { isTrustedHost, parseAddress, siteOf } from '@/utils/links/address';
import type CartActions from '../cart/slice';
import type { Workers } from '../watch';

/** What a checkout leaves behind while the shopper pays in another app. */
export interface PendingCheckout {
  /** Where the shopper is thanked, and what that page is told. */
  thankYouPageNavigate?: RouteName;
  thankYouPageNavigatePayload?: Omit<RouteParams['CheckoutSuccess'], 'checkoutOrderNumber' | 'cameFrom'>;
  /** Called when the server does not accept the return. */
  failCallback?: () => void;
}
let pending: PendingCheckout | undefined;
/** There is one at a time; it is over with the server's answer. */
export const setPendingCheckout = (checkout?: PendingCheckout) => void (pending = checkout);

const ORDER = 'orderConfirmation';

/** Reads what became of a payment from the page at which the server has ended it. Pages of anybody else say nothing. */
function readResult(page: unknown) {
  const address = typeof page === 'string' ? page : '';
  const own = [EnvConfig.HYBRIS_K7_URL, EnvConfig.WEBSITE_K7_URL].map(siteOf);
  const url = isTrustedHost(address) && own.includes(siteOf(address)) ? parseAddress(address) : undefined;
  const path = url?.pathname.split('/') ?? [];
  const at = path.findIndex((piece) => piece.includes(ORDER));
  return {
    errorCode: url?.searchParams.get('errorCode') ?? undefined,
    orderNumber: at < 0 ? undefined : path.slice(at + 1).at(-1),
  };
}

function finish({ errorCode, orderNumber }: ReturnType<typeof readResult>, checkout?: PendingCheckout) {
  if (errorCode !== undefined) alertError({ content: I18n.t('payment.paymentFailed'), error_code: errorCode });
  else if (orderNumber !== undefined)
    NavigationService.jump({
      name: checkout?.thankYouPageNavigate ?? 'CheckoutSuccess',
      params: {
        ...checkout?.thankYouPageNavigatePayload,
        checkoutOrderNumber: orderNumber,
        cameFrom: 'paymentgateway',
      },
    });
}

/**
 * A payment app has sent the shopper back. Anybody can send such a link, so it proves nothing: the server says whether the
 * order is paid. It also does when the phone has closed the app meanwhile and nothing is known of the checkout.
 */
export async function paymentReturn(pspCode: PspCode, linkData: string) {
  if (!linkData) return;
  const checkout = pending;
  Loading.show(true, true);
  const answer = CheckoutPaymentApi.postNotifyFromPayment({ pspCode, linkData }).finally(Loading.hidden);
  await answer.then(
    (page) => finish(readResult(page), checkout),
    () => checkout?.failCallback?.(),
  );
  if (pending === checkout) setPendingCheckout();
}

export const workers = { memberLeft: () => setPendingCheckout() } satisfies Workers<typeof CartActions>;
