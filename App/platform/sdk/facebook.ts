import { recorder } from '../recorder';

type Parameters = Readonly<Record<string, string | number>>;

const tell = (call: string, ...details: unknown[]) => recorder.record('Facebook', call, ...details);
let isStarted = false;

/** Measures the results of advertisements. It has to be started, and drops earlier events. */
export const Facebook = {
  start() {
    if (!isStarted) tell('start');
    isStarted = true;
  },
  stop() {
    if (isStarted) tell('stop');
    isStarted = false;
  },
  /** Whether advertisers may learn which users an advertisement has brought. */
  setAdvertiserTracking: (isOn: boolean) => tell('advertiser tracking', isOn),
  logEvent(name: string, valueToSum: number, parameters: Parameters) {
    if (isStarted) tell(name, valueToSum, parameters);
  },
  logPurchase(amount: number, currency: string, parameters: Parameters) {
    if (isStarted) tell('purchase', amount, currency, parameters);
  },
};
