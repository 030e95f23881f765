/*
 * Runs `chooseFooter` through a table of situations. Each row overrides a few fields of `home`, a
 * product in stock in a home delivery cart, and names the expected outcome as one string. Sale
 * periods are computed from the current time, so the rows stay valid whenever the tests run.
 */
import { expect, it } from 'vitest';
import { chooseFooter, type FooterConditions } from './chooseFooter';

const HOUR = 3_600_000;
/**
 * The offsets are hours from now: `sale(1, 2)` is still to come, `sale(-2, -1)` is over and
 * `sale(-1, 1)` is running. A third argument of 0 leaves a running sale with nothing to sell.
 */
const sale = (from: number, to: number, remainingQuota = 5) => ({
  startDate: new Date(Date.now() + from * HOUR).toISOString(),
  endDate: new Date(Date.now() + to * HOUR).toISOString(),
  totalQuota: 10,
  remainingQuota,
});
const home: FooterConditions = {
  isExpressDelivery: false,
  outOfStock: false,
  isHD: true,
  isCC: false,
  isClickCollect: true,
  showDeliveryTagConly: false,
};
const out = { outOfStock: true };
const collected = { isHD: false, isCC: true };
const undecided = { isHD: false, isCC: false };

// Some rows fix the order of the checks: express ignores the sale, and an upcoming sale outranks
// being sold out.
it.each<[string, Partial<FooterConditions>, string]>([
  ['is delivered', {}, 'cart'],
  ['is sold out', out, 'outOfStock'],
  [
    'is sold out for express, even with an upcoming sale',
    { ...out, isExpressDelivery: true, flashSaleDetail: sale(1, 2) },
    'outOfStock',
  ],
  ['has an upcoming sale, even if it is sold out', { ...out, flashSaleDetail: sale(1, 2) }, 'comingSoonLabel'],
  ['had a sale that has ended', { flashSaleDetail: sale(-2, -1) }, 'endedLabel'],
  ['has a sale with nothing left', { flashSaleDetail: sale(-1, 1, 0) }, 'soldOutLabel'],
  ['has a sale now', { flashSaleDetail: sale(-1, 1) }, 'cart'],
  ['has a sale without an end', { flashSaleDetail: { startDate: sale(1, 2).startDate } }, 'cart'],
  ['is click & collect only', { showDeliveryTagConly: true }, 'clickAndCollectOnly'],
  ['is home delivery only', { ...collected, showDeliveryTagConly: true }, 'homeDeliveryOnly'],
  ['is collected', collected, 'cart'],
  ['is sold out in the store', { ...collected, ...out }, 'CNCCheckAvailability'],
  ['is in no store', { ...collected, ...out, hideButton: true }, 'notAvailable'],
  ['cannot be collected but is in stock', { ...collected, isClickCollect: false }, 'cart'],
  ['cannot be collected and is out of stock', { ...collected, ...out, isClickCollect: false }, 'checkOtherStores'],
  ['is viewed before a delivery method is chosen', undecided, 'cart'],
])('chooses the footer of a product that %s', (_, situation, expected) => {
  const choice = chooseFooter({ ...home, ...situation });
  // Reduces the three shapes of a choice to one string: the text, else the title, else the kind.
  // 'goodsDetail.endedLabel' is compared as 'endedLabel', while a kind such as 'cart' has no
  // prefix to lose.
  const text = 'text' in choice ? choice.text : 'title' in choice ? choice.title : choice.kind;
  expect(text.replace('goodsDetail.', '')).toBe(expected);
});
