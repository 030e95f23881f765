import { lazily } from '@/components/kit/lazily';
import { StartupApiError } from './StartupApiError';
import { StartUpScreen } from './StartUpScreen';

/** The welcome takes more code than all the rest of the start, and nearly every start does without it. */
export const Welcome = lazily<{ onStarShopping: () => void }>(
  () => import('@/components/guide').then(({ IndexSwiper }) => ({ default: IndexSwiper })),
  {
    name: 'welcome',
    Waiting: StartUpScreen,
    Failed: ({ retry }) => <StartupApiError apiError tryAgain={retry} />,
  },
);
