import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { App } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { ClickCollectContentList, withSelectedFirst } from './ClickCollectContentList';

const stores = [{ zuduStoreNumber: '101' }, { zuduStoreNumber: '102' }, { zuduStoreNumber: '103' }];
const far = { zuduStoreNumber: '900', geoPoint: { latitude: 22.31, longitude: 114.2 } };
const here = { latitude: 22.3, longitude: 114.2 };

it.each([
  ['moves up', { zuduStoreNumber: '103' }, true, '103 101 102'],
  ['is listed first even before its page has loaded', far, false, '900 101 102 103'],
  ['is left out of a search that it does not match', far, true, '101 102 103'],
  ['changes nothing while none is chosen', undefined, false, '101 102 103'],
])('the cart’s pick-up store %s', (_, ticked, isSearch, order) =>
  expect(
    withSelectedFirst(stores, ticked, isSearch)
      .map(({ zuduStoreNumber }) => zuduStoreNumber)
      .join(' '),
  ).toBe(order),
);

it('adds the distance to a store that was not in the list', () => {
  expect(withSelectedFirst(stores, far, false, here)[0]?.distanceKm).toBeCloseTo(1.11, 1);
  expect(withSelectedFirst(stores, far)[0]?.distanceKm).toBeUndefined();
});

it('keeps the rows of stores that the next search finds too, so that no tap is lost', async () => {
  const shop = openSandbox();
  const PickUp = () => <ClickCollectContentList onComplete={() => {}} header={<></>} />;
  render(
    <App>
      <Screens of={{ PickUp }} />
    </App>,
  );
  const pressed = await screen.findByRole('radio', { name: /Quay Street/ });
  const others = screen.getAllByRole('radio').length - 1;
  expect(others).toBeGreaterThan(0);
  shop.failure = 'delay=100';
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'quay street' } });
  await waitFor(() => expect(screen.queryAllByRole('radio')).toHaveLength(1));
  expect(screen.getByRole('radio')).toBe(pressed);
});
