import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { LiveCamera } from './index.tsx';

type Read = (code: { data: string; type: string }) => void;
interface ViewProps {
  onBarcodeScanned?: Read;
  onCameraReady?: () => void;
  animateShutter?: boolean;
  enableTorch?: boolean;
}
const camera = vi.hoisted(() => ({ view: {} as ViewProps }));
vi.mock('expo-camera', () => ({
  Camera: {},
  CameraView(view: ViewProps) {
    Object.assign(camera, { view });
    return null;
  },
}));

it.each([
  ['ean13', '4891234567890', '4891234567890', 'ean-13'],
  ['ean13', '891234567890', '0891234567890', 'ean-13'],
  ['upc_a', '036000291452', '0036000291452', 'ean-13'],
  ['code39', '12345', '12345', 'code-39'],
  ['qr', 'zuvar://scanstore/101', 'zuvar://scanstore/101', 'qr'],
])('reads the %s code %s as %s on phones', (type, data, value, kind) => {
  const onCode = vi.fn();
  render(<LiveCamera isTorchOn={false} onCode={onCode} onFailed={() => undefined} />);
  camera.view.onBarcodeScanned?.({ data, type });
  expect(onCode).toHaveBeenCalledExactlyOnceWith({ value, type: kind });
});

it('takes photos without the animation that can leave the app white on Android', () => {
  render(<LiveCamera isTorchOn={false} onFailed={() => undefined} />);
  expect(camera.view.animateShutter).toBe(false);
});

it('turns the torch on once the camera has started, because iPhones turn it off until then', () => {
  render(<LiveCamera isTorchOn onFailed={() => undefined} />);
  expect(camera.view.enableTorch).toBe(false);
  act(() => camera.view.onCameraReady?.());
  expect(camera.view.enableTorch).toBe(true);
});
