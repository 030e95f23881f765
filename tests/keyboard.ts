import { act } from '@testing-library/react';
import { Keyboard, type KeyboardEventName, type KeyboardMetrics } from 'react-native';
import { vi } from 'vitest';

/** Mocks the keyboard events for components that are rendered after this call; browsers don't send any. */
export function mockKeyboard() {
  const listeners = new Map<KeyboardEventName, (event: never) => void>();
  vi.spyOn(Keyboard, 'addListener').mockImplementation((name, listener) => {
    listeners.set(name, listener);
    return { remove: () => listeners.delete(name) };
  });
  const emit = (name: KeyboardEventName, endCoordinates: Partial<KeyboardMetrics>) =>
    act(() => listeners.get(name)?.({ endCoordinates } as never));
  return {
    show: (metrics: Partial<KeyboardMetrics>) => emit('keyboardDidShow', metrics),
    hide: () => emit('keyboardDidHide', { height: 0, screenY: 700 }),
  };
}
