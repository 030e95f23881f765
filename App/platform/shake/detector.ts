interface Force {
  x: number;
  y: number;
  z: number;
}

/** Force in g. Walking stays below it, and a phone that is put down exceeds it only once. */
const MIN_SHAKE_FORCE = 2;
const SWINGS_PER_SHAKE = 3;
/** Minimum time (ms) between two swings of a hand, and the time in which all of them must happen. */
const MIN_SWING_TIME = 80;
const TOGETHER = 1000;
/** How long (ms) further movement is ignored after a shake. */
const PAUSE_AFTER_SHAKE = 2000;

/** Distinguishes shakes from other movements. The returned function takes each sensor reading with its time (ms). */
export function createShakeDetector(onShake: () => void) {
  let swings: readonly number[] = [];
  let lastShake = -PAUSE_AFTER_SHAKE;
  return ({ x, y, z }: Force, time: number) => {
    if (Math.hypot(x, y, z) < MIN_SHAKE_FORCE || time - lastShake < PAUSE_AFTER_SHAKE) return;
    swings = swings.filter((swing) => time - swing < TOGETHER);
    if (time - (swings.at(-1) ?? -MIN_SWING_TIME) < MIN_SWING_TIME) return;
    swings = [...swings, time];
    if (swings.length < SWINGS_PER_SHAKE) return;
    swings = [];
    lastShake = time;
    onShake();
  };
}
