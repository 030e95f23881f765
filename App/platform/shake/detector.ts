interface Force {
  x: number;
  y: number;
  z: number;
}

/** Force in g. Walking stays below it, and a phone that is put down exceeds it only once. */
const STRONG = 2;
const SWINGS = 3;
/** Minimum time (ms) between two swings of a hand, and the time in which all of them must happen. */
const SWING = 80;
const TOGETHER = 1000;
/** How long (ms) further movement is ignored after a shake. */
const REST = 2000;

/** Distinguishes shakes from other movements. The returned function takes each sensor reading with its time (ms). */
export function createShakeDetector(onShake: () => void) {
  let swings: readonly number[] = [];
  let last = -REST;
  return ({ x, y, z }: Force, time: number) => {
    if (Math.hypot(x, y, z) < STRONG || time - last < REST) return;
    swings = swings.filter((swing) => time - swing < TOGETHER);
    if (time - (swings.at(-1) ?? -SWING) < SWING) return;
    swings = [...swings, time];
    if (swings.length < SWINGS) return;
    swings = [];
    last = time;
    onShake();
  };
}
