import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { FilterOriginApi } from '@/services/filters/FilterOriginApi';
import { store } from '@/store';
import ItemFilterActions from '@/store/filters/slice';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { Screens } from '../../../tests/Screens';
import OriginPicker from './OriginPicker';

it('continues with origins that the panel does not have yet', async () => {
  const origin = (name: string) => ({ countryCode: name, name, itemCount: 2 });
  const getFilterOrigins = vi
    .spyOn(FilterOriginApi, 'getFilterOrigins')
    .mockResolvedValueOnce({ totalCount: 21, data: [origin('Italy')] })
    .mockResolvedValue({ totalCount: 21, data: [origin('Peru')] });
  const known = { conditionCode: 'zuduCountryOfOrigin', queryCode: 'Italy', name: 'Italy', itemCount: 2 };
  store.dispatch(ItemFilterActions.setCacheAndUseThis('cached', { itemOrigins: [known] }));
  renderUnderOverlays(<Screens of={{ SelectAllOrigins: OriginPicker }} params={{ type: 'category', value: '01' }} />);
  await advanceTime(100);
  expect(getFilterOrigins.mock.calls).toEqual([1, 2].map((pageNo) => ['category', '01', pageNo, 20]));
  fireEvent.click(screen.getByRole('checkbox', { name: 'Peru(2)' }));
  expect(store.getState().itemFilter.itemOrigins).toEqual([
    known,
    { ...known, queryCode: 'Peru', name: 'Peru', checked: true },
  ]);
  expect(screen.getAllByRole('checkbox')).toHaveLength(2);
});
