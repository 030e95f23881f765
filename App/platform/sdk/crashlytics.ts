import { recorder } from '../recorder';

type Attributes = Readonly<Record<string, string>>;

const record = (call: string, detail: unknown) => recorder.record('Crashlytics', call, detail);
let isAllowed = false;
let isPaused = false;
const isCollecting = () => isAllowed && !isPaused;
let knownUser: { userId?: string; attributes?: Attributes } = {};

async function updateCollecting(next: { isAllowed?: boolean; isPaused?: boolean }) {
  const wasCollecting = isCollecting();
  ({ isAllowed, isPaused } = { isAllowed, isPaused, ...next });
  if (isCollecting() === wasCollecting) return;
  record('setCollectionEnabled', !wasCollecting);
  if (!wasCollecting) record('user', knownUser);
}

/** Reports nothing until this is allowed. The user and attributes that were set before are sent then. */
export const Crashlytics = {
  /** An empty string clears the user. */
  async setUserId(userId: string) {
    knownUser = { ...knownUser, userId };
    if (isCollecting()) record('setUserId', userId);
  },
  async setAttributes(attributes: Attributes) {
    knownUser = { ...knownUser, attributes: { ...knownUser.attributes, ...attributes } };
    if (isCollecting()) record('setAttributes', attributes);
  },
  isCollectionEnabled: isCollecting,
  setCollectionEnabled: (enabled: boolean) => updateCollecting({ isAllowed: enabled }),
  /** Ending a pause does not enable reports that the customer has refused. */
  setPaused: (paused: boolean) => updateCollecting({ isPaused: paused }),
};
