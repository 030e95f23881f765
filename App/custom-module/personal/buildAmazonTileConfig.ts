import { featureColors } from '@/components/theme';
import type { ModuleItem } from '@/services/home/records';
import type { CmsPage } from '@/services/product/pageRecords';

const { viewed, newIn, exclusive, brand } = featureColors.tiles;

/** The available tiles, by the names that the shop's staff use for them. */
const kinds = {
  recently_view: {
    type: 'recently-viewed',
    backgroundColor: viewed,
    destination: 'RecentlyViewed',
    testID: 'amazon-tile-recently-viewed',
  },
  new_in: {
    type: 'new-in',
    backgroundColor: newIn,
    destination: 'ProductListing',
    destinationParams: { categoryCode: 'newIn' },
    testID: 'amazon-tile-new-in',
  },
  exclusive_for_you: { type: 'exclusive-for-you', backgroundColor: exclusive, testID: 'amazon-tile-exclusive-for-you' },
  most_favourite_brand: {
    type: 'favourite-brand',
    backgroundColor: brand,
    destination: 'PromotionBrand',
    testID: 'amazon-tile-favourite-brand',
  },
} as const satisfies Record<string, Kind>;

interface Kind {
  type: 'recently-viewed' | 'new-in' | 'exclusive-for-you' | 'favourite-brand';
  backgroundColor: string;
  /** The page that the tile opens; without one, there is no arrow. */
  destination?: 'RecentlyViewed' | 'ProductListing' | 'PromotionBrand';
  destinationParams?: { categoryCode?: string; brandCode?: string; name?: string };
  testID: string;
}
export interface AmazonTileConfig extends Kind {
  id: string;
  title: string;
  /** For analytics. */
  titleEn: string;
  brandId?: string;
  minimumProducts?: number;
}

/** A tile's component on the tab's CMS page. */
interface TileComponent {
  uid?: string;
  apiCategoryName?: string;
  title?: string;
  brandId?: string;
}

export const tileComponents = ({ components, contentSlots }: CmsPage = {}) =>
  (components?.component ?? contentSlots?.contentSlot?.flatMap((slot) => slot.components?.component ?? [])) as
    | readonly TileComponent[]
    | undefined;

type Title = string | Readonly<Record<string, string | undefined>> | undefined;
function titleIn(title: Title, lang: string) {
  if (typeof title === 'string') return title;
  const translation = Object.entries(title ?? {}).find(([key]) => key.toLowerCase() === lang.toLowerCase());
  return translation?.[1] || title?.en;
}

const isKind = (id: string): id is keyof typeof kinds => Object.hasOwn(kinds, id);

/** The tiles that the shop's staff have chosen, if the tab's CMS page has them as well. */
export const buildAmazonTileConfig = (
  items: readonly ModuleItem[] = [],
  components: readonly TileComponent[] = [],
  lang = 'en',
): AmazonTileConfig[] =>
  items.flatMap((item) => {
    const id = item.apiCategoryName || item.id || '';
    const component = components.find(
      ({ uid, apiCategoryName }) => (item.uid && uid === item.uid) || apiCategoryName === id,
    );
    if (!isKind(id) || !component) return [];
    const kind: Kind = kinds[id];
    const { brandId, title = '' } = component;
    return {
      ...kind,
      id,
      title: titleIn(item.title as Title, lang) || title,
      titleEn: titleIn(item.title as Title, 'en') || title,
      brandId,
      destinationParams: kind.destinationParams ?? (brandId ? { brandCode: brandId } : undefined),
    };
  });
