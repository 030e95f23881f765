/*
 * Tests the widgets through the rendered page, as a user or a screen reader would meet them. Each
 * test draws an element inside a navigation route, taps by role and name, moves the clock by hand,
 * and redraws with new props to play the part of the parent. Many of them check the same contract:
 * a widget reports what was chosen, but shows what the parent passes.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { useState, type ComponentProps, type ReactNode } from 'react';
import { expect, it, vi } from 'vitest';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import '@/components/toast/showToast';
import {
  Button,
  Dialog,
  Pressable,
  PullUpMenu,
  RootView,
  SelectInput,
  SelectTextsInput,
  Tab,
  Text,
  TextInput,
  TextsInput,
  Toast,
} from '../index';

/**
 * An empty name means no route at all, which is the case where test IDs fall back to the
 * screenName of the element.
 */
const draw = (element: ReactNode, name = 'Cart') =>
  renderUnderOverlays(
    <NavigationRouteContext value={name ? { key: name, name } : undefined}>{element}</NavigationRouteContext>,
  );
/**
 * Lists the IDs in document order, so a parent comes before its children.
 */
const ids = () => [...document.querySelectorAll('[data-testid]')].map((element) => element.getAttribute('data-testid'));
const tap = (name: string | RegExp, role = 'button') => void fireEvent.click(screen.getByRole(role, { name }));
const isThere = (text: string) => screen.queryByText(text) !== null;

it.each([
  ['Cart', ['view-Cart', 'button-Cart-go', 'text-Cart-go', 'input-Cart-go']],
  ['', ['view-', 'button-Login-go', 'text-Login-go', 'input-Login-go']],
])('creates test IDs for the screen "%s"', (screenName, names) => {
  // Both runs pass "Login". On the Cart screen the route's name wins over it, and without a route
  // it is used. RootView takes no testId, which is why its ID is just "view-" in the second run.
  const testId = { id: 'go', screenName: 'Login' };
  draw(
    <RootView>
      <Pressable testId={testId}>
        <Text testId={testId}>Go</Text>
      </Pressable>
      <TextInput testId={testId} />
    </RootView>,
    screenName,
  );
  expect(ids()).toEqual(names);
});

it('ignores further taps within a second, and calls the newest callback', async () => {
  // Records which version of the callback ran, as the button is redrawn with a new one between the
  // taps.
  const done: string[] = [];
  const button = (what: string) => <Button label="Pay" onPress={() => done.push(what)} />;
  const { redraw } = draw(button('first'));
  tap('Pay');
  await advanceTime(300);
  tap('Pay');
  redraw(button('second'));
  // This makes 1001 ms since the first tap but only 701 since the ignored one. The next tap must
  // count, which proves that an ignored tap does not extend the wait.
  await advanceTime(701);
  tap('Pay');
  // With the throttle off, both taps count, although they follow each other and the last accepted
  // tap at once.
  redraw(<Button label="Pay" disableThrottle onPress={() => done.push('each')} />);
  for (let i = 0; i < 2; i++) tap('Pay');
  expect(done).toEqual(['first', 'second', 'each', 'each']);
});

it('updates an open dialog, and keeps it open until the parent closes it', async () => {
  const [ok, outside] = [vi.fn(), vi.fn()];
  const dialog = (visible: boolean, message: string) => (
    <Dialog visible={visible} message={message} onOuterPress={outside} buttonActions={[ok, ok]} buttonLabels={['OK']} />
  );
  const { redraw } = draw(dialog(true, 'Saving'));
  // The message changes while the dialog is open, so the new text must replace the old one without
  // closing and reopening.
  redraw(dialog(true, 'Saved'));
  tap('OK');
  // The press runs its action once, and the message stays because visible is still true.
  expect([isThere('Saving'), isThere('Saved'), ok.mock.calls.length]).toEqual([false, true, 1]);
  expect(screen.getAllByRole('button')).toHaveLength(2);
  redraw(dialog(false, 'Saved'));
  await advanceTime(300);
  expect(isThere('Saved')).toBe(false);
});

// The second number is the last millisecond at which the toast must still be waiting. A duration
// of 0 is raised to one second, hence 999.
it.each([
  [3, 2999],
  [0, 999],
])('calls onDismiss once when a toast of %s seconds expires', async (duration, last) => {
  const onDismiss = vi.fn();
  const toast = (visible: boolean) => (
    <Toast visible={visible} duration={duration} message="Saved" onDismiss={onDismiss} />
  );
  const { redraw } = draw(toast(true));
  await advanceTime(last);
  expect(onDismiss).not.toHaveBeenCalled();
  await advanceTime(1);
  // Another second passes to show that the expiry is not reported twice.
  await advanceTime(1000);
  expect(onDismiss).toHaveBeenCalledTimes(1);
  // The timer of a hidden toast must not dismiss the next one.
  redraw(toast(false));
  redraw(toast(true));
  // For the 3 second toast this stops at 2499 ms, with 501 ms left on its timer. After hiding and
  // showing again, 2999 ms pass: enough for the old timer to fire if it had survived, but 1 ms
  // short for the new one.
  await advanceTime(last - 500);
  redraw(toast(false));
  redraw(toast(true));
  await advanceTime(last);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

it('centres the selected tab, and leaves the selection to the parent', async () => {
  // The mock records the position that the header asks for, so no real scrolling is needed.
  const scroll = vi.spyOn(Element.prototype, 'scroll').mockImplementation(() => {});
  const onTabChange = vi.fn();
  const labels = ['a', 'b', 'c', 'd', 'e'];
  // Page "c" is false instead of an element, and still holds its place among the children.
  const tabs = (selectIndex: number) => (
    <Tab {...{ selectIndex, onTabChange }} tabLabels={labels} scrollable centerCurrentTab>
      {labels.map((page) => page !== 'c' && <Text key={page}>{`Page ${page}`}</Text>)}
    </Tab>
  );
  const { redraw } = draw(tabs(0));
  await advanceTime(0);
  // Tab "a" is already selected, so only the tap on "c" is reported, as a change from 0 to 2. Page
  // "a" remains because selectIndex has not changed.
  tap('a', 'tab');
  tap('c', 'tab');
  expect([onTabChange.mock.calls, isThere('Page a'), isThere('Page c')]).toEqual([[[0, 2]], true, false]);
  // Redraws with another selection and returns the latest horizontal position. Ending with 1 after
  // 3 makes the header move back, so the expected 0 comes from a real request and not from the
  // starting position.
  const placeOf = (selectIndex: number) => {
    redraw(tabs(selectIndex));
    return (scroll.mock.lastCall?.[0] as ScrollToOptions | undefined)?.left;
  };
  // A phone is 390 points wide, and shows three tabs.
  expect([2, 3, 1].map(placeOf)).toEqual([130, 260, 0]);
  expect(isThere('Page b')).toBe(true);
  // A tab without a page must not shift the pages of the others.
  redraw(tabs(3));
  expect(isThere('Page d')).toBe(true);
});

it('returns to the selection of the parent when a menu is closed', async () => {
  const onApplySelect = vi.fn();
  // Plays a parent that opens and closes the menu but never stores the applied choice, so
  // selectIndex stays 0 throughout.
  function Menu(props: ComponentProps<typeof PullUpMenu>) {
    const [visible, setVisible] = useState(true);
    const show = () => setVisible(true);
    return (
      <>
        <PullUpMenu {...props} visible={visible} onDismiss={() => setVisible(false)} testId={{ id: 'menu' }} />
        <Button label="Open" onPress={show} disableThrottle />
      </>
    );
  }
  draw(<Menu option={['A', 'B', 'C']} selectIndex={0} optionButtonLabel="Apply" onApplySelect={onApplySelect} />);
  const chosen = () => screen.getByRole('radio', { checked: true }).textContent;
  tap('C', 'radio');
  // Choosing a row marks it at once, but nothing is reported before Apply.
  expect([chosen(), onApplySelect.mock.calls]).toEqual(['C', []]);
  tap('Apply');
  expect(onApplySelect.mock.lastCall?.[0]).toMatchObject({ selectIndex: 2 });
  fireEvent.click(screen.getByTestId('buttonTitle-Cart-menu'));
  await advanceTime(300);
  expect(screen.queryByRole('radio')).toBeNull();
  fireEvent.click(screen.getByText('Open'));
  // "C" was chosen and applied, yet the reopened menu starts from the parent's selectIndex again.
  expect(chosen()).toBe('A');
});

it('applies the row that each wheel shows in its middle, and does not open a read-only field', async () => {
  const onApplySelect = vi.fn();
  // Each label is also its value, so the results below can be read as the visible rows.
  const rows = (...labels: string[]) => labels.map((label) => ({ value: label, label }));
  // The second preset matches no row and the third wheel has no preset, so both are expected to
  // rest on their first rows, "8:00" and "Door". "Tomorrow" exists and is kept.
  const field = (editable: boolean) => (
    <SelectInput
      label="Time"
      placeholder="Choose"
      editable={editable}
      options={[rows('Today', 'Tomorrow'), rows('8:00', '9:00'), rows('Door', 'Lobby')]}
      selectIndices={['Tomorrow', 'No more']}
      optionButtonLabel="Apply"
      onApplySelect={onApplySelect}
    />
  );
  const { redraw } = draw(field(false));
  // The field is named by its label and placeholder. While it is read-only, the tap must not bring
  // up the Apply button.
  tap('Time, Choose');
  expect(isThere('Apply')).toBe(false);
  redraw(field(true));
  tap('Time, Choose');
  tap('Apply');
  await advanceTime(300);
  // The wheels report through selectIndices, which holds values and not positions; selectIndex
  // stays undefined.
  expect([onApplySelect.mock.lastCall?.[0], isThere('Apply')]).toEqual([
    { selectIndex: undefined, selectIndices: ['Tomorrow', '8:00', 'Door'] },
    false,
  ]);
});

it('reports typing and clearing, even if a callback fails', () => {
  // One list for both callbacks, so that their order is checked too.
  const calls: unknown[] = [];
  // The focus callback throws on purpose, so console.error is silenced until the end of the test.
  const consoleError = vi.spyOn(console, 'error').mockImplementation(() => {});
  const field = (value: string, more = {}) => (
    <TextsInput
      label="Name"
      isRequired
      value={value}
      onInputChange={(text) => calls.push(['change', text])}
      onInputBlur={(text) => calls.push(['blur', text])}
      onInputFocus={() => {
        throw new Error('The owner broke');
      }}
      {...more}
    />
  );
  const { redraw } = draw(field(''));
  const clear = () => screen.queryByRole('button', { name: 'Clear' });
  const input = screen.getByRole('textbox', { name: 'Name' });
  act(() => input.focus());
  // The change is reported, but the parent still passes an empty value, so there is nothing to
  // clear until the redraw with "a".
  fireEvent.change(input, { target: { value: 'a' } });
  expect(clear()).toBeNull();
  redraw(field('a'));
  // Clearing reports an empty text as a change and then as a blur, so a parent that validates on
  // blur also sees the empty value.
  tap('Clear');
  expect(calls).toEqual([
    ['change', 'a'],
    ['change', ''],
    ['blur', ''],
  ]);
  // The value is "a" each time, so the button is missing because of the one prop that differs.
  for (const more of [{ multiline: true }, { onFocusCheck: false }, { editable: false }]) {
    redraw(field('a', more));
    expect(clear()).toBeNull();
  }
  // Both errors must appear in the alert and in the description of the input, so that a screen
  // reader reads them with the field.
  redraw(field('a', { errors: ['Too short', 'No capital'] }));
  expect(screen.getByRole('alert').textContent).toBe('Too shortNo capital');
  expect(screen.getByRole('textbox')).toHaveAccessibleDescription(/Too short.*No capital/);
  consoleError.mockRestore();
});

it('shows the selection that the parent passes, not the one just applied', async () => {
  const onApplySelect = vi.fn();
  const field = (selectIndex?: number) => (
    <SelectTextsInput
      {...{ selectIndex, onApplySelect }}
      label="Phone"
      inputValue="5111"
      selectOption={['+852', '+853']}
      optionTitle="Country"
      optionButtonLabel="Apply"
    />
  );
  // Index 2 is past the end of the two options, so nothing is selected and the button is named by
  // its title alone.
  const { redraw } = draw(field(2));
  tap('Country');
  tap('+853', 'radio');
  tap('Apply');
  await advanceTime(300);
  expect(onApplySelect.mock.lastCall?.[0]).toMatchObject({ selectIndex: 1 });
  // The parent has not taken over the applied index 1, so the field must not show "+853".
  expect(screen.queryByRole('button', { name: 'Country, +853' })).toBeNull();
  redraw(field(0));
  tap('Country, +852');
  // Applying without choosing reports the parent's 0, which shows that the earlier choice of 1 has
  // not been kept inside.
  tap('Apply');
  expect(onApplySelect.mock.lastCall?.[0]).toMatchObject({ selectIndex: 0 });
});
