/*
 * Drives the filter panel through its controller as a screen would, with fake timers standing in
 * for the slides. Each test fills the store with facets, opens the panel with a button, taps
 * through it and checks what the promise of `show` delivered. The steps build on each other, since
 * ticks and prices outlive a closed panel.
 */
import { fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { Touchable } from '@/components/kit/Touchable';
import type { Facet } from '@/services/product/records';
import { store } from '@/store';
import ItemFilterActions from '@/store/filters/slice';
import type { ItemFilterResult } from '@/utils/filters/itemFilterResult';
import { ConditionOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { advanceTime, renderUnderOverlays } from '../../../../tests/overlays';
import { Screens } from '../../../../tests/Screens';
import { useItemFilterController } from './controller';
import { ItemFilterPanel } from './ItemFilterPanel';

/**
 * Every value has a count of 2, which is why the checkboxes are called "Oolong (2)" and the like.
 */
const facet = (code: string, name: string, ...values: string[]) => ({
  code,
  name,
  values: values.map((value) => ({ code: value, name: value, count: 2, query: { query: { value: `q:${value}` } } })),
});

function Opener({ onClosed }: { onClosed: (result?: ItemFilterResult) => void }) {
  const panel = useItemFilterController();
  // A rejection calls `onClosed` without arguments, so its last call is `[]`; a choice gives
  // `[result]`, even if that result is `{}`.
  const open = () => panel.show(new ConditionOfItemFilter({ value: '04' })).then(onClosed, () => onClosed());
  return <Touchable accessibilityLabel="Open" onPress={() => void open()} />;
}

async function start(facets: readonly Facet[], panel: ReactNode) {
  // Loads the code of the panels before the fake timers start.
  await Promise.all([import('./ItemFilter'), import('./BuyItAgainFilter')]);
  store.dispatch(ItemFilterActions.setFilterCacheByFacetsByAction(facets));
  const onClosed = vi.fn();
  const page = () => (
    <>
      <Opener onClosed={onClosed} />
      {panel}
    </>
  );
  renderUnderOverlays(<Screens of={{ Search: page }} />);
  const tap = async (name: string, role = 'button') => {
    fireEvent.click(screen.getByRole(role, { name }));
    await advanceTime(100);
    // Outlasts the slide of 360 ms, after which a closing panel reports its result.
    await advanceTime(400);
  };
  await advanceTime(0);
  return { tap, onClosed };
}

it('returns what was chosen, and nothing when it is only closed', async () => {
  const facets = [facet('masterBrandName', 'Brand', 'Oolong', 'Sencha'), facet('priceValue', 'Price', '3.5', '40.9')];
  const { tap, onClosed } = await start(facets, <ItemFilterPanel />);
  await tap('Open');
  await tap('Oolong (2)', 'checkbox');
  // Closes without applying, so the promise rejects, but the tick stays in the store for the next
  // opening.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await advanceTime(400);
  expect(onClosed.mock.lastCall).toEqual([]);

  await tap('Open');
  expect(screen.getByRole('checkbox', { checked: true })).toHaveAccessibleName('Oolong (2)');
  await tap('Apply (1)');
  expect(onClosed.mock.lastCall).toEqual([{ brand: [':masterBrandName:Oolong'] }]);

  await tap('Open');
  // Reset does not close the panel, so the empty choice still has to be applied.
  await tap('Reset');
  await tap('Apply');
  expect(onClosed.mock.lastCall).toEqual([{}]);

  const step = (key: string) => fireEvent.keyDown(screen.getAllByRole('slider')[0]!, { key });
  await tap('Open');
  // The price section starts closed as long as no price is remembered. The next opening needs no
  // such tap, because a price has been chosen by then.
  await tap('Price');
  // The stops are 3, 4, 5 and so on up to 40, then 40.9, so one step to the right gives 4.
  step('ArrowRight');
  await tap('Apply (1)');
  expect(onClosed.mock.lastCall).toEqual([{ priceLimit: { min: 4, max: 40.9 } }]);
  // Moved back to its end, the thumb no longer limits the price.
  await tap('Open');
  // The first stop is 3, below the real end. `choosePrice` raises it to 3.5, so no limit is left
  // in the result.
  step('ArrowLeft');
  await tap('Apply');
  expect(onClosed.mock.lastCall).toEqual([{}]);
});

it('offers the product types of past purchases whenever it opens', async () => {
  const { tap, onClosed } = await start(
    [facet('type', 'Type', 'Tea'), facet('masterBrandName', 'Brand', 'Oolong')],
    <ItemFilterPanel page="buy-it-again" />,
  );
  await tap('Open');
  await tap('Apply');
  await tap('Open');
  // The brand facet is in the store as well, but this panel shows product types only.
  expect(screen.getAllByRole('checkbox')).toHaveLength(1);
  await tap('Tea (2)', 'checkbox');
  await tap('Apply (1)');
  expect(onClosed.mock.lastCall).toEqual([{ buyItAgain: [':type:Tea'], advancedType: [':type:Tea'] }]);
  // The single tick appears under two keys of the result, and this count adds up both, while the
  // button said 1.
  expect(store.getState().itemFilter.totalRealCheckedCount).toBe(2);
});
