import { recorder } from './recorder';

/** The one place that errors nobody can act on are reported to. */
export function reportError(error: unknown, where: string) {
  console.error(where, error);
  recorder.record('crash-reporter', 'error', where, error instanceof Error ? error.message : error);
}
