import { expect, it, vi } from 'vitest';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { searchByImage } from './searchByImage';

const shop = openSandbox();

it('loads the products that the recommendation service returns, and none if it returns none', async () => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ IMAGE_SEARCH: { IMAGE_SEARCH_SEARCH_TYPE: 'NEXO' } }));
  const named = vi.spyOn(NexoClient, 'requestImageSearch');
  named.mockResolvedValueOnce({ top_10_similar_product_code: ['301000', '102001'] });
  expect((await searchByImage('AA')).map(({ code }) => code)).toEqual(['BP_301000', 'BP_102001']);
  named.mockResolvedValueOnce({ top_10_similar_product_code: [] });
  expect(await searchByImage('AA')).toEqual([]);
  expect(shop.requests).toHaveLength(1);
  named.mockResolvedValueOnce(undefined);
  await expect(searchByImage('AA')).rejects.toThrow();
});
