import { recorder } from '../recorder';
import { FirebaseAnalytics } from './analytics';

export interface PerformanceTrace {
  putMetric(name: string, value: number): void;
  putAttribute(name: string, value: string): void;
  stop(): Promise<void>;
}

/** Part of the analytics service, so the same consent applies. */
export const FirebasePerformance = {
  async startTrace(name: string): Promise<PerformanceTrace> {
    const startedAt = Date.now();
    const values: Record<string, string | number> = {};
    const setValue = (key: string, value: string | number) => {
      values[key] = value;
    };
    return {
      putMetric: setValue,
      putAttribute: setValue,
      async stop() {
        if (FirebaseAnalytics.isCollectionEnabled())
          recorder.record('Firebase Performance', name, { took: Date.now() - startedAt, ...values });
      },
    };
  },
};
