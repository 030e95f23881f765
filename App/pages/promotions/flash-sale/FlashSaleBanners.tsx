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

/** The most of the window's height that a banner takes: the products are to be in sight as well. */
const SHARE = 0.4;

function useBannerSize(ratio: number) {
  const window = useWindowDimensions();
  const width = Math.min(window.width, SHARE * window.height * ratio);
  return { alignSelf: 'center', width, height: width / ratio } as const;
}

interface MainProps extends Props {
  /** The sale's times have arrived, so we know whether it runs. */
  isKnown: boolean;
}

/** Opens the page. Its clock runs to the end of what the banner announces. */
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

/** A banner that shrinks to a bar with the sale's clock while the shopper is further down. */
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
