/*
 * Measures waiting times as Firebase Performance traces that are started and stopped by name.
 * Callers never wait: `runningTraces` holds the promise of each started trace, and `stop` awaits
 * it, so a stop may come before the start has completed. The opening of the app is such a trace
 * too. Its flow is chosen at the start and kept in `DeviceStore` until the matching landing ends
 * it.
 */
import { FirebasePerformance, type PerformanceTrace } from '@/platform/sdk/performance';
import { DeviceStore } from '@/platform/storage';

/** "hde" is express delivery, "ao" an additional order, and "reload" every load except a screen's first. */
const traces = [
  'LOGIN_TIME',
  'CART_STEP1_NORMAL',
  'CART_STEP1_NORMAL_RELOAD',
  'CART_STEP2_NORMAL',
  'CART_STEP2_NORMAL_RELOAD',
  'CART_STEP1_HDE',
  'CART_STEP1_HDE_RELOAD',
  'CART_STEP2_HDE',
  'CART_STEP2_HDE_RELOAD',
  'CART_STEP2_AO',
  'CART_STEP2_AO_RELOAD',
  'CHECKOUT_TO_FINISH_PAGE',
  'SEARCH_RESULT_PAGE_NORMAL',
  'SEARCH_RESULT_PAGE_HDE',
  'PLP_NORMAL',
  'PLP_HDE',
  'PLP_AO',
  'PDP_NORMAL',
  'PDP_HDE',
] as const;
type TraceKey = (typeof traces)[number];

/**
 * A step's value is its own name, while a trace maps to the lower-case name that Firebase
 * receives: LOGIN_TIME gives 'login_time'. The cast restores the exact keys, which
 * `Object.fromEntries` loses.
 */
export const AppTraceActionType = {
  APP_OPEN_START: 'APP_OPEN_START',
  BEFORE_PERMISSION_END: 'BEFORE_PERMISSION_END',
  AFTER_PERMISSION_START: 'AFTER_PERMISSION_START',
  LANDED_TO_TUTORIAL: 'LANDED_TO_TUTORIAL',
  LANDED_TO_HOME: 'LANDED_TO_HOME',
  ...(Object.fromEntries(traces.map((key) => [key, key.toLowerCase()])) as { [Key in TraceKey]: Lowercase<Key> }),
} as const;
type Trace = Lowercase<TraceKey>;
type Step = Exclude<(typeof AppTraceActionType)[keyof typeof AppTraceActionType], Trace>;

/** The first screen that this start of the app leads to. */
export const AppTraceFlowType = { TUTORIAL: 'TUTORIAL', HOME: 'HOME' } as const;
type Flow = keyof typeof AppTraceFlowType;

const FLOW_KEY = 'app_open_flow';
const GUIDE_KEY = 'IS_DISPLAY_BEGINNER_GUIDE';
const FLOW_TRACES: Record<Flow, string> = {
  TUTORIAL: 'aos_first_time_installation_to_tutorial',
  HOME: 'aos_normal_app_start_to_home',
};

const ignore = () => undefined;
/**
 * There is one entry per name, and a new start replaces it. A start that failed is held as
 * undefined, so stopping it does nothing.
 */
const runningTraces = new Map<string, Promise<PerformanceTrace | undefined>>();
const start = (name: string) => void runningTraces.set(name, FirebasePerformance.startTrace(name).catch(ignore));

async function stop(name: string, attribute?: { key: string; value: string }) {
  const trace = runningTraces.get(name);
  // The entry is removed before the first await, so a second stop that follows at once finds
  // nothing and the trace ends only once.
  runningTraces.delete(name);
  const started = await trace;
  if (attribute) started?.putAttribute(attribute.key, attribute.value);
  await started?.stop();
}

async function beginFlow() {
  // A stored value of any kind means that the guide has been dealt with, so this start leads to
  // the home page.
  const flow: Flow = (await DeviceStore.getItem(GUIDE_KEY)) ? 'HOME' : 'TUTORIAL';
  start(FLOW_TRACES[flow]);
  await DeviceStore.setItem(FLOW_KEY, flow);
}
async function endFlow(flow: Flow) {
  // Only the landing that the start was heading for ends the flow. Reaching the home page during a
  // TUTORIAL flow changes nothing, and later landings find no stored flow.
  if ((await DeviceStore.getItem(FLOW_KEY)) !== flow) return;
  await Promise.all([stop(FLOW_TRACES[flow]), DeviceStore.removeItem(FLOW_KEY)]);
}

/**
 * The two permission steps have no entry, so reporting them has no effect.
 */
const steps: Partial<Record<Step, () => Promise<void>>> = {
  APP_OPEN_START: beginFlow,
  LANDED_TO_TUTORIAL: () => endFlow('TUTORIAL'),
  LANDED_TO_HOME: () => endFlow('HOME'),
};

/** Measures how long customers wait for pages and actions. */
export const AppTrace = {
  appInitTrace: (step: Step) => void steps[step]?.().catch(ignore),
  startTrace: (name: Trace) => start(name),
  /** The attribute is the outcome, usually {key: "status", value: "success" or "fail"}. */
  stopTrace: (name: Trace, attribute?: { key: string; value: string }) => void stop(name, attribute).catch(ignore),
};
