import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import { NearEnd } from '@/components/home/NearEnd';
import type { Pagination } from '@/services/product/records';
import { SearchTypes, type default as SearchActions } from '@/store/search/slice';
import { asked, goTo, openShop, product, showModule } from '../../../tests/modulePage';

type Load = ReturnType<typeof SearchActions.multiSearchVerticalProductList>;
const loads = () => asked.filter(({ type }) => type === SearchTypes.MULTI_SEARCH_VERTICAL_PRODUCT_LIST) as Load[];
const cards = () =>
  screen.queryAllByLabelText(/, HK\$9.00/).map((card) => card.getAttribute('aria-label')?.split(',')[0]);
const paging = (currentPage: number, totalResults: number): Pagination => ({ currentPage, totalResults, pageSize: 10 });

let nearEnd = () => {};
const scroll = () => act(() => nearEnd());
const list = (activeIndex = 0) =>
  showModule(
    {
      id: 'verticalProductModule',
      config: { itemList: [{ productCodes: ['a'], categoryCodes: ['bestSeller'] }, { categoryCodes: ['02'] }] },
    },
    { activeIndex },
    (page) => <NearEnd value={(listener) => ((nearEnd = listener), () => {})}>{page}</NearEnd>,
  );
const answer = (load: Load | undefined, names: string[], paginations: Record<string, Pagination>) =>
  act(() => load?.onSuccess?.({ goodsList: names.map((name) => product(name)), paginations }));

beforeEach(() => {
  openShop();
  goTo('EAST');
});

it('shows each product once, and comes to an end', async () => {
  await list();
  expect(loads()[0]?.categoryCodesInfo?.query).toContain(':category:bestSeller');
  scroll();
  expect(loads()).toHaveLength(1);
  answer(loads()[0], ['a', 'b'], { productCodes: paging(0, 12), categoryCodes: paging(0, 12) });
  scroll();
  scroll();
  expect(loads()).toHaveLength(2);
  // The named products are all there, so only the category is asked for its next page.
  answer(loads()[1], ['c'], { categoryCodes: paging(1, 12) });
  scroll();
  expect(loads()[2]?.productCodesInfo?.paging).toEqual(paging(0, 12));
  answer(loads()[2], [], {});
  scroll();
  expect([cards(), loads().length]).toEqual([['a', 'b', 'c'], 3]);
});

it('puts nothing of one tab or place under another, and tries again after a failure', async () => {
  const { redraw } = await list();
  await redraw({ activeIndex: 1 });
  answer(loads()[0], ['first'], { productCodes: paging(0, 1) });
  expect(cards()).toEqual([]);
  act(() => loads()[1]?.onFailure?.());
  fireEvent.click(screen.getByTestId('btnCategoryComponentsNeterrorbuttonTouchableOpacity1'));
  answer(loads()[2], ['second'], { categoryCodes: paging(0, 1) });
  expect(cards()).toEqual(['second']);
  goTo('WEST');
  expect(cards()).toEqual([]);
  answer(loads()[3], [], { categoryCodes: paging(0, 0) });
  expect(screen.getByTestId('txtEmpty')).toBeVisible();
});
