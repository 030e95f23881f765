import { afterAll, expect, it } from 'vitest';

const methods = ['toReversed', 'toSorted', 'toSpliced', 'with'];
const own = methods.map((name) => [name, Object.getOwnPropertyDescriptor(Array.prototype, name)] as const);
afterAll(() => {
  for (const [name, method] of own) if (method) Object.defineProperty(Array.prototype, name, method);
});

it('adds the array methods that the phones’ JavaScript engine lacks', async () => {
  const numbers = [3, 10, 1];
  const changed = () => [
    numbers.toReversed(),
    numbers.toSorted((a, b) => a - b),
    numbers.toSpliced(1),
    numbers.toSpliced(1, 1, 7, 8),
    numbers.with(-1, 5),
  ];
  const wanted = changed();
  for (const name of methods) Reflect.deleteProperty(Array.prototype, name);
  expect(changed).toThrow();
  await import('./engine');
  expect(changed()).toEqual(wanted);
  expect(() => numbers.with(3, 0)).toThrow(RangeError);
  expect(numbers).toEqual([3, 10, 1]);
});
