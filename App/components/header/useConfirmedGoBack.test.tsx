import { act, fireEvent, screen } from '@testing-library/react';
import { useEffect, useState } from 'react';
import { Pressable, Text } from 'react-native';
import { expect, it } from 'vitest';
import '@/components/popups';
import { NavigationService } from '@/navigation/NavigationService';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { Screens } from '../../../tests/Screens';
import { useConfirmedGoBack } from './useConfirmedGoBack';

const form = { save: () => {} };
function Form() {
  const [isUnsaved, setUnsaved] = useState(true);
  useEffect(() => void (form.save = () => setUnsaved(false)), []);
  return (
    <Pressable role="button" onPress={useConfirmedGoBack(isUnsaved)}>
      <Text>Back</Text>
    </Pressable>
  );
}
const press = async (name: string) => {
  act(() => void fireEvent.click(screen.getByRole('button', { name })));
  await advanceTime(1000);
};
async function leaveForm() {
  renderUnderOverlays(<Screens of={{ Cart: null, FeedbackForm: Form, Inbox: () => <Text>Messages</Text> }} />);
  act(() => NavigationService.navigate('FeedbackForm'));
  await press('Back');
  expect(screen.getByRole('alertdialog')).toBeTruthy();
}

it('closes the dialog once the changes have been saved', async () => {
  await leaveForm();
  act(() => form.save());
  await advanceTime(1000);
  expect(screen.queryByRole('alertdialog')).toBeNull();
});

it('leaves the form, not the page that was opened on top of it', async () => {
  await leaveForm();
  act(() => NavigationService.navigate('Inbox'));
  await press('Discard');
  expect(NavigationService.navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['Cart', 'Inbox']);
});

it('does not ask when the shopper goes back from a page on top of the form', async () => {
  renderUnderOverlays(<Screens of={{ FeedbackForm: Form, Inbox: () => <Text>Messages</Text> }} />);
  act(() => NavigationService.navigate('Inbox'));
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await advanceTime(1000);
  expect(screen.queryByRole('alertdialog')).toBeNull();
});
