import { renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { App, store } from '../../../tests/app';
import { useLatitudeLongitude } from './useLatitudeLongitude';

const answer = vi.hoisted(() => ({ coarse: 'denied', fine: 'denied', wanted: '' }));
vi.mock('@/platform/permissions/facility', () => {
  const statuses = () => ({ ACCESS_COARSE_LOCATION: answer.coarse, ACCESS_FINE_LOCATION: answer.fine });
  return {
    checkLocation: async () => statuses(),
    async requestLocation() {
      answer.coarse = answer.wanted;
      return statuses();
    },
  };
});

it.each([
  ['only roughly', 'granted', 1],
  ['not at all', 'blocked', 0],
])('locates the shopper only as far as permitted: %s', async (_, wanted, looks) => {
  Object.assign(answer, { coarse: 'denied', wanted });
  const dispatch = vi.spyOn(store, 'dispatch').mockClear();
  renderHook(useLatitudeLongitude, { wrapper: App });
  await waitFor(() => expect(answer.coarse).toBe(wanted));
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(dispatch).toHaveBeenCalledTimes(looks);
});
