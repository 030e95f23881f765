import { recorder } from '../recorder';

/** The parameters of an event, grouped by type, because the service keeps each type separate. */
export interface EventParameters {
  texts?: Readonly<Record<string, string>>;
  integers?: Readonly<Record<string, number>>;
  decimals?: Readonly<Record<string, number>>;
  lists?: Readonly<Record<string, readonly unknown[]>>;
}
export interface InsiderProduct {
  code: string;
  name: string;
  taxonomy: readonly string[];
  url: string;
  price: number;
  currency: string;
  quantity: number;
}
interface Identifiers {
  userId: string;
  customId: string;
}

const tell = (call: string, ...details: unknown[]) => recorder.record('Insider', call, ...details);
let isStarted = false;
const tellIfStarted = (call: string, ...details: unknown[]) => {
  if (isStarted) tell(call, ...details);
};

interface Account {
  partner: string;
  appGroup: string;
  /** Called with the payload of a message that the customer has tapped. */
  onLink: (payload: { data?: Readonly<Record<string, unknown>> }) => void;
}

/** Marketing campaigns and their push messages. Calls before `start` are dropped. */
export const Insider = {
  start({ partner, appGroup }: Account) {
    isStarted = true;
    tell('start', { partner, appGroup });
  },
  setGDPRConsent: (consent: boolean) => tellIfStarted('setGDPRConsent', consent),
  enableIpCollection: (enabled: boolean) => tellIfStarted('enableIpCollection', enabled),
  enableLocationCollection: (enabled: boolean) => tellIfStarted('enableLocationCollection', enabled),
  enableCarrierCollection: (enabled: boolean) => tellIfStarted('enableCarrierCollection', enabled),
  sendEvent: (name: string, parameters: EventParameters) => tellIfStarted(name, parameters),
  visitProductDetailPage: (product: InsiderProduct) => tellIfStarted('visitProductDetailPage', product),
  visitCartPage: (products: readonly InsiderProduct[]) => tellIfStarted('visitCartPage', products),
  itemPurchased: (saleId: string, product: InsiderProduct) => tellIfStarted('itemPurchased', saleId, product),
  login: (identifiers: Identifiers) => tellIfStarted('login', identifiers),
  setTextAttributes: (attributes: Readonly<Record<string, string>>) => tellIfStarted('setTextAttributes', attributes),
  setLanguage: (language: string, locale: string) => tellIfStarted('setLanguage', language, locale),
  setPushOptIn: (wanted: boolean) => tellIfStarted('setPushOptIn', wanted),
};
