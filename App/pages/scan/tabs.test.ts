/*
 * Runs the real store through combinations of search switches and compares the tabs and the
 * starting tab. A requested receipt tab comes first only when all three searches are enabled.
 */
import { expect, it } from 'vitest';
import { store } from '@/store';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { scanTabs } from './tabs';

it.each([
  ['', undefined, ['barcode'], 'barcode'],
  ['receipt', undefined, ['receipt', 'barcode'], 'receipt'],
  ['image', 'Receipt', ['product', 'barcode'], 'product'],
  ['image receipt', 'Receipt', ['product', 'receipt'], 'product'],
  ['image receipt barcode', undefined, ['product', 'receipt', 'barcode'], 'product'],
  ['image receipt barcode', 'Receipt', ['product', 'receipt', 'barcode'], 'receipt'],
])('with "%s" enabled and %s requested, shows %j and starts with %s', (on, wanted, tabs, first) => {
  // "image receipt" yields IS_IMAGE_SEARCH_ENABLE and IS_RECEIPT_SEARCH_ENABLE; unnamed switches
  // stay absent, which counts as disabled.
  const switches = on.split(' ').map((name) => [`IS_${name.toUpperCase()}_SEARCH_ENABLE`, true]);
  setAppStore(store);
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ IMAGE_SEARCH: Object.fromEntries(switches) }));
  expect(scanTabs(wanted)).toEqual({ tabs, first });
});
