import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setPopupOpener } from '@/components/popup/Popup';
import { setToastView } from '@/components/toast/Toast';
import '@/store';
import { flushPendingTaps } from '@/utils/lastTaps';
import { createStepper, initialStepperState, type QuantityProps, type Stepper } from './createStepper';

const TOO_MANY = 'That is more than you can buy in one order.';
const TOO_FEW_LEFT = 'There are not that many left. We have changed the quantity to what is in stock.';
const tap = {};

let notices: unknown[] = [];
/** Closes the alert that is open. */
let close = () => {};

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  notices = [];
  setPopupOpener((_, options) => {
    notices.push('content' in options && options.content);
    close = () => options.onCancel?.(() => {});
    return { show() {}, hidden() {} };
  });
  setToastView({ show: (text) => notices.push(text), hide() {} });
});
afterEach(() => {
  close();
  vi.useRealTimers();
});

/** A stepper whose caller stores each quantity that is reported, unless it is `deaf`. */
function open({ deaf, ...given }: QuantityProps & { deaf?: boolean }) {
  let props = given;
  let shown = initialStepperState(given);
  const heard: number[] = [];
  const proposed: number[] = [];
  const flown: unknown[] = [];
  const stepper = createStepper(shown, (state) => (shown = state));
  const tell = (news: QuantityProps = {}) => {
    props = { ...props, ...news };
    stepper.updateProps({
      ...props,
      onChange(quantity) {
        heard.push(quantity);
        if (!deaf) props = { ...props, value: quantity };
      },
      onChangeForEditPreview: (quantity) => proposed.push(quantity),
      runAnimation: (_, direction, quantity) => flown.push([direction, quantity]),
    });
  };
  tell();
  return { ...stepper, tell, heard, proposed, flown, shown: () => shown };
}

const plus = ({ add }: Stepper) => add(tap);
const minus = ({ sub }: Stepper) => sub();
const start = ({ press }: Stepper) => {
  press(tap);
  vi.advanceTimersByTime(300);
};
const typeOnly =
  (text: string) =>
  ({ openField, type }: Stepper) => {
    openField();
    type(text);
  };
const leaveField =
  (text: string) =>
  ({ openField, type, onInput }: Stepper) => {
    openField();
    type(text);
    onInput();
  };

it.each<[string, QuantityProps, ((stepper: Stepper) => void)[], number, number[]]>([
  ['each step is reported separately', { autoExpand: true }, [start, plus, plus], 3, [1, 2, 3]],
  ['the last item is removed', { autoExpand: true, value: 1 }, [start, minus], 0, [0]],
  ['it stops at the limit', { value: 4, max: 5 }, [plus, plus], 5, [5]],
  ['it stops at the minimum', { value: 2, min: 1 }, [minus, minus], 1, [1]],
  ['the cart decides about the first item', { autoExpand: true, max: 0 }, [start, plus], 1, [1]],
  ['nothing happens when nothing is available', { value: 0, max: 0 }, [plus], 0, []],
  ['a cart line follows a limit that has dropped', { value: 7, max: 5, garbage: true }, [minus], 5, [5]],
  ['anything else stays above such a limit', { value: 7, max: 5 }, [minus], 7, []],
  [
    'a caller that rejects changes is notified of the attempt',
    { autoExpand: true, validAction: false },
    [start],
    0,
    [-999],
  ],
  ['a typed number becomes the quantity', { value: 1, max: 20 }, [leaveField('12')], 12, [12]],
  [
    'steps start from a number in an open field, unless it is negative',
    { value: 1 },
    [typeOnly('12'), plus, typeOnly('5'), minus, typeOnly('-5'), plus],
    5,
    [13, 4, 5],
  ],
  ['an empty field keeps the quantity', { value: 4 }, [leaveField('')], 4, [4]],
  ['zero and letters become one', { value: 4 }, [leaveField('0'), leaveField('abc')], 1, [1, 1]],
  ['a cart line is cut to its limit', { value: 7, max: 5, garbage: true }, [leaveField('9')], 5, [5]],
])('%s', (_, props, taps, shown, heard) => {
  const stepper = open(props);
  for (const act of taps) act(stepper);
  expect([stepper.shown().value, stepper.heard, notices]).toEqual([shown, heard, []]);
});

it('updates on each tap, and on closing reports the last quantity to a caller that saves', () => {
  const stepper = open({ autoExpand: true, isLoading: false });
  stepper.press(tap);
  stepper.press(tap);
  vi.advanceTimersByTime(299);
  expect(stepper.shown()).toMatchObject({ value: 0, expand: false, expandPrev: true });
  vi.advanceTimersByTime(1);
  expect(stepper.shown()).toMatchObject({ value: 1, expand: true, expandPrev: false });
  for (const value of [2, 3]) {
    vi.advanceTimersByTime(400);
    stepper.add(tap);
    expect(stepper.shown().value).toBe(value);
  }
  vi.advanceTimersByTime(2999);
  expect([stepper.heard, stepper.shown().expand]).toEqual([[], true]);
  vi.advanceTimersByTime(1);
  expect([stepper.heard, stepper.shown().expand]).toEqual([[3], false]);
  vi.runAllTimers();
  expect(stepper.heard).toEqual([3]);
});

it('reports the quantity even if its text field is left open', () => {
  const stepper = open({ autoExpand: true, isLoading: false });
  start(stepper);
  stepper.openField();
  vi.advanceTimersByTime(3000);
  expect([stepper.heard, stepper.shown()]).toMatchObject([[1], { expand: true, showInput: true }]);
});

it('is kept open by new values from its caller, but not by mere re-renders', () => {
  const stepper = open({ autoExpand: true, isLoading: false });
  start(stepper);
  vi.advanceTimersByTime(2000);
  stepper.tell({ max: 9 });
  for (let second = 0; second < 2; second++) {
    vi.advanceTimersByTime(1000);
    stepper.tell();
    expect(stepper.shown().expand).toBe(true);
  }
  vi.advanceTimersByTime(1000);
  expect([stepper.heard, stepper.shown().expand]).toEqual([[1], false]);
});

it('accepts values that are newer than the last tap, and any value while it is closed', () => {
  const fixed = open({ value: 1, deaf: true });
  vi.advanceTimersByTime(10);
  fixed.add(tap);
  fixed.tell({ value: 5, valueUpdateTime: Date.now() - 1 });
  expect(fixed.shown().value).toBe(2);
  fixed.tell({ value: 5, valueUpdateTime: Date.now() + 1 });
  expect(fixed.shown().value).toBe(5);

  const closing = open({ autoExpand: true, value: 0 });
  closing.tell({ value: 4 });
  expect(closing.shown().value).toBe(4);
  closing.tell({ value: 0 });
  closing.press(tap);
  closing.tell({ value: 2 });
  vi.advanceTimersByTime(300);
  expect([closing.shown(), closing.heard]).toMatchObject([{ value: 2, expand: true }, []]);
});

it.each<[string, QuantityProps, string, number, unknown[]]>([
  ['above the stock, within the purchase limit', { max: 5, maxAllowedBuyQty: 8 }, '7', 5, [TOO_FEW_LEFT]],
  ['above both, where the stock is lower', { max: 5, maxAllowedBuyQty: 8 }, '9', 5, [TOO_FEW_LEFT]],
  ['above the purchase limit, within the stock', { max: 9, maxAllowedBuyQty: 3 }, '4', 3, [TOO_MANY]],
  ['above both, where the purchase limit is lower', { max: 9, maxAllowedBuyQty: 3 }, '50', 3, [TOO_MANY]],
  ['stopped while typing', { max: 5, immediatelyStopOutOfRangeAndToast: 'Five at most' }, '6', 5, ['Five at most']],
  ['within the limits', { max: 9, maxAllowedBuyQty: 8 }, '8', 8, []],
  ['only cut when the field is left', { max: 120 }, '250', 250, []],
  ['in full-width digits, as Chinese keyboards type them', { max: 9 }, '８', 8, []],
])('limits a typed number: %s', (_, limits, text, field, said) => {
  const stepper = open({ value: 1, ...limits });
  stepper.type(text);
  expect([stepper.shown().inputValue, notices]).toEqual([field, said]);
});

it('reduces the quantity to the limit, with a single alert', () => {
  const stepper = open({ value: 1, max: 120 });
  stepper.openField();
  stepper.type('250');
  expect(stepper.onInput()).toBe(120);
  expect([stepper.shown(), stepper.heard, notices]).toMatchObject([
    { value: 120, inputValue: 120, showInput: false },
    [120],
    [TOO_MANY],
  ]);
});

it('never removes a product from the cart because of a typed number', () => {
  const stepper = open({ value: 2, max: 0 });
  stepper.type('3');
  expect(stepper.onInput()).toBe(2);
  expect([stepper.shown(), stepper.heard, notices]).toMatchObject([{ value: 2, inputValue: 2 }, [], [TOO_MANY]]);
});

it('only proposes quantities in edit preview mode', () => {
  const stepper = open({ value: 2, max: 3, editPreviewMode: true });
  stepper.add(tap);
  stepper.sub();
  stepper.openField();
  stepper.type('9');
  stepper.sub();
  stepper.onInput();
  expect(stepper.proposed).toEqual([3, 1, 2, 3]);
  expect([stepper.shown(), stepper.heard, stepper.flown]).toMatchObject([{ value: 2, inputValue: 2 }, [], []]);
});

it.each<[string, QuantityProps, unknown[]]>([
  [
    'a step and a typed number',
    {},
    [
      ['left', 1],
      ['input', 7],
    ],
  ],
  ['only a typed number', { noAnimate: true }, [['input', 7]]],
  ['nothing before the caller has confirmed', { needConfirm: true }, []],
])('animates %s', (_, props, flown) => {
  const stepper = open({ value: 1, max: 7, ...props });
  stepper.add(tap);
  stepper.sub();
  leaveField('7')(stepper);
  stepper.add(tap);
  expect(stepper.flown).toEqual(flown);
});

it('reports a tap immediately, and only once, if the shopper leaves the app right after it', () => {
  const { press, heard } = open({ value: 0, autoExpand: true });
  press(tap);
  flushPendingTaps();
  vi.advanceTimersByTime(500);
  expect(heard).toEqual([1]);
});

it('keeps typed and unreported quantities when an earlier change is answered', () => {
  const stepper = open({ value: 1, autoExpand: true, isLoading: false });
  const answer = () => stepper.tell({ value: 1, valueUpdateTime: Date.now() + 1 });
  start(stepper);
  stepper.openField();
  stepper.type('12');
  answer();
  expect(stepper.shown()).toMatchObject({ value: 1, inputValue: 12 });
  stepper.onInput();
  answer();
  expect(stepper.shown().value).toBe(12);
  vi.advanceTimersByTime(3000);
  expect(stepper.heard).toEqual([12]);
});
