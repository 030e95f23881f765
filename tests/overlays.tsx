import { act, render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { onTestFinished, vi } from 'vitest';
import { OverlayHost } from '@/components/popup/Overlays';
import { store } from '@/store';

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, right: 0, bottom: 34, left: 0 },
};

/** Renders screens together with the overlay host, with fake timers: time passes only in `advanceTime`. */
export function renderUnderOverlays(screens: ReactNode) {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const page = (children: ReactNode) => (
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={metrics}>
        <OverlayHost>{children}</OverlayHost>
      </SafeAreaProvider>
    </Provider>
  );
  const { rerender } = render(page(screens));
  return { redraw: (children: ReactNode) => rerender(page(children)) };
}

export const advanceTime = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));
