/*
 * Ties traces to the lifetime of React components. The provider passes a client down through
 * context, with the shared Telemetry as the default, and can run a trace of its own through the
 * same effect that screens use.
 */
import { createContext, useContext, useEffect, type PropsWithChildren } from 'react';
import { Telemetry, type TelemetryClient } from './client';

const Client = createContext<TelemetryClient>(Telemetry);

/** The telemetry client from the nearest provider. */
export const useTelemetry = () => useContext(Client);

function useTrace(client: TelemetryClient, name?: string, startType?: string) {
  useEffect(() => {
    // Stop serves as the effect's cleanup, so it runs on unmount and also before a restart when a
    // dependency changes.
    if (name) return client.startTrace(name, { startType }).stop;
  }, [client, name, startType]);
}

/** Measures how long a screen is mounted. */
export const useScreenTrace = (name = 'screen_render', { startType }: { startType?: string } = {}) =>
  useTrace(useTelemetry(), name, startType);

interface Props {
  client?: TelemetryClient;
  trace?: { name?: string; startType?: string };
}
export function TelemetryProvider({ children, client = Telemetry, trace }: PropsWithChildren<Props>) {
  useTrace(client, trace?.name, trace?.startType);
  return <Client.Provider value={client}>{children}</Client.Provider>;
}
