import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { captureOverlays } from '@/components/popup/overlayList';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { ProductSearchResult } from '@/services/product/records';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { ExpressProductListFilter } from './ExpressProductListFilter';
import { ExpressProductListSortView } from './ExpressProductListSortView';
import { createStickyBars } from './stickyBars';

it('sorts by the index of the selected option, and closes', async () => {
  const [onApplyBtnClick, onCancelBtnClick] = [vi.fn(), vi.fn()];
  const sortData = [{ code: 'secret' }, { code: 'bestSeller', selected: true }, { code: 'price-asc' }];
  renderUnderOverlays(<ExpressProductListSortView filterProps={{ sortData, onApplyBtnClick, onCancelBtnClick }} />);
  await advanceTime(500);
  const options = screen.getAllByRole('radio');
  expect(options.map((option) => [option.textContent, option.getAttribute('aria-checked')])).toEqual([
    ['Popularity', 'true'],
    ['Price: low to high', 'false'],
  ]);
  fireEvent.click(screen.getByRole('radio', { name: 'Price: low to high' }));
  expect(onApplyBtnClick.mock.calls).toEqual([[2]]);
  await advanceTime(500);
  expect(onCancelBtnClick).toHaveBeenCalledOnce();
});

it('filters by the ticked value', async () => {
  const answer = (selected: boolean): ProductSearchResult => ({
    facets: [
      {
        code: 'masterBrandName',
        name: 'Brand',
        values: [{ code: 'moor', name: 'Newmoor', count: 3, selected, query: { query: { value: ':new:brand:moor' } } }],
      },
    ],
  });
  const callAPI = vi.fn().mockResolvedValue(answer(true));
  const [onApplyBtnClick, onCancelBtnClick] = [vi.fn(), vi.fn()];
  const filterProps = { apiData: answer(false), callAPI, onApplyBtnClick, onCancelBtnClick };
  renderUnderOverlays(<ExpressProductListFilter filterProps={filterProps} />);
  await advanceTime(500);
  fireEvent.click(screen.getByRole('checkbox', { name: 'Newmoor (3)' }));
  await advanceTime(10);
  expect(callAPI.mock.calls).toEqual([[{ query: ':new:brand:moor', isFilter: true }]]);
  fireEvent.click(screen.getByRole('button', { name: 'Apply' }));
  await advanceTime(10);
  await advanceTime(500);
  expect(onApplyBtnClick.mock.calls).toEqual([[answer(true)]]);
  expect(onCancelBtnClick).toHaveBeenCalledOnce();
});

it('offers its own filters, the most important first', async () => {
  const facet = (code: string, priority?: number) => ({
    code,
    name: code,
    priority,
    values: [{ code: '03010100', name: code, count: 1 }],
  });
  const filterProps = {
    apiData: { facets: [facet('category'), facet('masterBrandName'), facet('isSDD', 1), facet('allPromotions', 2)] },
    filterSortCustomConfig: { cameFrom: 'search' },
    hiddenFilterItem: ['category'],
    callAPI: vi.fn(),
    onApplyBtnClick: vi.fn(),
    onCancelBtnClick: vi.fn(),
  };
  vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['category']);
  renderUnderOverlays(<ExpressProductListFilter filterProps={filterProps} />);
  await advanceTime(500);
  expect(screen.getAllByRole('checkbox').map((option) => option.getAttribute('aria-label'))).toEqual([
    'allPromotions (1)',
    'isSDD (1)',
    'masterBrandName (1)',
  ]);
});

it('tells the list that its filter is closed when a link opens another screen', async () => {
  const onCancelBtnClick = vi.fn();
  const filterProps = { apiData: {}, callAPI: vi.fn(), onApplyBtnClick: vi.fn(), onCancelBtnClick };
  renderUnderOverlays(<ExpressProductListFilter filterProps={filterProps} />);
  await advanceTime(500);
  act(() => captureOverlays()());
  await advanceTime(500);
  expect(onCancelBtnClick).toHaveBeenCalledOnce();
});

it('notifies a sticky bar when products scroll under it, even if it mounts afterwards', () => {
  const [inRow, pinned] = [{ animControl: vi.fn() }, { animControl: vi.fn() }];
  const { register, onViewableItemsChanged } = createStickyBars();
  const see = (...rows: number[]) => onViewableItemsChanged({ viewableItems: rows.map((index) => ({ index })) });
  const letGo = register(inRow);
  see(0, 1);
  see(2, 3);
  register(pinned);
  expect(pinned.animControl).toHaveBeenLastCalledWith(true);
  letGo?.();
  see();
  see(0);
  expect(pinned.animControl.mock.calls).toEqual([[true], [false]]);
  expect(inRow.animControl).toHaveBeenLastCalledWith(true);
});
