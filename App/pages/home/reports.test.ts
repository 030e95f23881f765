import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { getCurrentCategoryNameEn, sendPromotionAnalyticsEvent } from './reports';
import { transformConfig } from './tabs/homeTabs';

const shown = vi.spyOn(FAEventLogger, 'sendFAViewPromotionEventlog').mockImplementation(() => {});
beforeEach(() => void shown.mockClear());

const page = (...modules: object[]) => [{ configJson: JSON.stringify(modules) }];
const module = (fnkComponentId: string, config: object, rest = {}) => ({ id: 'a', fnkComponentId, config, ...rest });
const link = (label: string) => ({ en: { params: { label, startDate: '20260101', endDate: '0131' } } });

it('reports all promotions of a page in one event, without hero banners and other modules', () => {
  sendPromotionAnalyticsEvent(
    page(
      module('heroBannerModule', { itemList: [{ targetConfigV2: link('Hero') }] }),
      module('rectangleBannerModule', { itemList: [{ targetConfigV2: link('One') }, {}, null] }),
      { id: 'a', fnkComponentId: 'collectionBannerModule', config: null },
      module(
        'storyProductBlockModule',
        { targetConfigV2: link('x'), endDate: 'E' },
        { name: 'Story', startDate: 'S', endDate: '' },
      ),
      module('productModule', { itemList: [{}] }),
    ),
    0,
    'EN',
  );
  expect(shown.mock.calls).toMatchObject([
    [
      [
        { promotion_name: '20260101_0131_one', creative_slot: 'homepage__salesbanner_0' },
        { promotion_name: '__', creative_slot: 'homepage__salesbanner_1' },
        { promotion_name: 'S_E_story', creative_slot: 'homepage__storyproductbanner_0' },
      ],
    ],
  ]);
});

it.each([['[{'], ['[]'], [undefined]])('reports nothing for the page %o', (configJson) => {
  sendPromotionAnalyticsEvent([{ configJson }], 0, 'EN');
  expect(shown).not.toHaveBeenCalled();
});

it.each([
  [{ templetNameV2: '{"en":"Fresh Food"}' }, 'fresh food'],
  [{ templetNameV2: '{', text: { en: 'Fresh' } }, 'fresh'],
  [{}, ''],
])('names the tab %o "%s"', (tab, name) => expect(getCurrentCategoryNameEn([tab], 0)).toBe(name));

const places = (...ids: string[]) => {
  const modules = ids.map((id) => ({ id }));
  transformConfig(modules);
  return modules.map(({ id }) => id.replace('verticalProduct', ''));
};
it('inserts the tabs before the first product list, only once', () => {
  const list = 'verticalProductModule';
  const header = 'verticalProductHeader';
  expect([places('a', list, list), places(header, 'a', list), places('a')]).toEqual([
    ['a', 'Header', 'Module', 'Module'],
    ['Header', 'a', 'Module'],
    ['a'],
  ]);
});
