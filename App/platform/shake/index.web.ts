import { createShakeDetector } from './detector';

const GRAVITY = 9.81;

export function onShake(listener: () => void) {
  const feel = createShakeDetector(listener);
  const onMotion = ({ accelerationIncludingGravity: force }: DeviceMotionEvent) => {
    if (!force) return;
    const { x, y, z } = force;
    feel({ x: (x ?? 0) / GRAVITY, y: (y ?? 0) / GRAVITY, z: (z ?? 0) / GRAVITY }, Date.now());
  };
  window.addEventListener('devicemotion', onMotion);
  return () => window.removeEventListener('devicemotion', onMotion);
}
