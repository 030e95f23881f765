import { EnvConfig } from '@/config/EnvConfig';
import { ApiClient } from '@/services/http/ApiClient';

/** Who has sent the shopper back: the Octopus app, or one of the apps that pay through the bank's gateway. */
export type PspCode = 'Octopus' | 'EFT';

export const CheckoutPaymentApi = {
  /** Hands on what a payment app has said. Answers with the address of the page at which the server ends the payment. */
  postNotifyFromPayment: (payload: { pspCode: PspCode; linkData: string }) =>
    ApiClient.post<unknown>(
      `${EnvConfig.HybrisK7Schema}/checkout/payment/${payload.pspCode}/return?${payload.linkData}`,
      { params: { ...payload, $config: { action: 'postNotifyFromPayment' } } },
    ),
};
