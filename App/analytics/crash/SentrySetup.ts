/*
 * Decides what crash reports contain and when they are sent. Loading the module tags Sentry and
 * Crashlytics with a code for this start of the app; initSentry then turns sending on, with
 * beforeSend and beforeBreadcrumb as filters for reports and breadcrumbs, and stopCrashReports
 * turns both services off. Breadcrumbs of API calls also depend on inCheckout, which
 * SentryLogCheckoutStep sets from the current route, so it has to be called on each change of
 * screen.
 */
import { EnvConfig, getEnv } from '@/config/EnvConfig';
import { Crashlytics } from '@/platform/sdk/crashlytics';
import { Sentry, type Breadcrumb, type CrashReport } from '@/platform/sdk/sentry';
import { CODE_PUSH_LABEL_KEY } from '@/platform/updates/CodePushHelpers';
import { redact } from '@/utils/redact';
import { storage } from '@/utils/storage';
import settings from '../../../settings.json';
import { inBackground } from '../client/allInBackground';
import type { CallFailure } from './apiErrors';

export { SentryCaptureAPIError } from './apiErrors';
export * from './contexts';

const CHECKOUT_ROUTES = new Set([
  'Cart',
  'CartCCS',
  'Checkout',
  'CheckoutPageAdditionalOrderSelectedItems',
  'CheckoutSagPaymentGateway',
  'CheckoutEcouponsList',
  'MyCart',
  'CartShare',
  'CartEdit',
  'ThankYou',
]);
/**
 * A breadcrumb with another category, or none, is dropped.
 */
const CATEGORIES = new Set(['exception', 'payment', 'navigation', 'debug', 'xhr', 'API']);
/** Reports need no deeper data than this, and processing a whole cart would take long. */
const BREADCRUMB_DEPTH = 5;

/** Marks all reports from the same start of the app. */
const startedAt = new Date();
/**
 * Parts are not padded, so month 3 and day 7 give 37, not 0307.
 */
const caseCodeData = `${startedAt.getFullYear()}${startedAt.getMonth() + 1}${startedAt.getDate()}`;
const caseCode = `${caseCodeData}${startedAt.getHours()}${startedAt.getMinutes()}${startedAt.getSeconds()}_${Math.floor(Math.random() * 1e6) + 1}`;
const codePushVersion = storage.getString(CODE_PUSH_LABEL_KEY) ?? '';
const caseTags = { caseCode, caseCodeData, codePushVersion };
// Set at load, so that even the first report after initSentry carries them.
Sentry.setTags(caseTags);
inBackground(() => Crashlytics.setAttributes(caseTags));

export const routingInstrumentation = Sentry.reactNavigationIntegration({ enableTimeToInitialDisplay: true });

/** Keeps failed calls, errors marked with `debugLog`, messages and crashes. Other handled errors are not sent. */
function beforeSend(report: CrashReport, { originalException }: { originalException?: unknown }) {
  // The cast is unchecked: anything can be thrown, and messages have no exception, hence the
  // optional chaining.
  const failure = originalException as CallFailure | undefined;
  if (failure?.isAxiosError || failure?.name === 'AkamaiError') {
    const { config: { url, method, headers, params, data } = {}, response } = failure;
    const contexts: CrashReport['contexts'] = {
      ...report.contexts,
      ...(response?.data ? { errorResponse: { data: response.data } } : undefined),
      errorRequest: { data: { url, method, headers: { ...headers }, params, data } },
    };
    return redact({ ...report, contexts });
  }
  // Undefined for a report without an exception, which is therefore sent.
  const isHandled = report.exception?.values.some(({ mechanism }) => mechanism?.handled);
  return isHandled && !failure?.debugLog ? null : redact(report);
}

const beforeBreadcrumb = (breadcrumb: Breadcrumb) =>
  CATEGORIES.has(breadcrumb.category ?? '') ? redact(breadcrumb, BREADCRUMB_DEPTH) : null;

/** Call this only if the customer allows crash reports. */
export function initSentry() {
  // An empty website address is filtered out of the trace targets, since an empty text would match
  // each URL.
  Sentry.init({
    dsn: settings.crashReports,
    environment: getEnv(),
    enabled: true,
    debug: false,
    enableAppHangTracking: false,
    // Saved from the configuration at the last start.
    tracesSampleRate: Number(storage.getString('sentryTracesSampleRate') ?? 0.1),
    sampleRate: 0.1,
    tracePropagationTargets: ['mapi', EnvConfig.WEBSITE_K7_URL.replace(/^https?:\/\//, '')].filter(Boolean),
    integrations: [routingInstrumentation],
    beforeSend,
    beforeBreadcrumb,
  });
  inBackground(() => Crashlytics.setCollectionEnabled(true));
}

export function stopCrashReports() {
  Sentry.close();
  inBackground(() => Crashlytics.setCollectionEnabled(false));
}

/**
 * False until the first screen is set, so early API calls leave no breadcrumb.
 */
let inCheckout = false;
export const SentryInCheckoutProcess = (routeName?: string) => CHECKOUT_ROUTES.has(routeName ?? '');
/** Sets the current screen. API calls leave breadcrumbs only during the checkout. */
export const SentryLogCheckoutStep = (routeName?: string) => {
  inCheckout = SentryInCheckoutProcess(routeName);
};

/**
 * The level comes last, so it replaces one given by the caller.
 */
export const SentryAddBreadcrumb = (breadcrumb: Breadcrumb) => Sentry.addBreadcrumb({ ...breadcrumb, level: 'debug' });
export function SentryAddCheckoutAPIBreadcrumb(breadcrumb: Breadcrumb) {
  if (inCheckout) SentryAddBreadcrumb(breadcrumb);
}
