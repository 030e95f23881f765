import { render } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { translate } from '../../tests/translate';
import { allowTranslation } from './translation';

it('updates texts with several parts after the browser has translated them', () => {
  allowTranslation();
  const product = (brand: string, name: string, quantity: number) => (
    <Text>
      {!!brand && <Text>{brand}, </Text>}
      {name}
      <Text>: x{quantity}</Text>
      {quantity > 1 && (
        <>
          {' for '}
          {quantity * 5}
        </>
      )}
    </Text>
  );
  const { container, rerender } = render(product('Newmoor', 'Milk', 1));
  translate(container);
  rerender(product('', 'Lemons', 2));
  expect(container.textContent).toBe('Lemons: x2 for 10');
  translate(container);
  rerender(product('Henlea', 'Eggs', 3));
  expect(container.textContent).toBe('Henlea, Eggs: x3 for 15');
  translate(container);
  rerender(product('', 'Milk', 1));
  expect(container.textContent).toBe('Milk: x1');
});
