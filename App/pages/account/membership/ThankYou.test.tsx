/*
 * Covers `ThankYou` opened without route params or handed-over secrets. With no password to log in
 * with, a press on the button has to lead to the `Login` screen, stubbed here by one text.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { App } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import ThankYou from './ThankYou';

it('opens the login page for a new member who came by a link, because their password is not known', async () => {
  render(<Screens of={{ ThankYou, Login: () => <Text>Your password, please</Text> }} />, { wrapper: App });
  fireEvent.click(screen.getByRole('button', { name: 'Start shopping' }));
  expect(await screen.findByText('Your password, please')).toBeVisible();
});
