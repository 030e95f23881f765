/*
 * Registers the routes for editable content on the two hosts: tabs, promotions, texts and
 * advertisements on the app's host, components and pages on the commerce host, and banner images
 * on both. Tabs go out through `tabRecord`, which expands their modules and packs them as a JSON
 * string. A cookie that is read on each request decides between the usual tabs and the showroom,
 * so no choice is stored here. The two content routes of the commerce host call `next` when they
 * find nothing, so that later routes can answer.
 */
import type { Context } from 'hono';
import { getCookie } from 'hono/cookie';
import { APP_SCHEMA, K7_SCHEMA, WP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { readEncrypted } from '../encrypted';
import { inLanguage, languageOf } from '../language';
import { shopOriginFor, withShopOrigin } from '../origins';
import { iconPath } from '../product/media';
import { advertisementsIn } from './advertisements';
import data from './data.json';
import { expandModuleSettings, moduleRecord } from './expand';
import { componentRecord, pageRecord } from './pages';
import { bannerImageRoutes } from './pictures';
import { showroom, tabs, type Tab } from './tabs';
import texts from './texts.json';

const isShowroom = (c: Context) => getCookie(c, 'sandbox-home') === 'showroom';
/**
 * The decorated home page and the default page of "/cms/pages" both use this, so that the tabs and
 * the first page's components come from the same list.
 */
const tabsFor = (c: Context) => (isShowroom(c) ? showroom : tabs);

/** Content that the shop's staff edit: the home page, other pages, texts and the shop's own advertisements. */
export function homeRoutes({ app, commerce }: Hosts) {
  for (const host of [app, commerce]) bannerImageRoutes(host);

  const decorated = app.basePath(WP_SCHEMA);
  decorated.get('/decorateCategory/:key', (c) =>
    c.json({
      success: true,
      data: {
        homepage: tabsFor(c).map(tabRecord),
        promotionButton: { configJson: quickLinks },
        quickLink: { configJson: quickLinks },
        quickLinkGroupTypeList: data.quickLinkGroups.map(({ id, EN, ZT }, index) => ({
          id,
          sequence: index + 1,
          details: [
            { languageKey: 'en', value: EN },
            { languageKey: 'zh_HK', value: ZT },
          ],
        })),
      },
    }),
  );
  // The promotions page, where modules have to work without the home page's props.
  decorated.get('/decorate/promotion', (c) => {
    // The showroom puts the modules of all its tabs on this one page.
    const modules = isShowroom(c) ? showroom.flatMap((tab) => tab.modules) : data.promotions;
    return c.json({ success: true, data: [{ configJson: JSON.stringify(modules.map(moduleRecord)) }] });
  });

  const backEnd = app.basePath(APP_SCHEMA);
  backEnd.get('/advertisement/list', (c) =>
    c.json({ data: advertisementsIn(languageOf(c), new URL(c.req.url).origin) }),
  );
  backEnd.get('/staticContent/list', (c) =>
    c.json({ data: withShopOrigin(inLanguage(texts, languageOf(c)), shopOriginFor(c)) }),
  );
  backEnd.post('/media/mp4VideoToTs/convert', async (c) => {
    // No conversion takes place: the video's own URL is returned as the result.
    const { videoUrl } = await readEncrypted<{ videoUrl: string }>(c);
    return c.json({ data: { tsUrl: videoUrl } });
  });
  backEnd.get('/appSplash/list', (c) => c.json({ data: [{ iconKey: 'default' }] }));

  const shop = commerce.basePath(K7_SCHEMA);
  shop.get('/cms/components', (c, next) => {
    const ids = (c.req.query('componentIds') ?? '').split(',');
    // Unknown ids are dropped, so the answer may hold fewer components than were requested. Only
    // when none is left does the request go on to the next route.
    const component = ids.flatMap((id) => componentRecord(id, languageOf(c)) ?? []);
    return component.length > 0
      ? Promise.resolve(c.json(withShopOrigin({ component }, new URL(c.req.url).origin)))
      : next();
  });
  // The pages of categories and products have their own routes.
  shop.get('/cms/pages', (c, next) => {
    // A request without a page type counts as one for a content page. Other types make `page`
    // false and are passed on, as are unknown labels.
    const { pageType = 'ContentPage', pageLabelOrId } = c.req.query();
    const page = pageType === 'ContentPage' && pageRecord(pageLabelOrId, languageOf(c), tabsFor(c)[0]);
    return page ? Promise.resolve(c.json(page)) : next();
  });
  shop.get('/products/onlinePromotion/PromotionPage-Featured', (c) => c.json([]));
}

/**
 * Gives the same names in several forms: plain English, a JSON string and an object. `quickLinks`
 * calls this while the module loads, so it has to be defined above that constant.
 */
const tabNames = ({ EN, ZT, art }: Pick<Tab, 'EN' | 'ZT' | 'art'>) => ({
  templetName: EN,
  templetNameV2: JSON.stringify({ en: EN, zt: ZT }),
  text: { en: EN, zt: ZT },
  tabIcon: JSON.stringify({ en: iconPath(art), zt: iconPath(art) }),
});

/**
 * Ids start at 1 and follow the tab's place in the list, so moving a tab changes its id.
 */
const tabRecord = (tab: Tab, index: number) => ({
  id: index + 1,
  configKey: 'categoryHome',
  ...tabNames(tab),
  pageLabelOrId: tab.page,
  categoryCode: tab.category,
  selectedColor: tab.colour,
  simpleSelectedColor: tab.colour,
  configJson: JSON.stringify(tab.modules.map(moduleRecord)),
});

/** Links that are shown among the tabs. */
const quickLinks = JSON.stringify([
  {
    id: 'quickLinkButtonModule',
    config: {
      itemList: data.quickLinks.map(({ uid, changed, link, ...words }) => ({
        uid,
        modifiedTime: changed,
        ...tabNames(words),
        ...(expandModuleSettings({ art: words.art, text: words, link }) as object),
      })),
    },
  },
]);
