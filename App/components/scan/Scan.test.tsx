import { render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import '@/store';
import type { CameraProps } from '@/platform/camera';
import { Scan } from './Scan';

const shown = vi.hoisted(() => ({}) as Pick<CameraProps, 'onReady' | 'onCode'>);
vi.mock('./CameraPreview', () => ({ CameraPreview: (props: typeof shown) => Object.assign(shown, props) && null }));
const camera = vi.hoisted(() => ({ isOn: true }));
vi.mock('./useCameraAccess', () => ({ useCameraAccess: () => camera }));

it('does not scan a code again when the shopper comes back, even if the camera opens slowly', () => {
  vi.useFakeTimers();
  const onRead = vi.fn();
  const { rerender } = render(<Scan onRead={onRead} />);
  shown.onCode?.({ value: '4891234567890' });
  camera.isOn = false;
  rerender(<Scan onRead={onRead} />);
  vi.advanceTimersByTime(20_000);
  camera.isOn = true;
  rerender(<Scan onRead={onRead} />);
  vi.advanceTimersByTime(4000);
  shown.onReady?.(true);
  vi.advanceTimersByTime(1000);
  shown.onCode?.({ value: '4891234567890' });
  expect(onRead).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

it.each([
  [undefined, ['4891234567890']],
  ['products', ['4891234567890']],
  ['store', ['https://brand.example/tea']],
] as const)('with scanAndGo = %s, reads %j from a package with a link and a barcode', (scanAndGo, codes) => {
  const onRead = vi.fn();
  render(<Scan onRead={onRead} scanAndGo={scanAndGo} />);
  for (const value of ['https://brand.example/tea', '4891234567890']) shown.onCode?.({ value });
  expect(onRead.mock.calls.map(([{ data }]) => data)).toEqual(codes);
});
