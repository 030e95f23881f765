import { recorder } from '@/platform/recorder';

export const reportLoad = (uri: string, outcome: 'loaded' | 'error') =>
  recorder.record('telemetry', 'image', outcome, uri);
