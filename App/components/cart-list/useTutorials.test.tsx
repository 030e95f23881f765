import { render } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import CartActions from '@/store/cart/slice';
import { App } from '../../../tests/app';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { useEditTutorial, useSwipeTutorial } from './useTutorials';

const shop = openSandbox();
afterEach(() => void vi.useRealTimers());

it.each([
  ['CartSwipeAndEditTutorialModal', () => useSwipeTutorial(120)],
  ['CartTutorialModal', () => useEditTutorial(true)],
])('shows the %s once the page has settled, and only once per device', async (tutorial, useIt) => {
  const { dispatch } = await goShopping(shop);
  const shown: string[] = [];
  setPopupOpener((kind, options) => {
    shown.push(kind);
    options.onOk?.(() => {});
    return { show() {}, hidden() {} };
  });
  vi.useFakeTimers();
  const Page = () => {
    useIt();
    return null;
  };
  const visit = async () => {
    const { unmount } = render(
      <App>
        <Screens of={{ Cart: Page }} />
      </App>,
    );
    await vi.advanceTimersByTimeAsync(500);
    const early = shown.length;
    await vi.advanceTimersByTimeAsync(1000);
    unmount();
    return early;
  };
  expect([await visit(), shown]).toEqual([0, [tutorial]]);
  // As after a restart of the app.
  dispatch(CartActions.setShowTutorial(true));
  dispatch(CartActions.setShowSwipeAndEditTutorial(true));
  await visit();
  expect(shown).toEqual([tutorial]);
});
