/*
 * Renders the wheel picker and `SelectInput` under the app's overlays and drives them as a member
 * would, by clicks, keys and passing time. The checks read the slider's ARIA values and the
 * callbacks' arguments, so they cover what is reported as well as what is shown. Sheets open and
 * close over time, which is why `advanceTime` follows these steps before the next query.
 */
import { fireEvent, screen } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { expect, it, vi } from 'vitest';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { wheelRows, showAppWheelPickerModal } from './AppWheelPicker';
import { SelectInput } from './SelectInput';

/**
 * `getByRole` throws unless exactly one button matches, so each press also proves that the button
 * is present.
 */
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const wheel = () => screen.getByRole('slider');

it('reports each choice or cancellation once, and then closes', async () => {
  renderUnderOverlays(null);
  const changes: string[] = [];
  // Returns the function that closes the modal from code, which the last part of this test uses.
  const open = () =>
    showAppWheelPickerModal({
      title: 'Month',
      data: wheelRows(['01', '02', '03']),
      value: '02',
      confirmButtonOnPress: (value) => void changes.push(value),
      cancelButtonOnPress: () => void changes.push('cancelled'),
      customOnClose: () => void changes.push('closed'),
    });

  open();
  await advanceTime(300);
  expect(wheel()).toHaveAttribute('aria-valuetext', '02');
  // The wheel starts on index 1. The first key moves it to index 2, and the second is clamped
  // there, since index 3 is past the end, so '03' stays selected.
  fireEvent.keyDown(wheel(), { key: 'ArrowDown' });
  fireEvent.keyDown(wheel(), { key: 'ArrowDown' });
  press('OK');
  // No time has passed since the first press, so the button is still there and a second report
  // would show up in `changes`.
  press('OK');
  await advanceTime(300);
  expect(screen.queryByRole('slider')).toBeNull();
  // `splice(0)` empties the array while reading it, so the next part starts without old entries.
  expect(changes.splice(0)).toEqual(['03', 'closed']);

  open();
  await advanceTime(300);
  fireEvent.keyDown(window, { key: 'Escape' });
  await advanceTime(300);
  expect(changes.splice(0)).toEqual(['cancelled', 'closed']);

  // Closing from code is neither a choice nor a cancellation: only 'closed' is expected, and the
  // second call adds nothing.
  const close = open();
  close();
  close();
  await advanceTime(300);
  expect(changes).toEqual(['closed']);
});

// Each case has a title, the props and the index of the expected row. For example, 'HK-Hong Kong'
// is not in the data, but 'HK' is, at index 1.
it.each([
  ['its own value, even with a hyphen', { data: ['Wan Chai', 'Tin Hau - North'], value: 'Tin Hau - North' }, 1],
  ['the text before a hyphen', { data: ['Kowloon', 'HK'], value: 'HK-Hong Kong' }, 1],
  ['the first row, where nothing is chosen yet', { data: ['Kowloon', 'HK'] }, 0],
  ['the country of a dialling code', { phonePrefix: true, value: '+852' }, 1],
  ['a country that was chosen before', { phonePrefix: true, value: 'CN(+86)' }, 2],
])('opens on %s', async (_, props, row) => {
  const onChange = vi.fn();
  renderUnderOverlays(<SelectInput accessibilityLabel="Area" onChange={onChange} {...props} />);
  fireEvent.click(screen.getByRole('button'));
  await advanceTime(300);
  expect(wheel()).toHaveAttribute('aria-valuenow', String(row));
  press('OK');
  await advanceTime(300);
  // The dialling code cases pass no data, so their expected labels are listed here: '+852' opens
  // on row 1, 'HK(+852)'.
  const rows = 'data' in props ? props.data : ['MO(+853)', 'HK(+852)', 'CN(+86)'];
  expect(onChange).toHaveBeenLastCalledWith([rows[row]]);
  expect(screen.getByRole('button')).toHaveTextContent(rows[row] ?? '');
});

it('returns to its value when a new list lacks the selected one', async () => {
  const onChange = vi.fn();
  const select = (data: string[]) => (
    <SelectInput accessibilityLabel="District" data={data} value="All" onChange={onChange} />
  );
  const { redraw } = renderUnderOverlays(select(['All', 'Sha Tin']));
  // The nesting is calls, then arguments, then the array with the label: one call on mount, with
  // ['All'].
  expect(onChange.mock.calls).toEqual([[['All']]]);
  fireEvent.click(screen.getByRole('button'));
  await advanceTime(300);
  fireEvent.click(screen.getByText('Sha Tin'));
  press('OK');
  await advanceTime(300);
  redraw(select(['All', 'Central']));
  expect(onChange.mock.calls.slice(1)).toEqual([[['Sha Tin']], [['All']]]);
  expect(screen.getByRole('button')).toHaveTextContent('All');
});

it('unmounts without an error, whatever onChange returns', () => {
  // React takes an effect's result for its cleanup function, so a `false` passed on from
  // `onChange` would throw at unmount.
  const { redraw } = renderUnderOverlays(<SelectInput accessibilityLabel="Year" onChange={() => false} />);
  expect(() => redraw(undefined)).not.toThrow();
});

it('leaves room for its buttons however large the text is', async () => {
  // `Wheel` reserves 6.2 rows for two neighbours on each side and 4.2 for one, so at 3.1 times the
  // row height it has to check what fits into the window.
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 375, height: 667, scale: 2, fontScale: 3.1 });
  renderUnderOverlays(<SelectInput accessibilityLabel="Area" data={['Kowloon', 'New Territories']} />);
  fireEvent.click(screen.getByRole('button'));
  await advanceTime(300);
  expect(Number.parseInt(getComputedStyle(wheel()).height)).toBeLessThan(500);
});
