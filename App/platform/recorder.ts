/**
 * Replaces the third-party SDKs (analytics, crash reports, consent, marketing, wallets), which are not part of this
 * project, and keeps a short list of the calls that they would have received. In the sandbox's browser console:
 * `recorder.list()`.
 */
export interface Recorded {
  time: string;
  sdk: string;
  call: string;
  details: unknown[];
}

const LIMIT = 300;
let calls: Recorded[] = [];

export const recorder = {
  record(sdk: string, call: string, ...details: unknown[]) {
    calls = [...calls.slice(1 - LIMIT), { time: new Date().toISOString(), sdk, call, details }];
  },
  list: (sdk?: string): readonly Recorded[] => (sdk ? calls.filter((entry) => entry.sdk === sdk) : calls),
  clear() {
    calls = [];
  },
};
