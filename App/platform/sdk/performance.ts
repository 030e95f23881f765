import { recorder } from '../recorder';

export interface PerformanceTrace {
  putMetric(name: string, value: number): void;
  putAttribute(name: string, value: string): void;
  stop(): Promise<void>;
}

export const FirebasePerformance = {
  async startTrace(name: string): Promise<PerformanceTrace> {
    const startedAt = Date.now();
    const values: Record<string, string | number> = {};
    const put = (key: string, value: string | number) => void (values[key] = value);
    return {
      putMetric: put,
      putAttribute: put,
      stop: async () => recorder.record('Firebase Performance', name, { took: Date.now() - startedAt, ...values }),
    };
  },
};
