import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { App } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import DeleteAccountReasonPage from './DeleteAccountReasonPage';

const shop = openSandbox();

it('sends no reason if the question could not be loaded, because that would prevent the deletion', async () => {
  shop.failure = 'status=500';
  const DeleteAccountPage = ({ route }: { route: { params?: { reason?: object } } }) => (
    <Text>{route.params?.reason ? 'with a reason' : 'without a reason'}</Text>
  );
  render(<Screens of={{ DeleteAccountReasonPage, DeleteAccountPage }} />, { wrapper: App });
  await shop.finish();
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  expect(await screen.findByText('without a reason')).toBeVisible();
});
