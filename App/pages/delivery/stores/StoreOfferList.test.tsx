/*
 * Renders the offers page with real routes and checks paging by the label of the thumbnail marked
 * as current.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { App } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import StoreOfferList from './StoreOfferList';

/**
 * Called without arguments, it gives an empty list of offers.
 */
const show = (...posters: string[]) =>
  render(
    <App>
      <Screens of={{ StoreOfferList }} params={{ offers: posters.map((posterImg) => ({ posterImg })) }} />
    </App>,
  );

it('wraps around at both ends of the posters, and says when there are none', () => {
  const { unmount } = show('https://shop.example/1.png', 'https://shop.example/2.png', 'https://shop.example/3.png');
  const current = () => document.querySelector('[aria-current="true"]')?.getAttribute('aria-label');
  const turn = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
  // From the first poster, (0 - 1 + 3) % 3 is 2, the third picture.
  turn('Previous offer');
  expect(current()).toBe('Picture 3 of 3');
  turn('Next offer');
  expect(current()).toBe('Picture 1 of 3');
  // Removes the first page, so the next query sees only the empty one.
  unmount();
  show();
  expect(screen.getByText('This store has no offers at the moment')).toBeInTheDocument();
});
