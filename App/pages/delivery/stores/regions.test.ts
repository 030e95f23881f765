import { expect, it } from 'vitest';
import { toggleDistrict } from './regions';

const city = (code: string) => ({ code, name: `No. ${code}` });
const regions = [
  { ...city('1'), districts: [city('11'), city('12')] },
  { ...city('2'), districts: [city('21')] },
];

it.each([
  ['a region with its districts', '21', '1', '1 11 12 21'],
  ['a district alone', '', '12', '12'],
  ['a region with its last district', '12', '11', '1 11 12'],
  ['neither an unticked district nor its region', '1 11 12 21', '12', '11 21'],
  ['neither an unticked region nor its districts', '1 11 12 21', '1', '21'],
])('selects %s', (_, chosen, code, result) => {
  const before = chosen.split(' ').filter(Boolean).map(city);
  expect(
    toggleDistrict(before, regions, code)
      .map((one) => one.code)
      .join(' '),
  ).toBe(result);
});
