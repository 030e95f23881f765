import { act, render, screen } from '@testing-library/react';
import { AppState, type AppStateStatus } from 'react-native';
import { expect, it, vi } from 'vitest';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../tests/app';
import { PrivacyCover } from './PrivacyCover';

it.each([true, false])('hides the screens while the app is inactive, if this is enabled (%s)', (isWanted) => {
  let changeAppState: (state: AppStateStatus) => void = () => {};
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    changeAppState = listener;
    return { remove: () => undefined };
  });
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_BLUR_VIEW_WHEN_APP_NOT_ACTIVE: isWanted } }));
  render(
    <App>
      <PrivacyCover />
    </App>,
  );
  const isCovered = () => screen.queryByTestId('privacyCover') !== null;
  const snapshots = (['inactive', 'background', 'active'] as const).map((state) => {
    act(() => changeAppState(state));
    return isCovered();
  });
  expect(snapshots).toEqual([isWanted, isWanted, false]);
});
