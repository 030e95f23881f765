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

const record = (call: string, ...details: unknown[]) => recorder.record('Insider', call, ...details);
let isStarted = false;
const recordIfStarted = (call: string, ...details: unknown[]) => {
  if (isStarted) record(call, ...details);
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
    record('start', { partner, appGroup });
  },
  setGDPRConsent: (consent: boolean) => recordIfStarted('setGDPRConsent', consent),
  enableIpCollection: (enabled: boolean) => recordIfStarted('enableIpCollection', enabled),
  enableLocationCollection: (enabled: boolean) => recordIfStarted('enableLocationCollection', enabled),
  enableCarrierCollection: (enabled: boolean) => recordIfStarted('enableCarrierCollection', enabled),
  sendEvent: (name: string, parameters: EventParameters) => recordIfStarted(name, parameters),
  visitProductDetailPage: (product: InsiderProduct) => recordIfStarted('visitProductDetailPage', product),
  visitCartPage: (products: readonly InsiderProduct[]) => recordIfStarted('visitCartPage', products),
  itemPurchased: (saleId: string, product: InsiderProduct) => recordIfStarted('itemPurchased', saleId, product),
  login: (identifiers: Identifiers) => recordIfStarted('login', identifiers),
  setTextAttributes: (attributes: Readonly<Record<string, string>>) => recordIfStarted('setTextAttributes', attributes),
  setLanguage: (language: string, locale: string) => recordIfStarted('setLanguage', language, locale),
  setPushOptIn: (wanted: boolean) => recordIfStarted('setPushOptIn', wanted),
};
