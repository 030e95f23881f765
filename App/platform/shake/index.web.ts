import { createShakeDetector } from './detector';

const EARTH_GRAVITY = 9.81;

export function onShake(listener: () => void) {
  const detectShake = createShakeDetector(listener);
  const onMotion = ({ accelerationIncludingGravity: force }: DeviceMotionEvent) => {
    if (!force) return;
    const { x, y, z } = force;
    detectShake({ x: (x ?? 0) / EARTH_GRAVITY, y: (y ?? 0) / EARTH_GRAVITY, z: (z ?? 0) / EARTH_GRAVITY }, Date.now());
  };
  window.addEventListener('devicemotion', onMotion);
  return () => window.removeEventListener('devicemotion', onMotion);
}
