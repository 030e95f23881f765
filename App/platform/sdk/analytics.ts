import { recorder } from '../recorder';

type Fields = Readonly<Record<string, unknown>>;

const tell = (call: string, ...details: unknown[]) => recorder.record('Firebase Analytics', call, ...details);
let collecting = false;

/** The service that the shop's reports are made from. It collects nothing until it is allowed to. */
export const FirebaseAnalytics = {
  async setCollectionEnabled(enabled: boolean) {
    collecting = enabled;
    tell('setCollectionEnabled', enabled);
  },
  setUserId: async (id: string | null) => tell('setUser', { id }),
  setUserProperties: async (properties: Readonly<Record<string, string | null>>) => tell('setUser', properties),
  async logEvent(name: string, params: Fields = {}) {
    if (collecting) tell(name, params);
  },
  /** Names this installation; there is none while nothing may be collected. */
  appInstanceId: async () => (collecting ? 'sandbox-installation' : null),
  /** Lets the device itself match an advertisement with what came of it. */
  async startOnDeviceConversion(contact: { email: string } | { phone: string }) {
    if (collecting) tell('startOnDeviceConversion', Object.keys(contact));
  },
};
