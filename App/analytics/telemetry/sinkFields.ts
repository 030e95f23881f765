import type { TelemetryUser } from './client';
import type { Params } from './events';

const pickTexts = (fields: Readonly<Record<string, unknown>>): Readonly<Record<string, string>> =>
  Object.fromEntries(
    Object.entries(fields).flatMap(([name, value]) => (typeof value === 'string' && value ? [[name, value]] : [])),
  );

/** The user properties that the services receive. `gaLoginStatus` is an older name, in a different style. */
export const userProperties = ({ customerMemberType, gaLoginStatus, appEnvironment }: TelemetryUser) =>
  pickTexts({ customer_member_type: customerMemberType, gaLoginStatus, app_environment: appEnvironment });

/** A finished trace in the format that the sinks need, or undefined if its name or duration is missing. */
export function readTrace({ trace_name, duration_ms, start_type, app_environment }: Params) {
  const durationMs = Math.round(Number(duration_ms));
  if (typeof trace_name !== 'string' || !trace_name || !Number.isFinite(durationMs)) return undefined;
  return { name: trace_name, durationMs, attributes: pickTexts({ start_type, app_environment }) };
}
