import { expect, it } from 'vitest';
import type { Product } from '@/services/product/records';
import '@/store';
import { listedTags, offerTags } from './offerTags';

const buy = (value: number) => [{ totalDiscountedPrice: { value }, quantity: 2 }];
const product: Product = {
  zuduFirstMemberMultiBuyDatas: buy(30),
  zuduFirstMultiBuyDatas: buy(35),
  promotionTags: [{ name: 'New' }, { name: 'Local' }, { name: 'Fresh' }],
  topPromotion: { badge: { description: 'Badge' } },
  promotionFirstTag: 'First',
};
const without = { zuduFirstMemberMultiBuyDatas: [], zuduFirstMultiBuyDatas: [] };

it.each<[string, Product, string[], string[]]>([
  ['a member’s offer', product, ['member $30 / 2 pcs'], ['member $30 / 2 pcs', 'other New']],
  [
    'an offer for everybody',
    { ...product, zuduFirstMemberMultiBuyDatas: [] },
    ['offer $35 / 2 pcs'],
    ['offer $35 / 2 pcs', 'other New'],
  ],
  ['no multi-buy price when there is none', { ...product, ...without }, ['offer Badge'], ['other New', 'other Local']],
  ['only a badge', { topPromotion: product.topPromotion }, ['offer Badge'], []],
  ['only a tag', { promotionFirstTag: 'First' }, ['offer First'], []],
])('shows %s, alone or with others', (_, of, alone, several) => {
  const shown = (showsSeveral: boolean) => offerTags(of, showsSeveral).map(({ text, variant }) => `${variant} ${text}`);
  expect([shown(false), shown(true)]).toEqual([alone, several]);
});

it('shows an offer of a suggested product only once', () => {
  const badge = { description: 'Buy 2, get 1 free' };
  const suggestion = {
    zuduFirstMultiBuyDatas: [{ quantity: 3 }],
    topPromotion: { badge },
    promotionFirstTag: badge.description,
  };
  expect(listedTags(suggestion, 'mylist', false)).toEqual([{ text: badge.description, variant: 'offer' }]);
});
