import { Popup } from '@/components/popup/Popup';
import { recorder } from '../recorder';
import { DeviceStore } from '../storage';

const YES = 1;
const NO = 0;
const UNANSWERED = -1;
const CONSENT_KEY = 'consent';

const TEXTS = {
  en: {
    title: 'May we measure how you shop?',
    content: 'It helps us to find what goes wrong and to show you offers that suit you. The shop works either way.',
    okText: 'Yes',
    cancelText: 'No',
  },
  'zh-hk': {
    title: '可以記錄你的購物情況嗎？',
    content: '這有助我們找出問題，並為你提供合適的優惠。無論你如何選擇，都可以照常購物。',
    okText: '同意',
    cancelText: '不同意',
  },
};
export type ConsentLanguage = keyof typeof TEXTS;
type Listener = (id: string, status: number) => void;

interface ConsentService {
  startSDK: (host: string, domainId: string, language: ConsentLanguage) => Promise<void>;
  /** 1 means yes; anything else means no. */
  getConsentStatusForSDKId: (id: string) => Promise<number>;
  /** Sets the SDKs whose consent changes are passed to the listeners. */
  setBroadcastAllowedValues: (ids: readonly string[]) => void;
  listenForConsentChanges: (id: string, listener: Listener) => void;
  shouldShowBanner: () => Promise<boolean>;
  showBannerUI: () => void;
}

const record = (call: string, ...details: unknown[]) => recorder.record('OneTrust', call, ...details);
const listeners: [id: string, listener: Listener][] = [];
let language: ConsentLanguage | undefined;

async function saveConsent(status: number) {
  await DeviceStore.setItem(CONSENT_KEY, String(status));
  record(status === YES ? 'agreed' : 'refused');
  for (const [id, listener] of listeners) listener(id, status);
}

/** This stand-in asks one question for all SDKs. Until it is answered there is no consent. */
export const OneTrust: ConsentService = {
  async startSDK(host, domainId, chosen) {
    language = chosen;
    record('startSDK', { host, domainId, language });
  },
  getConsentStatusForSDKId: async () =>
    language ? Number((await DeviceStore.getItem(CONSENT_KEY)) ?? UNANSWERED) : UNANSWERED,
  setBroadcastAllowedValues: () => undefined,
  listenForConsentChanges: (id, listener) => void listeners.push([id, listener]),
  shouldShowBanner: async () => (await DeviceStore.getItem(CONSENT_KEY)) === null,
  showBannerUI() {
    record('showBannerUI');
    Popup.Confirm({
      ...TEXTS[language ?? 'en'],
      isAppWide: true,
      onOk: (hidden) => saveConsent(YES).finally(hidden),
      onCancel: (hidden) => saveConsent(NO).finally(hidden),
    });
  },
};
