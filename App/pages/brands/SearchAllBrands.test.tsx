/*
 * Opens the page as the brand picker of a filter that knows one of two listed brands. It ticks
 * both, resets them, and checks the filter's state in the store after each step.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { BrandListApi } from '@/services/brands/BrandListApi';
import { store } from '@/store';
import ItemFilterActions from '@/store/filters/slice';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { Screens } from '../../../tests/Screens';
import SearchAllBrands from './SearchAllBrands';

it('ticks brands for a filter and keeps the details that the filter already has', async () => {
  const brands = ['Oolong', 'Sencha'].map((name, at) => ({ code: `B${at}`, name }));
  const answer = { success: true, errorCode: 0, data: { brandList: [{ prefix: 'A-Z', brands }] } };
  vi.spyOn(BrandListApi, 'hybrisBrandList').mockResolvedValue(answer);
  // Has no `brandCode`, so the name is all that links it to the listed brand.
  const known = { name: 'Oolong', conditionCode: 'masterBrandName', queryCode: 'Oolong', itemCount: 7, checked: false };
  store.dispatch(ItemFilterActions.setCacheAndUseThis('cached', { itemBrands: [known] }));
  renderUnderOverlays(<Screens of={{ SelectAllBrands: SearchAllBrands }} params={{}} />);
  // Lets the mocked answer arrive, since there are no checkboxes before it.
  await advanceTime(100);
  for (const name of ['Oolong', 'Sencha']) fireEvent.click(screen.getByRole('checkbox', { name }));
  // Oolong keeps its count of 7 and its query code. Sencha is new to the filter, so it is added
  // with the list's code and a count of 1.
  expect(store.getState().itemFilter.itemBrands).toEqual([
    { ...known, checked: true },
    { name: 'Sencha', brandCode: 'B1', itemCount: 1, checked: true },
  ]);
  fireEvent.click(screen.getByRole('button', { name: 'Reset' }));
  expect(screen.queryAllByRole('checkbox', { checked: true })).toEqual([]);
  // The panel shows the cached brands when it opens again, so they must not be ticked either.
  expect(store.getState().itemFilter).toMatchObject({
    totalCheckedCount: 0,
    cache: { cached: { itemBrands: [known] } },
  });
});
