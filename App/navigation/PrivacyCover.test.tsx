import { act, render, screen } from '@testing-library/react';
import { AppState, type AppStateStatus } from 'react-native';
import { expect, it, vi } from 'vitest';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../tests/app';
import { PrivacyCover } from './PrivacyCover';

it.each([true, false])('hides the screens while the app is inactive, if this is enabled (%s)', (isWanted) => {
  let change: (state: AppStateStatus) => void = () => {};
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    change = listener;
    return { remove: () => undefined };
  });
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_BLUR_VIEW_WHEN_APP_NOT_ACTIVE: isWanted } }));
  render(
    <App>
      <PrivacyCover />
    </App>,
  );
  const isCovered = () => screen.queryByTestId('privacyCover') !== null;
  const seen = (['inactive', 'background', 'active'] as const).map((state) => {
    act(() => change(state));
    return isCovered();
  });
  expect(seen).toEqual([isWanted, isWanted, false]);
});
