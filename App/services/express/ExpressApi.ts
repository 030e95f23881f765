import { EnvConfig } from '@/config/EnvConfig';
import { PublicClient } from '@/services/http/clients';
import { cartPath, get } from '@/services/http/commerce';
import type { ExpressIntroPage } from './records';

/** What a page is made of, as the shop has put it together. */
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
  /** Fails with the reasons when the express store cannot take the cart now. */
  getSelectedStoreQuota: (cartCode: string, validation = 'CART_PAGE', deliverySlotId?: string | null) =>
    get(cartPath('current', cartCode, 'validate'), {
      validation,
      curr: 'HKD',
      ...(deliverySlotId && { deliverySlotId }),
    }),
};
