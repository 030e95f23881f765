/*
 * Shows one block of a store's page: a picture that may be a link, and a row of products requested
 * by the codes in the block. Once the destination is known, useAnswer runs the request, and its
 * answer and state decide between placeholder, products and nothing. The title is shown once, on
 * the picture if there is one and otherwise as the section's heading.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { followLink } from '@/components/kit/followLink';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { ProductPlaceholder } from '@/components/product/row/ProductPlaceholder';
import { ProductCardRow } from '@/components/product/row/ProductRow';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { getBrandPromotionBannersProducts } from '@/services/flagship/storeProducts';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import { mediaUrl } from '@/utils/cart/products';
import type { StoreComponent } from '@/utils/flagship/storePage';
import { TestIds, testID } from '@/utils/testIds';
import { Section } from './Section';

/**
 * Shared by the placeholder and the product row, so that the page doesn't jump when the products
 * arrive.
 */
const CARD = { width: 122, minHeight: 292, imageSize: 102 };

interface Props {
  block: StoreComponent;
  storeCode: string;
  /** The destination of the cart. Products are requested only once it is known. */
  destination?: string;
}

/** An image and the products that it advertises. Takes no space if there is neither. */
export function StoreBlock({ block, storeCode, destination }: Props) {
  const { title, picture, searchQuery, brandUrl, ...named } = block;
  // The search query wins over the brand's URL. Without either, the picture is disabled and has
  // the role of an image.
  const link = searchQuery ?? brandUrl;
  const { productCodes, orderedProductCodes, categoryCodes } = named;
  // The key names the products by store and codes. Missing codes become empty but keep their
  // place: store "s1" with only category "c9" gives "s1|||c9", which can't be confused with a
  // product code "c9". The destination is not in the key but in refreshKey, so a new destination
  // keeps the same key.
  const { answer, state } = useAnswer({
    key:
      destination === undefined ? undefined : [storeCode, productCodes, orderedProductCodes, categoryCodes].join('|'),
    refreshKey: destination,
    isPublic: true,
    // The records are normalized here, so the answer already has the form that the product row
    // takes.
    request: async () =>
      normalizeSearchResult({ products: await getBrandPromotionBannersProducts(block, storeCode) }).products,
  });
  const products = answer ?? [];
  // A block without any codes has no products to wait for, so it shows no placeholder while
  // loading.
  const isAwaited = !answer && state === 'loading' && Boolean(productCodes ?? orderedProductCodes ?? categoryCodes);
  // While products are awaited the block must stay, or the placeholder would never be seen.
  if (!picture && !isAwaited && products.length === 0) return null;
  // Identifies the row in its list data: the title "Tea" gives "Flagship_Tea". Without a title
  // there is no such name.
  const list = title && `Flagship_${title}`;
  return (
    <Section title={picture ? undefined : title}>
      {!!picture && (
        <Touchable
          {...testID(TestIds.btnFlagshipstoreFlagshipstorelandingtabPressable3)}
          role={link ? 'link' : 'img'}
          accessibilityLabel={title}
          disabled={!link}
          onPress={() => followLink(link, 'PLP')}
          style={styles.banner}
        >
          <Image source={{ uri: mediaUrl(picture) }} resizeMode="cover" style={StyleSheet.absoluteFill} />
          {!!(title || link) && (
            <View style={styles.caption}>
              <Text numberOfLines={2} style={styles.title}>
                {title}
              </Text>
              {!!link && <ArrowForWard thin type="min" color={palette.onDark} />}
            </View>
          )}
        </Touchable>
      )}
      {isAwaited && <ProductPlaceholder card={CARD} />}
      {products.length > 0 && (
        <ProductCardRow
          products={products}
          card={CARD}
          inset={10}
          itemListData={{ item_list_id: list, item_list_name: list }}
        />
      )}
    </Section>
  );
}

/**
 * The banner aligns its content to the bottom, where the caption lies over the picture. The
 * caption's title takes the free width even if it is empty, which keeps the arrow at the right.
 */
const styles = StyleSheet.create({
  banner: {
    height: 132,
    justifyContent: 'flex-end',
    marginHorizontal: 10,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  caption: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 12,
    backgroundColor: blackAlpha(0.5),
  },
  title: { ...textStyles.subheading, flex: 1, color: palette.onDark },
});
