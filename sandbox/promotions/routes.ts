import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { bannerPath, bannerHeadline } from '../home/expand';
import { inLanguage, languageOf, type Language } from '../language';
import pages from './pages.json';

interface Component {
  typeCode?: string;
  /** The name of a banner, instead of an image URL. */
  banner?: string;
  [field: string]: unknown;
}
interface Page {
  EN: string;
  ZT: string;
  slots: Readonly<Record<string, readonly Component[]>>;
}

const record = ({ banner, ...fields }: Component, language: Language): object => ({
  ...(inLanguage(fields, language) as object),
  ...(banner && { media: { url: bannerPath(banner, language) }, altText: bannerHeadline(banner, language) }),
});

const pageRecord = (template: string, page: Page, language: Language) => ({
  template,
  title: page[language],
  contentSlots: {
    contentSlot: Object.entries(page.slots).map(([position, components]) => ({
      position,
      slotId: position,
      components: { component: components.map((component) => record(component, language)) },
    })),
  },
});

/** Pages that editors have put together, for a single brand or theme with its products, or for several brands. */
export function promotionPageRoutes({ commerce }: Hosts) {
  const shop = commerce.basePath(K7_SCHEMA);
  const singlePages = new Map<string, Page>(Object.entries(pages.single));
  const multiple = new Map<string, Page>(Object.entries(pages.multiple));
  shop.get('/cms/pages', (c, next) => {
    const { pageType, code = '', pageLabelOrId = '' } = c.req.query();
    const page = pageType === 'CategoryPage' ? singlePages.get(code) : multiple.get(pageLabelOrId);
    const kind = page === singlePages.get(code) ? 'SingleBrand' : 'MultipleBrand';
    if (page) return Promise.resolve(c.json(pageRecord(`k7Promotion${kind}PageTemplate`, page, languageOf(c))));
    // Every brand's page has a banner that links to another page.
    if (pageLabelOrId.startsWith('/all-brands/b/')) {
      const slots = { PLPHeaderBanner: [{ urlLink: '/mp/brand-week' }] };
      return Promise.resolve(c.json(pageRecord('', { EN: '', ZT: '', slots }, languageOf(c))));
    }
    if (!pageLabelOrId.startsWith('/mp/')) return next();
    return Promise.resolve(c.json({ errors: [{ type: 'CMSItemNotFoundError', message: 'No such page' }] }, 404));
  });
  const components = new Map<string, Component>(Object.entries(pages.components));
  shop.get('/cms/components', (c, next) => {
    const ids = (c.req.query('componentIds') ?? '').split(',');
    const found = ids.map((id) => components.get(id)).filter((one) => one !== undefined);
    if (found.length === 0) return next();
    return Promise.resolve(c.json({ component: found.map((one) => record(one, languageOf(c))) }));
  });
}
