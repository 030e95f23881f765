import { act, fireEvent, render, screen } from '@testing-library/react';
import { Pressable, Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { OverlayHost } from '@/components/popup/Overlays';
import type { WebPageProps } from '@/components/web-view/WebPage';
import BaseActions from '@/store/base/slice';
import WaitingRoomActions from '@/store/waiting-room/slice';
import { App, store } from '../../../tests/app';
import { WaitingRoom } from './WaitingRoom';

// Mocks the page of the queue. Its button lets the shopper into the shop.
vi.mock('@/components/web-view/WebPage', () => ({
  WebPage: ({ source, onNavigationStateChange: go }: WebPageProps & { source: { uri: string } }) => (
    <Pressable
      role="button"
      onPress={() => go?.({ url: `${source.uri}&waitingRoomAccessToken=pass`, canGoBack: false })}
    >
      <Text>Queue</Text>
    </Pressable>
  ),
}));

const button = (name: string) => screen.queryByRole('button', { name });

it('covers the shop until the queue is over, and lets members show their card', async () => {
  store.dispatch(BaseActions.setProfileInfo({ uid: '1', loyaltyInformation: { cardNumber: '29001' } }));
  render(
    <App>
      <OverlayHost>
        <Pressable role="button">
          <Text>Buy</Text>
        </Pressable>
        <WaitingRoom />
      </OverlayHost>
    </App>,
  );
  expect(button('Buy')).toBeVisible();
  const show = (isVisible: boolean) =>
    act(() => {
      store.dispatch(
        WaitingRoomActions.setQueueItWebViewConfig({ isVisible, url: '/waiting-room?lang=EN', didGetToken }),
      );
    });
  const didGetToken = vi.fn();
  show(true);
  expect([button('Queue') !== null, button('Buy')]).toEqual([true, null]);

  fireEvent.click(button('Show my member card') as HTMLElement);
  expect(await screen.findByRole('img', { name: 'Member card' })).toBeVisible();
  expect(button('Queue')).toBeNull();
  fireEvent.click(button('Go back') as HTMLElement);

  fireEvent.click(button('Queue') as HTMLElement);
  expect(didGetToken).toHaveBeenCalledWith('pass');
  show(false);
  expect(button('Buy')).toBeVisible();
});
