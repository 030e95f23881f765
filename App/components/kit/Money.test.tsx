import { render } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, it } from 'vitest';
import '@/store';
import Money, { formatMoney } from './Money';

it.each<[Parameters<typeof formatMoney>, string]>([
  [[1234.5], '$1,234.50'],
  [[1234567.891, false, 0], '$1,234,568'],
  [[999.995], '$1,000.00'],
  [[0.125], '$0.13'],
  [[1.005], '$1.00'],
  [[12.3456789, false, 5], '$12.34568'],
  [['12.5'], '$12.50'],
  [['1,234.00'], '$1,234.00'],
  [['1,234.00', false, 2, true], '$1,234.00'],
  [['abc'], '$0.00'],
  [[], '$0.00'],
  [[null], '$0.00'],
  [[0, true], '$0'],
  [[1234.5, true], '$1,234.50'],
  [[12, false, 2, false, 'HK'], 'HK$12.00'],
  [[12, true, 2, false, 'HK'], '$12.00'],
  [[5, false, 2, false, '', true], '-$5.00'],
  [[-3], '$-3.00'],
  [[0.3 - 0.1 * 3], '$0.00'],
  [[0, false, 2, true], 'Free'],
  [[-3, false, 2, true], 'Free'],
  [['0.00', false, 2, true, '', false, true], 'Free gift'],
  [[8, false, 2, true, '', false, true], '$8.00'],
])('formats %j as %s', (given, text) => {
  expect(formatMoney(...given)).toBe(text);
});

const HUNDREDS = { formattedValue: 'HK$1,299.00' };
it.each<[ComponentProps<typeof Money>, string]>([
  [{ value: 0 }, ''],
  [{}, ''],
  [{ value: NaN }, ''],
  [{ value: 0, allowZero: true }, '$0.00'],
  [{ value: '0' }, '$0.00'],
  [{ value: '0', zeroIsFree: true }, 'Free'],
  [{ value: 20, wordsBefore: '- ', wordsAfter: ' off' }, '- $20.00 off'],
  [{ value: HUNDREDS, outdated: true, round: 0 }, '$1,299.00'],
  [{ value: HUNDREDS, showNegative: true }, '-$1,299.00'],
  [{ value: {} }, ''],
  [{ value: 5, hyphen: true }, '-'],
])('renders %j as "%s"', (props, text) => {
  expect(render(<Money {...props} />).container.textContent).toBe(text);
});

it('tells screen readers which price no longer applies', () => {
  const { getByRole, getAllByRole } = render([<Money key={1} value={8.9} />, <Money key={2} value={10.9} outdated />]);
  expect(getByRole('img', { name: 'was $10.90' })).toHaveTextContent('$10.90');
  expect(getAllByRole('img')).toHaveLength(1);
});
