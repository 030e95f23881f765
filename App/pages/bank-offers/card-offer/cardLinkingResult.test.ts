import { expect, it } from 'vitest';
import { cardLinkingResult } from './cardLinkingResult';

const END = 'https://cards.example/enrollment/success';

it.each([
  [`${END}?EUID=a&UID=b%20c&CID=d`, { EUID: 'a', UID: 'b c', CID: 'd' }],
  [`${END}?EUID=a&UID=b`, 'incomplete'],
  [`${END}?EUID=a&UID=b&CID=c&sucess=false`, 'refused'],
  // The enrolment page's own URL contains the success URL as a parameter, which is not a result.
  [`https://cards.example/enrol?cancelUrl=${END}?SUCESS=FALSE`, undefined],
  [`https://cards.example/enrol?cancelUrl=${encodeURIComponent(`${END}?EUID=a&UID=b&CID=c`)}`, undefined],
  ['', undefined],
  ['{"type":"resize"}', undefined],
])('reads the result of linking the card from %s', (address, result) => {
  expect(cardLinkingResult(address)).toEqual(result);
});
