import { expect, it, onTestFinished, vi } from 'vitest';
import { store } from '@/store';
import { openSandbox } from '../../tests/sandbox';
import { logIn } from '../../tests/session';
import BaseActions from './base/slice';

const shop = openSandbox();

type Creators = Readonly<Record<string, unknown>>;
const slices = import.meta.glob<Creators | undefined>('./*/*lice.ts', { eager: true, import: 'default' });
/** Dispatches almost every action that loads something. The chat's would poll. */
async function readAll() {
  for (const [name, create] of Object.values(slices).flatMap((creators = {}) => Object.entries(creators))) {
    if (!/^get(?!.*(Success|Failure)$|OmniChat|GoodsDetail$)/.test(name) || typeof create !== 'function') continue;
    store.dispatch(
      (create as (...args: unknown[]) => { type: string })({ payload: {}, params: {}, data: {} }, vi.fn(), vi.fn()),
    );
  }
  await shop.rest();
}

/** Fields that hold the outcome of the last load, or the reason why there is nothing to choose from. */
const OUTCOMES = [
  'error',
  'errorMessage',
  'fetching',
  'hasFailed',
  'status',
  'expressStatus',
  'validateCartResponse',
  'shareList',
  'isDefaultListMissing',
  'timeslotList',
  'isTimeslotsAvailable',
  'bankOfferList',
  'deleteReasons',
  'questionId',
  'latestOrderEligibleForAdditionalOrder',
  // Contain advertisements.
  'hotKeywords',
  'hotKeywordComponents',
];
const storedState = () =>
  JSON.parse(
    JSON.stringify(store.getState(), (name, value: unknown) => (OUTCOMES.includes(name) ? undefined : value)),
  ) as unknown;

it('keeps everything that has been loaded when the server answers with an error code and status 200', async () => {
  // Some requests need arguments that this test doesn't provide.
  const report = vi.spyOn(console, 'error').mockReturnValue();
  onTestFinished(() => report.mockRestore());
  store.dispatch(BaseActions.getInitBuConfig());
  await shop.rest();
  await logIn(store);
  await readAll();
  // Some requests depend on earlier answers.
  await readAll();
  const before = storedState();
  expect(before).toMatchObject({
    base: { vopConfig: { staffDiscountPromoNum: expect.anything() }, currentCampaign: expect.anything() },
  });
  shop.failure = 'status=200&code=E1';
  await readAll();
  expect(storedState()).toMatchObject(before as object);
});
