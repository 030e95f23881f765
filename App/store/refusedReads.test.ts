import { expect, it, onTestFinished, vi } from 'vitest';
import { store } from '@/store';
import { openSandbox } from '../../tests/sandbox';
import { logIn } from '../../tests/session';
import BaseActions from './base/slice';

const shop = openSandbox();

type Creators = Readonly<Record<string, unknown>>;
const slices = import.meta.glob<Creators | undefined>('./*/*lice.ts', { eager: true, import: 'default' });
/** Asks for all that there is to read; the chat would be asked again and again. */
async function readAll() {
  for (const [name, create] of Object.values(slices).flatMap((creators = {}) => Object.entries(creators))) {
    if (!/^get(?!.*(Success|Failure)$|OmniChat|GoodsDetail$)/.test(name) || typeof create !== 'function') continue;
    store.dispatch(
      (create as (...args: unknown[]) => { type: string })({ payload: {}, params: {}, data: {} }, vi.fn(), vi.fn()),
    );
  }
  await shop.rest();
}

/** These say how the last load has ended, or show why there is nothing to choose from. */
const OUTCOMES = [
  'error',
  'errorMessage',
  'fetching',
  'hasFailed',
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
  // Advertisements are among them.
  'hotKeywords',
  'hotKeywordComponents',
];
const known = () =>
  JSON.parse(
    JSON.stringify(store.getState(), (name, value: unknown) => (OUTCOMES.includes(name) ? undefined : value)),
  ) as unknown;

it('nothing that is known goes when the shop refuses every question with an answer that has arrived well', async () => {
  // Some requests need more than this test provides.
  const report = vi.spyOn(console, 'error').mockReturnValue();
  onTestFinished(() => report.mockRestore());
  store.dispatch(BaseActions.getInitBuConfig());
  await shop.rest();
  await logIn(store);
  await readAll();
  // Some of it is derived from earlier answers.
  await readAll();
  const before = known();
  expect(before).toMatchObject({
    base: { vopConfig: { staffDiscountPromoNum: expect.anything() }, currentCampaign: expect.anything() },
  });
  shop.failure = 'status=200&code=E1';
  await readAll();
  expect(known()).toMatchObject(before as object);
});
