import { lazyComponent } from '@/components/kit/lazyComponent';
import { StartupApiError } from './StartupApiError';
import { StartUpScreen } from './StartUpScreen';

/** Loaded separately: the welcome has more code than the rest of the start-up, and only new shoppers see it. */
export const Welcome = lazyComponent<{ onStarShopping: () => void }>(
  () => import('@/components/guide').then(({ IndexSwiper }) => ({ default: IndexSwiper })),
  {
    name: 'welcome',
    Waiting: StartUpScreen,
    Failed: ({ retry }) => <StartupApiError apiError tryAgain={retry} />,
  },
);
