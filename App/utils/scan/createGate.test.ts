import { expect, it } from 'vitest';
import { createGate } from './createGate';

it('lets a code through once while it stays in view, and another one after a pause', () => {
  const gate = createGate();
  const passed: string[] = [];
  const see = (value: string, from: number, to: number) => {
    for (let now = from; now < to; now += 500) if (gate.isNew(value, now)) passed.push(`${value} ${now}`);
  };
  see('', 0, 500);
  see('tea', 500, 9000);
  see('milk', 9000, 10_000);
  see('rice', 10_000, 15_000);
  see('milk', 15_000, 20_000);
  // The camera was covered meanwhile.
  gate.resume(60_000);
  see('milk', 62_000, 64_000);
  see('milk', 66_000, 70_000);
  expect(passed).toEqual(['tea 500', 'milk 9000', 'rice 14000', 'milk 19000', 'milk 66000']);
});
