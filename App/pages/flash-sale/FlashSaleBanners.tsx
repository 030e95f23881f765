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

/** Opens the page. Its clock runs to the end of what the banner announces. */
export function FlashSaleMainBanner({ contentSlot: { mediaForMobile, endDate }, activeFlashSale }: Props) {
  const { width } = useWindowDimensions();
  return (
    <ImageBackground
      source={{ uri: hybrisSwiperModuleSize(mediaForMobile?.url) }}
      style={{ width, height: (width * 207) / 375 }}
    >
      {!!endDate && (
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
  const { width } = useWindowDimensions();
  const url = scrolling ? MessageCatalog.getMessage('FLASH_SALE_CONTENT_BANNER') : contentSlot.media?.url;
  return (
    <ImageBackground
      source={{ uri: hybrisSwiperModuleSize(url) }}
      style={{ width, height: width * (scrolling ? 200 / 1500 : 360 / 1440) }}
    >
      {scrolling && (
        <View style={styles.corner}>
          <FlashSaleCountDown viewType={CountdownViewType.Plain} endDate={endDate} activeFlashSale={activeFlashSale} />
        </View>
      )}
    </ImageBackground>
  );
}

const styles = StyleSheet.create({ corner: { position: 'absolute', right: 10, bottom: 10 } });
