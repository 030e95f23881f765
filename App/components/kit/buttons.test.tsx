import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { ButtonGroup } from './ButtonGroup';
import { CustomText } from './CustomText';
import { IRadio } from './IRadio';
import { HalfRoundButton, RoundButton } from './RoundButtons';
import { Touchable } from './Touchable';

it('responds to the keyboard and to taps', async () => {
  const onPress = vi.fn();
  render(
    <RoundButton onPress={onPress}>
      <Text>Buy</Text>
    </RoundButton>,
  );
  await userEvent.tab();
  await userEvent.keyboard('{Enter}');
  await userEvent.click(screen.getByRole('button', { name: 'Buy' }));
  expect(onPress).toHaveBeenCalledTimes(2);
});

it.each(['radio', 'tab'] as const)('selects an option with the space bar: %s', async (role) => {
  const onPress = vi.fn();
  render(<Touchable role={role} onPress={onPress} />);
  await userEvent.tab();
  await userEvent.keyboard(' ');
  expect(onPress).toHaveBeenCalledOnce();
});

it('renders a RoundButton without onPress as a plain view', () => {
  render(
    <RoundButton>
      <Text>Points</Text>
    </RoundButton>,
  );
  expect(screen.queryByRole('button')).toBeNull();
});

it('colours the half button by its page, or else by the current cart', () => {
  const colour = ({ isExpress, disabled }: { isExpress?: boolean; disabled?: boolean }) => {
    const { unmount } = render(
      <ExpressPageContext value={isExpress}>
        <HalfRoundButton title="Pay" disabled={disabled} style={{ backgroundColor: 'red' }} />
      </ExpressPageContext>,
      { wrapper: App },
    );
    const { backgroundColor } = getComputedStyle(screen.getByRole('button', { name: 'Pay' }));
    unmount();
    return backgroundColor;
  };
  const red = colour({});
  const yellow = colour({ isExpress: true });
  const grey = colour({ isExpress: true, disabled: true });
  expect(new Set([red, yellow, grey]).size).toBe(3);

  store.dispatch(CartActions.setCurrentCart({ cartUsage: 'EXPRESS' }));
  expect([colour({}), colour({ disabled: true }), colour({ isExpress: false })]).toEqual([yellow, grey, red]);
});

it('ignores presses while disabled', async () => {
  const onPress = vi.fn();
  render(
    <>
      <HalfRoundButton title="Pay" disabled onPress={onPress} />
      <ButtonGroup
        cancelTitle="No"
        confirmTitle="Yes"
        cancelDisable
        confirmDisable
        clickCancel={onPress}
        clickConfirm={onPress}
      />
    </>,
    { wrapper: App },
  );
  for (const name of ['Pay', 'No', 'Yes']) {
    const button = screen.getByRole('button', { name });
    expect(button).toBeDisabled();
    await userEvent.click(button, { pointerEventsCheck: 0 });
  }
  expect(onPress).not.toHaveBeenCalled();
});

it('renders only the buttons that have a title', () => {
  render(<ButtonGroup cancelTitle="" confirmTitle="Yes" />);
  expect(screen.getAllByRole('button')).toHaveLength(1);
});

it('makes a radio button selectable only if it has onPress', async () => {
  const onPress = vi.fn();
  render(
    <>
      <IRadio checked />
      <IRadio checked onPress={onPress} accessibilityLabel="By text message" />
    </>,
  );
  const radio = screen.getByRole('radio', { name: 'By text message', checked: true });
  await userEvent.click(radio);
  expect(onPress).toHaveBeenCalledOnce();
});

it('removes the decimals of whole amounts, even if the text has several children', () => {
  const consoleError = vi.spyOn(console, 'error');
  render(
    <CustomText testID="price">
      Was $20.00, now <Text>$5.50</Text> {2}
    </CustomText>,
  );
  expect(screen.getByTestId('price')).toHaveTextContent('Was $20, now $5.50 2');
  expect(consoleError).not.toHaveBeenCalled();
  consoleError.mockRestore();
});
