/*
 * Connects a banner carousel with a row of dots. The carousel reports the index it shows, which
 * highlights a dot, and a tap on a dot asks the carousel through its ref to scroll there. A tap on
 * a banner arrives as an index and is passed on as the banner itself, or dropped if the list has
 * no such entry.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import BannerCarousel, { type BannerCarouselRef } from '@/custom-module/home/carousel/BannerCarousel';
import { inLanguage } from '@/i18n';
import { mediaUrl } from '@/utils/cart/products';

export interface Banner {
  /**
   * May be missing, as in a placeholder. The address then becomes an empty string instead of being
   * left out, so that indices in the carousel still match `itemList`.
   */
  media?: { url?: string };
  altText?: string;
  urlLink?: string;
  /** For a carousel: the IDs of its banners, separated by spaces. */
  banners?: string;
}
interface Props {
  itemList: readonly Banner[];
  itemOnPress: (item: Banner) => void;
  isFocus: boolean;
}

/** Banner carousel with a dot for each banner, which scrolls to it. */
export function CarouselN({ itemList, itemOnPress, isFocus }: Props) {
  // Set by the carousel, not by the dots: after a tap on a dot, the highlight moves once the
  // carousel reports the new index.
  const [active, setActive] = useState(0);
  const carousel = useRef<BannerCarouselRef>(null);
  return (
    <View>
      <BannerCarousel
        ref={carousel}
        carouselData={itemList.map(({ media }) => mediaUrl(media?.url) ?? '')}
        labels={itemList.map(({ altText = '' }) => altText)}
        lang={inLanguage({ en: 'en', zt: 'zt' })}
        itemOnPressFunc={(index) => itemList[index] && itemOnPress(itemList[index])}
        setActiveIndexFunc={setActive}
        isFocused={isFocus}
      />
      {itemList.length > 1 && (
        <View style={styles.dots}>
          {itemList.map((_, index) => (
            <Touchable
              key={index}
              accessibilityLabel={`${index + 1}/${itemList.length}`}
              aria-current={index === active}
              hitSlop={10}
              onPress={() => carousel.current?.scrollToIndex({ index })}
              style={[styles.dot, index === active && styles.active]}
            />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * The active dot keeps its height of 6 but is 29 wide, which turns it into a bar.
 */
const styles = StyleSheet.create({
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 10, marginTop: 8 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: palette.disabled },
  active: { width: 29, backgroundColor: palette.active },
});
