/*
 * Checks that the banner preloaded by the fallback has the very URL that the real banner requests
 * later. If the two differed, for instance in size, the preloaded image would be of no use.
 */
import { render, waitFor } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { expect, it, vi } from 'vitest';
import { HeroBannerModule } from '@/custom-module/home/HeroBannerModule';
import * as preload from '@/platform/images/preloadImages';
import CustomModuleActions from '@/store/home/slice';
import { App, store } from '../../../tests/app';
import { HomeFallback } from './HomeFallback';

/**
 * Records the requests without loading anything.
 */
const fetched = vi.spyOn(preload, 'preloadImages').mockReturnValue();

it.each([390, 1000])('preloads the banner from the URL that the page uses at a window width of %i', async (width) => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width, height: 800, scale: 2, fontScale: 1 });
  // Its period has ended, so the preload must skip it and take the next banner.
  const past = { uri: { en: '/old.jpg' }, startDate: '2020-01-01', endDate: '2020-01-02' };
  const config = { itemList: [past, { uri: { en: '/new.jpg' } }, { uri: { en: '/next.jpg' } }] };
  const configJson = JSON.stringify([{ id: 'heroBannerModule', config }]);
  store.dispatch(CustomModuleActions.setCustomConfig([{ configJson }] as never, undefined, undefined, []));
  const waiting = render(<HomeFallback />, { wrapper: App });
  await waitFor(() => expect(fetched).toHaveBeenCalled());
  waiting.unmount();
  const { container } = render(<HeroBannerModule config={config as never} lang="en" isFocus />, { wrapper: App });
  // Compares the first image of the latest preload call with the first image that the banner
  // module renders.
  expect(fetched.mock.lastCall?.[0][0]?.uri).toBe(container.querySelector('img')?.src);
  // Otherwise the wait in the run for the next width would be met by this run's call.
  fetched.mockClear();
});
