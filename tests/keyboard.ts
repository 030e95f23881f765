import { act } from '@testing-library/react';
import { Keyboard, type KeyboardEventName, type KeyboardMetrics } from 'react-native';
import { vi } from 'vitest';

/** Mocks the keyboard events for components that are rendered after this call; browsers don't send any. */
export function mockKeyboard() {
  const listeners = new Map<(event: never) => void, KeyboardEventName>();
  vi.spyOn(Keyboard, 'addListener').mockImplementation((name, listener) => {
    listeners.set(listener, name);
    return { remove: () => listeners.delete(listener) };
  });
  const emit = (name: KeyboardEventName, endCoordinates: Partial<KeyboardMetrics>) =>
    act(() => {
      for (const [listener, event] of listeners) if (event === name) listener({ endCoordinates } as never);
    });
  return {
    show: (metrics: Partial<KeyboardMetrics>) => emit('keyboardDidShow', metrics),
    hide: () => emit('keyboardDidHide', { height: 0, screenY: 700 }),
  };
}
