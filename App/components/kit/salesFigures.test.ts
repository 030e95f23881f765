import { expect, it } from 'vitest';
import { shortCount, soldCountLabel } from './salesFigures';

it.each([
  [5, '5'],
  [10, '10'],
  [11, '10+'],
  [99, '90+'],
  [100, '100'],
  [101, '100+'],
  [999, '900+'],
  [1000, '1k+'],
  [25_300, '25k+'],
  [999_999, '999k+'],
  [1_000_000, '1M+'],
  [1_250_000, '1.2M+'],
  [100_000_000, '100M+'],
  [100_000_001, '100000001'],
])('formats %i reviews as %s', (count, text) => {
  expect(shortCount(count)).toBe(text);
});

const CONFIGURED = '[{"quantity":10,"display":"10+"},{"quantity":50,"display":"50+"}]';
it.each<[number, string | undefined, string]>([
  [0, undefined, ''],
  [98, undefined, ''],
  [99, undefined, '90+'],
  [159, undefined, '100+'],
  [29_998, undefined, '1K+'],
  [40_000_000, undefined, '100K+'],
  [49, CONFIGURED, '10+'],
  [99, CONFIGURED, '50+'],
  [9, CONFIGURED, ''],
  [99, '[{"quantity":10}, null', ''],
  [99, '[{"quantity":10}, null]', ''],
  [99, '{"quantity":10}', ''],
])('labels %i sold, configured as %s, with "%s"', (sold, configured, label) => {
  expect(soldCountLabel(sold, configured)).toBe(label);
});
