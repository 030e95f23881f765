import { expect, it } from 'vitest';
import { contactLink } from './contactLink';

it.each([
  ['+852 5555 0110', 'tel:55550110'],
  ['+853 5555 0121', 'tel:+85355550121'],
  ['shop@larchmart.example', 'mailto:shop@larchmart.example'],
])('links %s to %s', (value, address) => {
  expect(contactLink(value)).toBe(address);
});
