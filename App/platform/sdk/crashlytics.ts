import { recorder } from '../recorder';

const tellCrashlytics = (call: string, detail: unknown) => recorder.record('Crashlytics', call, detail);
let reportsCrashes = true;

export const Crashlytics = {
  /** An empty text forgets the user. */
  setUserId: async (id: string) => tellCrashlytics('setUserId', id),
  setAttributes: async (attributes: Readonly<Record<string, string>>) => tellCrashlytics('setAttributes', attributes),
  isCollectionEnabled: () => reportsCrashes,
  async setCollectionEnabled(enabled: boolean) {
    reportsCrashes = enabled;
    tellCrashlytics('setCollectionEnabled', enabled);
  },
};
