import { render } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { allowTranslation } from './translation';

/** Replaces text nodes, as a browser does when it translates a page. */
function translate(page: Element) {
  const texts = document.createTreeWalker(page, NodeFilter.SHOW_TEXT);
  const found: Node[] = [];
  while (texts.nextNode()) found.push(texts.currentNode);
  for (const text of found) {
    const translated = document.createElement('font');
    translated.textContent = text.nodeValue;
    text.parentNode?.replaceChild(translated, text);
  }
}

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
