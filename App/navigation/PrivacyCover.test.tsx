import { act, render, screen } from '@testing-library/react';
import { AppState, Text, type AppStateStatus } from 'react-native';
import { expect, it, vi } from 'vitest';
import { addOverlay } from '@/components/popup/overlayList';
import { OverlayHost } from '@/components/popup/Overlays';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../tests/app';
import { PrivacyCover } from './PrivacyCover';

it.each([true, false])('hides screens and popups while the app is inactive, if this is enabled (%s)', (isWanted) => {
  let changeAppState: (state: AppStateStatus) => void = () => {};
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    changeAppState = listener;
    return { remove: () => undefined };
  });
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_BLUR_VIEW_WHEN_APP_NOT_ACTIVE: isWanted } }));
  render(
    <App>
      <OverlayHost>
        <PrivacyCover />
      </OverlayHost>
    </App>,
  );
  const popup = addOverlay(<Text>Card ending in 1881</Text>, { level: 'popup', isModal: true });
  const isCovered = () => {
    const cover = screen.queryByTestId('privacyCover');
    return (
      cover !== null && cover.compareDocumentPosition(screen.getByText(/1881/)) === Node.DOCUMENT_POSITION_PRECEDING
    );
  };
  const snapshots = (['inactive', 'background', 'active'] as const).map((state) => {
    act(() => changeAppState(state));
    return isCovered();
  });
  expect(snapshots).toEqual([isWanted, isWanted, false]);
  act(() => popup.remove());
});
