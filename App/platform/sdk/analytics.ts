import { recorder } from '../recorder';

type Fields = Readonly<Record<string, unknown>>;

const record = (call: string, ...details: unknown[]) => recorder.record('Firebase Analytics', call, ...details);
let collecting: boolean | undefined;
let user: Fields = {};
let campaign: Fields | undefined;

function setUser(fields: Fields) {
  user = { ...user, ...fields };
  if (collecting) record('setUser', fields);
}

/**
 * Collects nothing until this is allowed. The user data and the campaign that were set before are kept on the device and
 * sent then.
 */
export const FirebaseAnalytics = {
  async setCollectionEnabled(enabled: boolean) {
    const begins = enabled && !collecting;
    collecting = enabled;
    record('setCollectionEnabled', enabled);
    if (!begins) return;
    record('setUser', user);
    if (campaign) record('setCampaign', campaign);
  },
  /** Undefined until the customer has decided. */
  isCollectionEnabled: () => collecting,
  setUserId: async (id: string | null) => setUser({ id }),
  setUserProperties: async (properties: Readonly<Record<string, string | null>>) => setUser(properties),
  async logEvent(name: string, params: Fields = {}) {
    if (collecting) record(name, params);
  },
  /** Sets the campaign that brought the user here. */
  async setCampaign(details: Readonly<Record<string, string>>) {
    campaign = details;
    if (collecting) record('setCampaign', details);
  },
  /** The ID that the SDK gives this installation. Null while nothing may be collected, and without the SDK. */
  appInstanceId: async (): Promise<string | null> => null,
  async startOnDeviceConversion(contact: { email: string } | { phone: string }) {
    if (collecting) record('startOnDeviceConversion', Object.keys(contact));
  },
};
