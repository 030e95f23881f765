import { expect, it } from 'vitest';
import { chooseFooter, type Situation } from './chooseFooter';

const HOUR = 3_600_000;
const sale = (from: number, to: number, remainingQuota = 5) => ({
  startDate: new Date(Date.now() + from * HOUR).toISOString(),
  endDate: new Date(Date.now() + to * HOUR).toISOString(),
  totalQuota: 10,
  remainingQuota,
});
const home: Situation = {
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

it.each<[string, Partial<Situation>, string]>([
  ['is delivered', {}, 'cart'],
  ['is sold out', out, 'outOfStock'],
  [
    'is sold out for express, whatever sale comes',
    { ...out, isExpressDelivery: true, flashSaleDetail: sale(1, 2) },
    'outOfStock',
  ],
  ['has a sale that comes, sold out or not', { ...out, flashSaleDetail: sale(1, 2) }, 'comingSoonLabel'],
  ['had a sale', { flashSaleDetail: sale(-2, -1) }, 'endedLabel'],
  ['has a sale with nothing left', { flashSaleDetail: sale(-1, 1, 0) }, 'soldOutLabel'],
  ['has a sale now', { flashSaleDetail: sale(-1, 1) }, 'cart'],
  ['has half a sale', { flashSaleDetail: { startDate: sale(1, 2).startDate } }, 'cart'],
  ['is collected only', { showDeliveryTagConly: true }, 'clickAndCollectOnly'],
  ['is delivered only', { ...collected, showDeliveryTagConly: true }, 'homeDeliveryOnly'],
  ['is collected', collected, 'cart'],
  ['is sold out in the store', { ...collected, ...out }, 'CNCCheckAvailability'],
  ['is in no store', { ...collected, ...out, hideButton: true }, 'notAvailable'],
  ['is not for collection but there', { ...collected, isClickCollect: false }, 'cart'],
  ['is neither', { ...collected, ...out, isClickCollect: false }, 'checkOtherStores'],
  ['has a cart that goes nowhere yet', undecided, 'cart'],
])('a product that %s', (_, situation, expected) => {
  const choice = chooseFooter({ ...home, ...situation });
  const said = 'text' in choice ? choice.text : 'title' in choice ? choice.title : choice.kind;
  expect(said.replace('goodsDetail.', '')).toBe(expected);
});
