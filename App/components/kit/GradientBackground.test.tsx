import { render } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { GradientBackground } from './GradientBackground';

it('on phones, fades out although they ignore the opacity of its colours', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const { container } = render(<GradientBackground colors={['#000', 'rgba(0,0,0,0.4)', 'transparent']} />);
  const stops = [...container.querySelectorAll('stop')];
  expect(stops.map((stop) => Number(stop.getAttribute('stop-opacity')))).toEqual([1, 0.4, 0]);
});
