import { render } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { Image } from '.';

const shown = vi.hoisted(() => vi.fn<(props: { transition?: number }) => null>(() => null));
vi.mock('expo-image', () => ({ Image: shown }));

it.each([
  ['ios', 200],
  ['android', 0],
  ['web', 0],
] as const)('on %s, new images fade in for %i ms', (os, transition) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
  render(<Image source={{ uri: 'https://media.example/a' }} style={{ width: 10, height: 10 }} />);
  expect(shown.mock.lastCall?.[0]).toMatchObject({ transition });
});
