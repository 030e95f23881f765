interface Force {
  x: number;
  y: number;
  z: number;
}

/** In g: walking stays below, and a phone that is put down hits the table once. */
const STRONG = 2;
const SWINGS = 3;
/** Milliseconds between two swings of a hand, and in which they must follow each other. */
const SWING = 80;
const TOGETHER = 1000;
/** How long (ms) further movement is ignored after a shake. */
const REST = 2000;

/** Distinguishes a shake from other movements. Takes each reading of the sensor with its time (ms). */
export function detectShakes(onShake: () => void) {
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
