import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient, PublicClient } from '@/services/http/clients';
import { pathOf } from '@/services/http/paths';

/** Who has sent the shopper back: the Octopus app, or one of the apps that pay through the bank's gateway. */
export type PspCode = 'Octopus' | 'EFT';

/** A picture with words, as the shop's editors write it. */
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

const userPath = (...parts: readonly string[]) => pathOf(EnvConfig.HybrisK7Schema, 'users', ...parts);

export const CheckoutPaymentApi = {
  /** Passes on the answer of a payment app. Answers with the address of the page at which the server ends the payment. */
  postNotifyFromPayment: (payload: { pspCode: PspCode; linkData: string }) =>
    MemberClient.post<unknown>(
      `${EnvConfig.HybrisK7Schema}/checkout/payment/${payload.pspCode}/return?${payload.linkData}`,
      { params: { ...payload, $config: { action: 'postNotifyFromPayment' } } },
    ),
  /** What could be paid with the bank's points. */
  dbsPayWithPoints: async (userId: string, orderId: string) =>
    MemberClient.get<unknown>(userPath(userId, 'dbsPayWithPoints'), {
      params: { orderId, $config: { action: 'dbsPayWithPoints' } },
    }),
  /** Gives up an order that is not paid, so that its coupons can be used again. */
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
