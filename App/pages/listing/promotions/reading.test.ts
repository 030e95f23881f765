import { expect, it } from 'vitest';
import { readPromotionLink } from './promotionLink';
import { readTopics } from './topics';

const SHOP = 'https://shop.example/en';

it.each([
  [`${SHOP}/sp/hot_pot-7?utm=/mp/x`, { code: 'hot_pot-7', isSingle: true }],
  [`${SHOP}/mp/old/mp/brand-week?utm=1#top`, { code: '/mp/brand-week', isSingle: false }],
  [`${SHOP}/mp/%E6%98%A5`, { code: '/mp/春', isSingle: false }],
  [`${SHOP}/mp/%2Fmp%2Fspring`, { code: '/mp/spring', isSingle: false }],
  [`${SHOP}/mp/100%`, { code: '/mp/100%', isSingle: false }],
  [`${SHOP}/mp`, undefined],
  [undefined, undefined],
])('reads the promotion in %s', (url, found) => expect(readPromotionLink(url)).toEqual(found));

it('leaves out topics that cannot be read or have no name', () => {
  const title = { en: 'Tea' };
  const topics = [
    { queryStr: '[{"id":"T1","name":"BRD"}]', title },
    { queryStr: '[{"id":7}]', title },
    { queryStr: '[]', title },
    { queryStr: '{', title },
    { title },
    { queryStr: '[{"id":"T2"}]', title: { zt: '茶' } },
  ];
  expect(readTopics({ topics }, 'en')).toEqual([
    { topicId: 'T1', type: 'Brand', title: 'Tea' },
    { topicId: '7', type: 'Cat', title: 'Tea' },
  ]);
});
