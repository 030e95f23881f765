import { render } from '@testing-library/react';
import { useEffect } from 'react';
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { googleMap } from './googleMap';

const create = vi.hoisted(() => vi.fn());
vi.mock('react-native-maps', () => ({
  default: () => null,
  PROVIDER_GOOGLE: 'google',
  Marker: () => {
    useEffect(() => create(), []);
    return null;
  },
}));

it.each([
  ['android', 2],
  ['ios', 1],
] as const)('on %s, a store that is chosen and moved has had %i markers', (os, markers) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
  create.mockClear();
  const marker = (isChosen: boolean, latitude: number) => (
    <googleMap.Marker
      coordinates={{ latitude, longitude: 114 }}
      name="Larchmart"
      isChosen={isChosen}
      isSettling
      zIndex={1}
      onPress={() => undefined}
    >
      {null}
    </googleMap.Marker>
  );
  const { rerender } = render(marker(false, 22));
  rerender(marker(true, 22));
  rerender(marker(true, 23));
  expect(create).toHaveBeenCalledTimes(markers);
});
