import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient, PublicClient } from '@/services/http/clients';
import { buildPath } from '@/services/http/paths';

/** The payment provider that returns the shopper to the app: Octopus, or the bank's gateway for other payment apps. */
export type PspCode = 'Octopus' | 'EFT';

/** An image with text, maintained by the shop's editors. */
export interface CheckoutComponent {
  media?: { url?: string };
  content?: string;
  title?: string;
  [field: string]: unknown;
}
interface CheckoutPage {
  contentSlots?: {
    contentSlot?: readonly { position?: string; components?: { component?: readonly CheckoutComponent[] } }[];
  };
}

const userPath = (...parts: readonly string[]) => buildPath(EnvConfig.HybrisK7Schema, 'users', ...parts);

export const CheckoutPaymentApi = {
  /**
   * Forwards the result of a payment app. Resolves to the URL of the page on which the server completes the payment.
   */
  postNotifyFromPayment: (payload: { pspCode: PspCode; linkData: string }) =>
    MemberClient.post<unknown>(
      `${EnvConfig.HybrisK7Schema}/checkout/payment/${payload.pspCode}/return?${payload.linkData}`,
      { params: { ...payload, $config: { action: 'postNotifyFromPayment' } } },
    ),
  /** How much can be paid with the bank's points. */
  dbsPayWithPoints: async (userId: string, orderId: string) =>
    MemberClient.get<unknown>(userPath(userId, 'dbsPayWithPoints'), {
      params: { orderId, $config: { action: 'dbsPayWithPoints' } },
    }),
  /** Releases an unpaid order, so that its coupons can be used again. */
  releaseOrder: async (userId: string, orderCode: string) =>
    MemberClient.json<unknown>(userPath(userId, 'release', orderCode), {
      params: { $config: { action: 'Release order promo code' } },
    }),
  getPlasticBottleRecycleContent: async () =>
    PublicClient.get<CheckoutPage>(`${EnvConfig.HybrisK7Schema}/cms/pages`, {
      params: {
        pageType: 'ContentPage',
        pageLabelOrId: '/checkout',
        curr: 'HKD',
        $config: { action: 'Get Plastic Bottle Recycle Content' },
      },
    }),
};
