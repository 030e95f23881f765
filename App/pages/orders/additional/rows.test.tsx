import { expect, it } from 'vitest';
import type { CartWsDTO } from '@/services/cart/records';
import type { Product } from '@/services/product/records';
import '../../../../tests/app';
import { entryTags } from './entryTags';
import { sortedSlides } from './openProductGallery';

const home = { deliveryMode: { type: 'HOME' } };
const store = { deliveryMode: { type: 'PICKUP_IN_STORE' } };
const three = { quantity: 3, totalDiscountedPrice: { value: 50 } };
const forMembers = { quantity: 3, totalDiscountedPrice: { value: 40 } };
const badge = { topPromotion: { badge: { description: 'New' } } };
const onlyHome = { zuduSupportedDeliveryMethod: ['HomeDelivery'] };

it.each<[string, string[], Product, CartWsDTO, boolean]>([
  ['that it can’t be collected', ['Home delivery only'], { ...onlyHome, ...badge }, store, true],
  ['its multi-buy price', ['$50 / 3 pcs'], { ...onlyHome, zuduFirstMultiBuyDatas: [three], ...badge }, home, true],
  [
    'its multi-buy price for members',
    ['$40 / 3 pcs'],
    { zuduFirstMemberMultiBuyDatas: [forMembers], ...badge },
    home,
    true,
  ],
  [
    'its best offer',
    ['New'],
    { zuduFirstMultiBuyDatas: [{ totalDiscountedPrice: { value: 0 } }], ...badge },
    home,
    true,
  ],
  ['its applied promotions', ['Special price'], { promotionFirstTag: 'Two for one' }, home, true],
  ['nothing', [], {}, home, false],
])('a line shows %s', (_, tags, product, cart, showsPromotions) => {
  expect(entryTags({ product, appliedPromotions: [{ message: 'Special price' }, {}] }, cart, showsPromotions)).toEqual(
    tags,
  );
});

it('shows the front of a product first', () => {
  const picture = (galleryIndex: number, url: string, qualifier?: string) => ({
    imageType: 'GALLERY',
    galleryIndex,
    url,
    qualifier,
  });
  const pictures = [
    picture(0, 'recipe', 'serving'),
    picture(2, 'back', 'BP_back'),
    picture(3, 'front', 'x-front'),
    picture(1, 'plain'),
  ];
  expect(sortedSlides(pictures).map(({ url }) => url)).toEqual(['front', 'plain', 'back', 'recipe']);
});
