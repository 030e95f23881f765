/*
 * Mounts and unmounts a screen inside the provider, with a client whose startTrace writes to a
 * log, and compares the order of the entries.
 */
import { render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTelemetryClient, type TelemetryClient } from './client';
import { TelemetryProvider, useScreenTrace } from './hooks';

it('measures how long a screen is mounted, using the provided client', () => {
  const client = createTelemetryClient();
  const log: string[] = [];
  const startTrace: TelemetryClient['startTrace'] = (name, { startType = 'nav' } = {}) => {
    log.push(`${name} ${startType}`);
    return { stop: () => log.push(`${name} ends`) };
  };
  const Screen = ({ name }: { name?: string }) => {
    useScreenTrace(name);
    return null;
  };
  const app = (name?: string) => (
    <TelemetryProvider client={{ ...client, startTrace }} trace={{ name: 'shop', startType: 'cold' }}>
      <Screen name={name} />
    </TelemetryProvider>
  );
  const { unmount } = render(app());
  unmount();
  // React runs a child's effects before its parent's on mount but cleans up the parent first on
  // unmount, so the screen's trace encloses the provider's.
  expect(log).toEqual(['screen_render nav', 'shop cold', 'shop ends', 'screen_render ends']);
});
