import { recorder } from '../recorder';

type Parameters = Readonly<Record<string, string | number>>;

const record = (call: string, ...details: unknown[]) => recorder.record('Facebook', call, ...details);
let isStarted = false;

/** Measures the results of advertisements. It has to be started, and drops earlier events. */
export const Facebook = {
  start() {
    if (!isStarted) record('start');
    isStarted = true;
  },
  stop() {
    if (isStarted) record('stop');
    isStarted = false;
  },
  /** Whether advertisers may learn which users an advertisement has brought. */
  setAdvertiserTracking: (isOn: boolean) => record('advertiser tracking', isOn),
  logEvent(name: string, valueToSum: number, parameters: Parameters) {
    if (isStarted) record(name, valueToSum, parameters);
  },
  logPurchase(amount: number, currency: string, parameters: Parameters) {
    if (isStarted) record('purchase', amount, currency, parameters);
  },
};
