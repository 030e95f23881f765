import { recorder } from '../recorder';

type Attributes = Readonly<Record<string, string>>;

const tell = (call: string, detail: unknown) => recorder.record('Crashlytics', call, detail);
let isCollecting = false;
let known: { userId?: string; attributes?: Attributes } = {};

/** Reports nothing until it is allowed to; what is known by then of the app and its user is told at that moment. */
export const Crashlytics = {
  /** An empty text forgets the user. */
  async setUserId(userId: string) {
    known = { ...known, userId };
    if (isCollecting) tell('setUserId', userId);
  },
  async setAttributes(attributes: Attributes) {
    known = { ...known, attributes: { ...known.attributes, ...attributes } };
    if (isCollecting) tell('setAttributes', attributes);
  },
  isCollectionEnabled: () => isCollecting,
  async setCollectionEnabled(enabled: boolean) {
    if (enabled === isCollecting) return;
    isCollecting = enabled;
    tell('setCollectionEnabled', enabled);
    if (enabled) tell('user', known);
  },
};
