/*
 * Builds the commerce platform's content records: whole pages by label, and single components by
 * uid. `pageRecord` chooses between the special pages and the tabs, and `slot` gives their parts a
 * common shape. `componentRecord` looks in the data file first and then tries the uid as a bundle
 * code. Both return undefined for something unknown, which lets the caller pass the request on.
 */
import { localTime, midnight } from '../clock';
import expressKeywords from '../express/keywords.json';
import { inLanguage, type Language } from '../language';
import { bundlePrice } from '../product/bundles';
import { moneyRecord } from '../product/record';
import { campaignPopupPage } from './advertisements';
import data from './data.json';
import { bannerPath, bannerHeadline } from './expand';
import flashSale from './flashSale.json';
import { showroom, tabs } from './tabs';

/**
 * Components are rest arguments, so `component` is an array even when there is one or none.
 */
const slot = (position: string, ...component: unknown[]) => ({
  position,
  slotId: position,
  components: { component },
});

function bundleRecord(code: string, language: Language) {
  const { before, now } = bundlePrice(code);
  // Without a price before the discount there is no bundle to show, and the uid counts as unknown.
  if (!before) return undefined;
  return {
    uid: code,
    bundleCode: code,
    media: { url: bannerPath(code, 'set') },
    description: bannerHeadline(code, language),
    originalPrice: moneyRecord(before).formattedValue,
    discountPrice: moneyRecord(now).formattedValue,
  };
}

export function componentRecord(uid: string, language: Language) {
  const component = data.components.find((one) => one.uid === uid);
  if (!component) return bundleRecord(uid, language);
  // `banner` is taken out because it is only a name; the answer carries the image's path instead.
  // The dates and `media` come after the spread, so they replace fields of the same name.
  const { banner, ...fields } = component;
  return {
    ...(inLanguage(fields, language) as object),
    startDate: localTime(midnight(-7)),
    endDate: localTime(midnight(7)),
    media: { url: bannerPath(banner, language) },
  };
}

/**
 * Gives one string with spaces between the codes: ["12", "34"] becomes "BP_12 BP_34".
 */
const toProductCodes = (list: readonly string[]) => list.map((code) => `BP_${code}`).join(' ');

const flashSalePage = (language: Language) => ({
  template: 'FlashSaleLandingPageTemplate',
  contentSlots: {
    contentSlot: [
      slot('FlashSaleMainBanner', {
        mediaForMobile: { url: bannerPath(flashSale.banner, language) },
        endDate: localTime(midnight(1)),
      }),
      slot('FlashSaleFeaturedProductContent', { content: flashSale.header[language] }),
      slot('FeaturedFlashSaleProductCarousel', { productCodes: toProductCodes(flashSale.featured) }),
      slot('FlashSaleContentBanner', { media: { url: bannerPath(flashSale.bannerOfLists, language) } }),
      slot(
        'FlashSaleProductCarousel',
        ...flashSale.lists.map(({ title, products, categories }) => ({
          title: title[language],
          productCodes: toProductCodes(products),
          categoryCodes: categories.join(' '),
        })),
      ),
    ],
  },
});

const couponPage = (language: Language) => ({
  template: 'GrabCouponPageTemplate',
  contentSlots: {
    contentSlot: [
      slot('GrabCouponFeaturedBanner', { media: { url: bannerPath('coupons', language) } }),
      slot('GrabCouponFeaturedBannerCarousel', { banners: 'CouponBannerMembers CouponBannerHotpot' }),
    ],
  },
});

/**
 * A page by its label. Without a label, it is the first tab's page, which also contains the recommended search
 * keywords.
 */
export function pageRecord(label: string | undefined, language: Language, first = tabs[0]) {
  // These labels are compared before the tabs, so a tab whose `page` is one of them would never be
  // reached.
  if (label === '/flash-sales') return flashSalePage(language);
  if (label === '/grab-coupon') return couponPage(language);
  if (label === 'web3-homepage') return campaignPopupPage(language);
  // An empty label counts as none and gives `first`. Otherwise both lists are searched whichever
  // of them the visitor sees, and `tabs` wins if they share a label.
  const tab = label ? [...tabs, ...showroom].find(({ page }) => page === label) : first;
  if (!tab) return undefined;
  const keywordsIn = (name: string, list: typeof expressKeywords) =>
    slot(name, ...list.map(({ link, ...words }) => ({ linkName: words[language], url: link })));
  // The keyword slots depend on the label, not on the tab: the first tab's page lacks them when it
  // is requested by its label.
  return {
    title: tab[language],
    contentSlots: {
      contentSlot: [
        ...(label
          ? []
          : [keywordsIn('HotKeywordItemSlot', data.hotKeywords), keywordsIn('HdeHotKeywordItemSlot', expressKeywords)]),
        slot('PromotionDayReminderSlot', inLanguage(data.reminder, language)),
        slot('HomeContentSlot', ...tab.components.map((component) => inLanguage(component, language))),
      ],
    },
  };
}
