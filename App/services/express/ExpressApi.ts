import { EnvConfig } from '@/config/EnvConfig';
import { PublicClient } from '@/services/http/clients';
import { cartPath, get } from '@/services/http/commerce';
import type { ExpressIntroPage } from './records';

/** The components of a page that the shop's staff have put together. */
interface Content<Part> {
  data?: readonly Part[];
}

export const ExpressApi = {
  getExpressIntroData: () =>
    PublicClient.get<Content<ExpressIntroPage>>(`${EnvConfig.AppSchema}/pageComponent/list`, {
      params: { type: 'ExpressIntroduction' },
    }),
  getExpessHomeConfig: () =>
    PublicClient.get<Content<{ configJson?: string }>>(`${EnvConfig.WpSchema}/decorate/express`),
  /** Rejects with the reasons if the express store can't take the cart at the moment. */
  getSelectedStoreQuota: (cartCode: string, validation = 'CART_PAGE', deliverySlotId?: string | null) =>
    get(cartPath('current', cartCode, 'validate'), {
      validation,
      curr: 'HKD',
      ...(deliverySlotId && { deliverySlotId }),
    }),
};
