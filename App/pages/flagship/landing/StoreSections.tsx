/*
 * Puts the sections of a store's page in a fixed order: two carousels, rows of featured brands,
 * own brands and categories, and then the store's blocks. The content arrives ready in the props,
 * except for the products, which each StoreBlock requests for itself. Row handles loading and
 * empty lists for the three rows, so the callers pass their lists without checking them. Each
 * block has its own ModuleBoundary.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { followLink } from '@/components/kit/followLink';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { ModuleBoundary } from '@/custom-module/Module';
import { I18n } from '@/i18n';
import type { StoreCategory } from '@/services/flagship/storeProducts';
import type { BrandRecord } from '@/services/product/searchRecords';
import { mediaUrl } from '@/utils/cart/products';
import type { StoreComponent } from '@/utils/flagship/storePage';
import { StoreMode } from '@/utils/flagship/storeQuery';
import { TestIds, testID } from '@/utils/testIds';
import { CategoryTag } from '../products/FlagshipCategoryTagBar';
import type { StoreContent, StoreId } from '../useFlagshipStore';
import { FlagshipCustomSectionCarousel, FlagshipSquareBannerCarousel } from './Carousel';
import { Section } from './Section';
import { StoreBlock } from './StoreBlock';

/**
 * Undefined and empty items mean different things. Undefined keeps the title above a blank row 44
 * high, so that the sections below don't move when the items arrive, while an empty list removes
 * the row.
 */
interface RowProps<Item> {
  title: string;
  /** Undefined while they are loading. */
  items?: readonly Item[];
  /**
   * Called directly by map, so the element that it returns must carry its own key.
   */
  renderItem: (item: Item) => React.ReactNode;
  /**
   * Whether nothing in the row can be pressed. The row itself can then be focused, so that the arrow keys scroll it.
   */
  isStatic?: boolean;
}
/** An empty row is hidden, with its title. */
const Row = <Item,>({ title, items, renderItem, isStatic = false }: RowProps<Item>) =>
  items?.length !== 0 && (
    <Section title={title}>
      <ScrollView
        horizontal
        tabIndex={isStatic ? 0 : undefined}
        showsHorizontalScrollIndicator={false}
        style={styles.rows}
        contentContainerStyle={[styles.row, !items && styles.awaited]}
      >
        {items?.map(renderItem)}
      </ScrollView>
    </Section>
  );

/**
 * These images can't be pressed, which is why their row is marked as static. The label falls back
 * to the name if there is no title.
 */
const renderFeatured = ({ uid, picture, title, name }: StoreComponent) => (
  <View key={uid} style={styles.featured}>
    <Image
      accessibilityLabel={title ?? name}
      source={{ uri: mediaUrl(picture) }}
      resizeMode="cover"
      style={styles.fill}
    />
  </View>
);
/**
 * The brand's URL comes first, and an empty one also falls through to the search query. The query
 * is used only if it is a string, since a record can hold another type there and followLink needs
 * a link.
 */
const renderLogo = ({ code, name, smallLogo, brandUrl, searchQuery }: BrandRecord) => (
  <Touchable
    {...testID(TestIds.btnFlagshipstoreFlagshipstorelandingtabPressable1)}
    key={code}
    role="link"
    accessibilityLabel={name}
    onPress={() => followLink(brandUrl || (typeof searchQuery === 'string' ? searchQuery : undefined))}
    style={styles.brand}
  >
    <Image source={{ uri: mediaUrl(smallLogo?.url) }} resizeMode="contain" style={styles.fill} />
  </Touchable>
);

interface Props extends StoreId {
  /**
   * Brands without a logo URL are filtered out before they reach their row. If none has a logo,
   * the row gets an empty list and disappears with its title.
   */
  content: StoreContent;
  /** Undefined while they are loading. */
  categories?: readonly StoreCategory[];
  /**
   * Gets the whole category, not just its code.
   */
  openCategory: (category: StoreCategory) => void;
  /** The destination of the cart, which the available products depend on. */
  destination?: string;
}

/** The sections of a store's page below its header. Empty ones take no space. */
export function StoreSections({ storeCode, storeMode, content, categories, openCategory, destination }: Props) {
  // The titles for own brands and categories exist in two wordings, one for flagship stores and
  // one for every other mode. The title for featured brands is the same in both.
  const textPrefix = storeMode === StoreMode.FlagshipStore ? 'flagshipStore' : 'sellerCenter';
  return (
    <View style={styles.sections}>
      {content.strip.length > 0 && <FlagshipCustomSectionCarousel customSectionComponent={content.strip} />}
      {content.squares.length > 0 && <FlagshipSquareBannerCarousel squareBannerComponent={content.squares} />}
      <Row
        title={I18n.t('flagshipStore.landingFeaturedBrands')}
        items={content.featured}
        renderItem={renderFeatured}
        isStatic
      />
      <Row
        title={I18n.t(`${textPrefix}.landingOwnBrands`)}
        items={content.brands.filter(({ smallLogo }) => smallLogo?.url)}
        renderItem={renderLogo}
      />
      <Row
        title={I18n.t(`${textPrefix}.landingCategories`)}
        items={categories}
        renderItem={(category) => (
          <CategoryTag key={category.code} category={category} onPress={() => openCategory(category)} />
        )}
      />
      {content.blocks.map((block, index) => (
        <ModuleBoundary key={index} item={{ id: block.typeCode ?? '', config: block }}>
          <StoreBlock block={block} storeCode={storeCode} destination={destination} />
        </ModuleBoundary>
      ))}
    </View>
  );
}

/**
 * The row's padding of 6 and the negative margin of 6 cancel out, so the larger touch area doesn't
 * widen the space around a row. The awaited height of 44 is a chip's 32 plus that padding above
 * and below. Without flexGrow: 0 a ScrollView could also grow into free height.
 */
const styles = StyleSheet.create({
  sections: { gap: 24, paddingVertical: 16 },
  // The touch target of a chip is taller than the chip, and the row would cut it off.
  rows: { flexGrow: 0, marginVertical: -6 },
  row: { gap: 8, paddingVertical: 6, paddingHorizontal: 10 },
  // As tall as a category's chip.
  awaited: { height: 44 },
  fill: { width: '100%', height: '100%' },
  featured: { width: 200, height: 110, overflow: 'hidden', borderRadius: 12, backgroundColor: palette.card },
  brand: {
    width: 108,
    height: 72,
    padding: 8,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
});
