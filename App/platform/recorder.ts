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

const MAX_CALLS = 300;
let recordedCalls: Recorded[] = [];

export const recorder = {
  record(sdk: string, call: string, ...details: unknown[]) {
    recordedCalls = [...recordedCalls.slice(1 - MAX_CALLS), { time: new Date().toISOString(), sdk, call, details }];
  },
  list: (sdk?: string): readonly Recorded[] =>
    sdk ? recordedCalls.filter((entry) => entry.sdk === sdk) : recordedCalls,
  clear() {
    recordedCalls = [];
  },
};
