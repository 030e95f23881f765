import { StyleSheet, useWindowDimensions, View } from 'react-native';
import FlashSaleCountDown, { CountdownViewType } from '@/components/kit/FlashSaleCountDown';
import { ImageBackground } from '@/components/kit/image';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { hybrisSwiperModuleSize } from '@/utils/CardImageUrlHelpers';
import type { FlashSaleSlotComponent } from './FlashSaleLandingHelpers';

interface Props {
  contentSlot: FlashSaleSlotComponent;
  activeFlashSale: boolean;
}

/** The maximum share of the window's height for a banner, so that some products are visible, too. */
const HEIGHT_SHARE = 0.4;

function useBannerSize(ratio: number) {
  const window = useWindowDimensions();
  const width = Math.min(window.width, HEIGHT_SHARE * window.height * ratio);
  return { alignSelf: 'center', width, height: width / ratio } as const;
}

interface MainProps extends Props {
  /** Whether the start and end of the sale have loaded. */
  isKnown: boolean;
}

/** The banner at the top of the page, with a countdown to its `endDate`. */
export function FlashSaleMainBanner({ contentSlot: { mediaForMobile, endDate }, activeFlashSale, isKnown }: MainProps) {
  return (
    <ImageBackground source={{ uri: hybrisSwiperModuleSize(mediaForMobile?.url) }} style={useBannerSize(375 / 207)}>
      {isKnown && !!endDate && (
        <View style={styles.corner}>
          <FlashSaleCountDown viewType={CountdownViewType.Corner} endDate={endDate} activeFlashSale={activeFlashSale} />
        </View>
      )}
    </ImageBackground>
  );
}

interface ContentProps extends Props {
  scrolling?: boolean;
  endDate?: string;
}

/** A banner that shrinks to a bar with the sale's countdown when the page has been scrolled down. */
export function FlashSaleContentBanner({ contentSlot, activeFlashSale, scrolling = false, endDate }: ContentProps) {
  const url = scrolling ? MessageCatalog.getMessage('FLASH_SALE_CONTENT_BANNER') : contentSlot.media?.url;
  return (
    <ImageBackground
      source={{ uri: hybrisSwiperModuleSize(url) }}
      style={useBannerSize(scrolling ? 1500 / 200 : 1440 / 360)}
    >
      {scrolling && !!endDate && (
        <View style={styles.corner}>
          <FlashSaleCountDown viewType={CountdownViewType.Plain} endDate={endDate} activeFlashSale={activeFlashSale} />
        </View>
      )}
    </ImageBackground>
  );
}

const styles = StyleSheet.create({ corner: { position: 'absolute', right: 10, bottom: 10 } });
