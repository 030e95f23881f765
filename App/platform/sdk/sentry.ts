import { recorder } from '../recorder';

type Fields = Readonly<Record<string, unknown>>;
type Level = 'debug' | 'info' | 'warning' | 'error';

export interface Breadcrumb {
  category?: string;
  message?: string;
  level?: Level;
  data?: Fields;
}
export interface ReportScope {
  level?: Level;
  /** The name by which similar reports are grouped. */
  transaction?: string;
  tags?: Readonly<Record<string, string | number | boolean>>;
  contexts?: Readonly<Record<string, Fields>>;
}
export interface CrashReport extends ReportScope {
  message?: string;
  exception?: { values: readonly { type: string; value: string; mechanism?: { handled: boolean } }[] };
  user?: Fields;
}
interface Options {
  dsn: string;
  environment: string;
  enabled: boolean;
  debug: boolean;
  enableAppHangTracking: boolean;
  /** The fractions of traces and of errors that are sent. */
  tracesSampleRate: number;
  sampleRate: number;
  tracePropagationTargets: readonly string[];
  integrations: readonly object[];
  beforeSend: (report: CrashReport, hint: { originalException?: unknown }) => CrashReport | null;
  beforeBreadcrumb: (breadcrumb: Breadcrumb) => Breadcrumb | null;
}
interface NavigationIntegration {
  enableTimeToInitialDisplay: boolean;
  /** Starts to time screen changes. */
  registerNavigationContainer(container: object): void;
}
interface Span {
  name: string;
  op: string;
  /** In seconds. */
  startTime: number;
  attributes: Fields;
}

let options: Options | undefined;
let scope: Pick<CrashReport, 'tags' | 'contexts' | 'user'> = {};

const record = (call: string, ...details: unknown[]) => recorder.record('Sentry', call, ...details);
function send(report: CrashReport, originalException?: unknown) {
  const tags = { ...scope.tags, ...report.tags };
  const contexts = { ...scope.contexts, ...report.contexts };
  const processedReport = options?.beforeSend({ ...scope, ...report, tags, contexts }, { originalException });
  if (processedReport) record('report', processedReport);
}

/** The crash reporter. Before `init`, it only stores tags, contexts and the user, and drops everything else. */
export const Sentry = {
  init(chosen: Options) {
    options = chosen;
    const { environment, sampleRate, tracesSampleRate } = chosen;
    record('init', { environment, sampleRate, tracesSampleRate, ...scope.tags });
  },
  close() {
    if (options) record('close');
    options = undefined;
  },
  setTags: (tags: NonNullable<ReportScope['tags']>) => {
    scope = { ...scope, tags: { ...scope.tags, ...tags } };
  },
  setContext: (name: string, fields: Fields) => {
    scope = { ...scope, contexts: { ...scope.contexts, [name]: fields } };
  },
  setUser(user: Fields | null) {
    scope = { ...scope, user: user ?? undefined };
    if (options) record('setUser', user);
  },
  addBreadcrumb(breadcrumb: Breadcrumb) {
    const processedBreadcrumb = options?.beforeBreadcrumb(breadcrumb);
    if (processedBreadcrumb) record('breadcrumb', processedBreadcrumb);
  },
  captureMessage: (message: string, details?: ReportScope) => send({ ...details, message }),
  captureException(error: unknown, details?: ReportScope) {
    const { name: type, message: value } = error instanceof Error ? error : { name: 'Error', message: String(error) };
    send({ ...details, exception: { values: [{ type, value, mechanism: { handled: true } }] } }, error);
  },
  startInactiveSpan: (span: Span) => ({
    end(time: number) {
      if (options) record('span', span.name, { ...span.attributes, op: span.op, end: time });
    },
  }),
  flush: () => Promise.resolve(true),
  reactNavigationIntegration: (settings: { enableTimeToInitialDisplay: boolean }): NavigationIntegration => ({
    ...settings,
    registerNavigationContainer: () => undefined,
  }),
};
