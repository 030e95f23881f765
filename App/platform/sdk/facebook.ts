import { recorder } from '../recorder';

type Parameters = Readonly<Record<string, string | number>>;

const tell = (call: string, ...details: unknown[]) => recorder.record('Facebook', call, ...details);
let isStarted = false;

/** Reports what an advertisement has led to. It does not start by itself, and drops what it is told before. */
export const Facebook = {
  start() {
    if (!isStarted) tell('start');
    isStarted = true;
  },
  stop() {
    if (isStarted) tell('stop');
    isStarted = false;
  },
  /** Whether it may tell advertisers whom an advertisement has brought. */
  setAdvertiserTracking: (isOn: boolean) => tell('advertiser tracking', isOn),
  logEvent(name: string, valueToSum: number, parameters: Parameters) {
    if (isStarted) tell(name, valueToSum, parameters);
  },
  logPurchase(amount: number, currency: string, parameters: Parameters) {
    if (isStarted) tell('purchase', amount, currency, parameters);
  },
};
