import { expect, it } from 'vitest';
import { isFieldVildWithLang, isValidHttpUrl, removePoint } from './text';

it('finds a URL anywhere in a text', () => {
  const addresses = ['https://shop.example', 'see http://a.hk/x', 'www.a-b.com', 'https://www.shop.example?a=1'];
  const others = [
    'shop.example',
    'https://shop',
    'www.a-.com',
    'https://wwwshop.example',
    'http://a.b c',
    '',
    undefined,
  ];
  expect([...addresses, ...others].filter(isValidHttpUrl)).toEqual(addresses);
});

it('reads missing fields as empty, and removes only one full stop', () => {
  expect([isFieldVildWithLang({ a: 'x' }, 'a'), isFieldVildWithLang({ a: null }, 'a')]).toEqual(['x', '']);
  expect(isFieldVildWithLang(undefined as { a: string } | undefined, 'a')).toBe('');
  expect(['Sorry.', 'Sorry..', 'Sorry'].map(removePoint)).toEqual(['Sorry', 'Sorry.', 'Sorry']);
});
