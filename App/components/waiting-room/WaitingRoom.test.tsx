import { act, fireEvent, render, screen } from '@testing-library/react';
import { Pressable, Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { OverlayHost } from '@/components/popup/Overlays';
import type { WebPageProps } from '@/components/web-view/WebPage';
import BaseActions from '@/store/base/slice';
import WaitingRoomActions from '@/store/waiting-room/slice';
import { App, store } from '../../../tests/app';
import { WaitingRoom } from './WaitingRoom';

// Mocks the page of the queue. Its buttons let the shopper into the shop. Browsers only report the URLs of the app's own
// site, so another site's page has to send its URL.
vi.mock('@/components/web-view/WebPage', () => ({
  WebPage: ({ source, onNavigationStateChange: go, onMessage }: WebPageProps & { source: { uri: string } }) => {
    const urlWith = (token: string) => `${source.uri}&waitingRoomAccessToken=${token}`;
    return (
      <>
        <Pressable role="button" onPress={() => go?.({ url: urlWith('pass'), canGoBack: false })}>
          <Text>Queue</Text>
        </Pressable>
        <Pressable
          role="button"
          onPress={() => onMessage?.({ nativeEvent: { data: urlWith('sent'), url: new URL(source.uri).origin } })}
        >
          <Text>Queue of another site</Text>
        </Pressable>
      </>
    );
  },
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
  fireEvent.click(button('Queue of another site') as HTMLElement);
  expect(didGetToken).toHaveBeenLastCalledWith('sent');
  show(false);
  expect(button('Buy')).toBeVisible();
});
