import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { TestProviders } from '../../../tests/TestProviders';
import Protocol from './Protocol';

vi.mock('@/components/web-view/WebPage', () => ({
  WebPage: ({ source }: { source: { uri: string } }) => source.uri,
}));

const shop = openSandbox();

it('shows the licences after a retry, if their URL could not be loaded', async () => {
  shop.failure = 'status=500&path=/staticContent';
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({}));
  render(
    <TestProviders store={store}>
      <Screens of={{ Protocol }} params={{ type: 'licenceAndPermit' }} />
    </TestProviders>,
  );
  const retryButton = await screen.findByRole('button', { name: /Try again/ });
  shop.failure = '';
  fireEvent.click(retryButton);
  expect(await screen.findByText(/pages\/licences/)).toBeVisible();
});
