/*
 * Draws promotion banners that open their link when pressed, either one picture in a centred
 * column or a row of smaller ones. The single banner has its picture and link in its own record.
 * The row's record only names its members, so they are loaded through `useCmsComponents` first and
 * nothing appears until they arrive.
 */
import { StyleSheet } from 'react-native';
import { followLink } from '@/components/kit/followLink';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { HorizontalGoodsList } from '@/components/product/row/HorizontalGoodsList';
import { centeredColumn } from '@/components/theme/windowLayout';
import type { PromotionComponent } from '@/services/promotions/records';
import { useCmsComponents } from './useCmsComponents';

interface Props {
  data: PromotionComponent;
}
/**
 * An empty `altText` is still a string and is kept; the title stands in only when `altText` is not
 * a string.
 */
const labelOf = ({ altText, title }: PromotionComponent) => (typeof altText === 'string' ? altText : title);

/** A banner as wide as the page. */
export function K7BannerComponent({ data }: Props) {
  const { media, urlLink } = data;
  // A banner without a picture takes up no space, whereas one without a link is still drawn but
  // cannot be pressed.
  if (!media?.url) return null;
  return (
    <Touchable
      role="link"
      accessibilityLabel={labelOf(data)}
      disabled={!urlLink}
      onPress={() => followLink(urlLink)}
      style={styles.banner}
    >
      <Image source={{ uri: media.url }} resizeMode="contain" style={styles.picture} />
    </Touchable>
  );
}

/**
 * The height follows from width and ratio: 103 / (147 / 170) is about 119, and 347 / (39 / 16)
 * about 142. The keys are also the permitted values of `mode`.
 */
const SHAPES = {
  PromoMultipleBrandProductCategorySlot: { width: 103, aspectRatio: 147 / 170 },
  PromoMultipleBrandMiniBannerSlot: { width: 347, aspectRatio: 39 / 16 },
};

/** Several banners in one row: category tiles, or small banners. */
export function K7BannerCollectionComponent({ data, mode }: Props & { mode: keyof typeof SHAPES }) {
  // Members of another type or without a picture are dropped here, so they leave no gap in the
  // row.
  const banners = useCmsComponents(data.banners).filter(
    ({ typeCode, media }) => typeCode === 'K7BannerComponent' && media?.url,
  );
  if (banners.length === 0) return null;
  return (
    <HorizontalGoodsList
      data={banners}
      contentContainerStyle={styles.row}
      renderItem={({ item }) => (
        <Touchable
          role="link"
          accessibilityLabel={labelOf(item)}
          disabled={!item.urlLink}
          onPress={() => followLink(item.urlLink)}
        >
          <Image source={{ uri: item.media?.url }} style={[styles.member, SHAPES[mode]]} />
        </Touchable>
      )}
    />
  );
}

const styles = StyleSheet.create({
  banner: { ...centeredColumn, paddingHorizontal: 10 },
  picture: { width: '100%', aspectRatio: 356 / 165, borderRadius: 8 },
  row: { paddingHorizontal: 10 },
  member: { borderRadius: 8 },
});
