/*
 * Renders the strip for three combinations of removal and shop setting, and compares the button
 * texts in order.
 */
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { Substitution } from './Substitution';

it.each([
  ['a removed product', true, true, ['Tell me when it is back', 'Similar products']],
  ['a removed product, in a shop without suggestions', true, false, ['Tell me when it is back']],
  ['a sold-out line, in a shop without suggestions', false, false, []],
])('shows the buttons for %s', (_, isGone, hasSuggestions, buttons) => {
  store.dispatch(
    BaseActions.getBuConfigFromCmsSuccess({ PRODUCTS: { SUBSTITUTIONAL_PRODUCT_ENABLE: hasSuggestions } }),
  );
  render(<Substitution product={{ code: '301000' }} isGone={isGone} />, { wrapper: App });
  // `queryAllByRole` returns an empty array when nothing matches, so the last case can expect no
  // buttons without an error being thrown.
  expect(screen.queryAllByRole('button').map(({ textContent }) => textContent)).toEqual(buttons);
});
