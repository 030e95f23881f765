import { recorder } from '../recorder';

type Attributes = Readonly<Record<string, string>>;

const tell = (call: string, detail: unknown) => recorder.record('Crashlytics', call, detail);
let isAllowed = false;
let isPaused = false;
const isCollecting = () => isAllowed && !isPaused;
let known: { userId?: string; attributes?: Attributes } = {};

async function change(next: { isAllowed?: boolean; isPaused?: boolean }) {
  const before = isCollecting();
  ({ isAllowed, isPaused } = { isAllowed, isPaused, ...next });
  if (isCollecting() === before) return;
  tell('setCollectionEnabled', !before);
  if (!before) tell('user', known);
}

/** Reports nothing until this is allowed. The user and attributes that were set before are sent then. */
export const Crashlytics = {
  /** An empty string clears the user. */
  async setUserId(userId: string) {
    known = { ...known, userId };
    if (isCollecting()) tell('setUserId', userId);
  },
  async setAttributes(attributes: Attributes) {
    known = { ...known, attributes: { ...known.attributes, ...attributes } };
    if (isCollecting()) tell('setAttributes', attributes);
  },
  isCollectionEnabled: isCollecting,
  setCollectionEnabled: (enabled: boolean) => change({ isAllowed: enabled }),
  /** Ending a pause does not enable reports that the customer has refused. */
  setPaused: (paused: boolean) => change({ isPaused: paused }),
};
