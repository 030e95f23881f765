import { expect, it } from 'vitest';
import { createShakeDetector } from './detector';

/** Simulates a sensor reading every 20 ms, with the strength that `force` returns, and counts the shakes. */
function shakesIn(duration: number, force: (time: number) => number) {
  let shakes = 0;
  const feel = createShakeDetector(() => (shakes += 1));
  for (let time = 0; time < duration; time += 20) feel({ x: force(time), y: 0, z: 0 }, time);
  return shakes;
}

it.each([
  ['a shake', 1200, (time: number) => (time % 200 < 60 ? 2.6 : 0.4), 1],
  ['two shakes', 6000, (time: number) => (time % 4000 < 800 && time % 200 < 60 ? 2.6 : 1), 2],
  ['a walk', 10_000, (time: number) => (time % 500 < 100 ? 1.6 : 0.8), 0],
  ['a phone put down hard', 2000, (time: number) => (time < 60 ? 5 : 1), 0],
  ['bumps in the road', 10_000, (time: number) => (time % 900 < 40 ? 3 : 1), 0],
])('counts shakes correctly: %s', (_, duration, force, expected) => expect(shakesIn(duration, force)).toBe(expected));
