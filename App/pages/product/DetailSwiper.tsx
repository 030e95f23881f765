/*
 * Shows the pictures and videos of a product in a looping pager, with a slide counter, a note and
 * the product's marks. The image list becomes slides, the pager reports its position back for the
 * counter, and a tap on a slide opens the enlarged view with the whole list. A feature flag
 * decides whether counter and marks lie on top of the picture or in a row below it. The countdown
 * of a flash sale, or an empty strip in its place, comes last.
 */
import { useIsFocused } from '@react-navigation/native';
import { memo, useContext, useMemo, useRef, useState } from 'react';
import { Platform, StyleSheet, Text, View, type GestureResponderEvent } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { InViewContext } from '@/components/home/InViewContext';
import FlashSaleCountDown from '@/components/kit/FlashSaleCountDown';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import {
  getDetailSwiperImageSize,
  isTapGesture,
  slidesOf,
  type Slide,
} from '@/components/product-page/pictures/slides';
import { Pager } from '@/components/shell/Pager';
import { palette, featureColors, textStyles, whiteAlpha } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { GoodsDetail, ProductImage } from '@/services/product/records';
import type { FlashSaleDetail } from '@/services/promotions/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import type { ProductMark } from '@/utils/product/marks';
import { getPDPBrandName, getPDPProductName } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';
import DetailIcon from './header/DetailIcon';
import { ToolTip } from './header/ToolTip';

interface Props {
  dataList?: readonly ProductImage[];
  /** Provides the name of the images and the product's marks. */
  data: GoodsDetail;
  itemCode?: string;
  /** The product has not loaded yet. */
  isPending?: boolean;
  /** Hides the note that the photos are for reference only, and disables the enlarged view. */
  noLogo?: boolean;
  activeFlashSale?: boolean;
  flashSaleDetail?: FlashSaleDetail;
}

const SLIDE_DURATION = 4000;
/** Distance between two marks. */
const MARK_STEP = 40;

const addressOf = (path: string) => goodCardSize(path) || '';

interface SlideProps {
  slide: Slide;
  size: number;
  name: string;
  disabled?: boolean;
  open: () => void;
}

function SlideView({ slide, size, name, disabled, open }: SlideProps) {
  // Kept in a ref, because storing the start of a touch must not render the slide again in the
  // middle of the gesture.
  const start = useRef<GestureResponderEvent['nativeEvent']>(undefined);
  const { url, videoUrl } = slide;
  return (
    <Touchable
      {...testID(
        videoUrl
          ? TestIds.btnProductdetailDetailswiperTouchableOpacity1
          : TestIds.btnProductdetailDetailswiperTouchableOpacity2,
      )}
      accessibilityLabel={name}
      disabled={disabled}
      pressedOpacity={0.7}
      onPressIn={({ nativeEvent }) => {
        // Remembered for onPress, which compares it with the end of the touch. Without that
        // comparison, a swipe that ends on the slide could open the enlarged view.
        start.current = nativeEvent;
      }}
      onPress={({ nativeEvent }) => isTapGesture(start.current, nativeEvent) && open()}
      style={styles.slide}
    >
      <Image
        source={{ uri: addressOf(url) }}
        defaultSource={Images.defaultProductImage}
        resizeMode="contain"
        accessibilityIgnoresInvertColors
        // Browsers would render the image on top of the focus ring.
        style={{ width: size, height: size, zIndex: Platform.OS === 'web' ? -1 : undefined }}
      />
      {videoUrl && <Image source={Images.ic_video} style={styles.video} />}
    </Touchable>
  );
}

/** The marks in a row, with a tooltip for the tapped one. */
function ExplainedMarks({ data }: { data: GoodsDetail }) {
  // Holds one mark at most. Tapping the same index again clears it, and another index replaces it.
  // The tooltip is shifted to line up with its mark: index 2 gives a margin of 2 × 40 = 80.
  const [tappedMark, setTappedMark] = useState<{ mark: ProductMark; index: number }>();
  return (
    <View style={styles.row}>
      <DetailIcon
        data={data}
        toggleIconPopover={(next) => setTappedMark(next.index === tappedMark?.index ? undefined : next)}
      />
      {tappedMark && (
        <View style={{ marginLeft: tappedMark.index * MARK_STEP }}>
          <ToolTip visible text={tappedMark.mark.label} />
        </View>
      )}
    </View>
  );
}

/**
 * Carousel of a product's images and videos. Memoized, so that it does not re-render whenever more data of the page
 * arrives.
 */
export default memo(function DetailSwiper({
  dataList,
  data,
  itemCode,
  isPending,
  noLogo = false,
  activeFlashSale = false,
  flashSaleDetail,
}: Props) {
  // The width of the pane, which can be narrower than the window. The pager takes all of it, while
  // the image inside is a square with a side of `imageWidth`.
  const width = usePaneWidth();
  const { width: imageWidth } = getDetailSwiperImageSize(width);
  const unavailable = useUnavailableProductImage();
  // Autoplay needs three things: the screen is focused, the head of the page is in view, and the
  // system does not ask for reduced motion. If one fails, the pager gets no interval.
  const isFocused = useIsFocused();
  const isInView = useContext(InViewContext);
  const isStill = useReducedMotion();
  const navigation = useAppNavigation();
  const [index, setIndex] = useState(0);
  const isRevamped = FeatureFlags.isEnablePricePromotionRevampDisplay();
  const slides = useMemo(() => slidesOf(dataList), [dataList]);
  const name = `${getPDPBrandName(data)} ${getPDPProductName(data)}`.trim();

  const openImage = (slide: Slide) => {
    if (noLogo) return;
    // `videoUrl` is left out for a plain picture, because the enlarged view chooses between player
    // and image by its presence.
    const images = slides.map(({ url, videoUrl }) => ({
      url: addressOf(url),
      ...(videoUrl && { videoUrl: addressOf(videoUrl) }),
    }));
    // The enlarged view opens at the tapped slide and limits this index to the range of `images`.
    navigation.singlePush('GoodsDetailSwiperLarge', { images, index: slide.index, itemCode });
  };
  // The remainder keeps the number within the list even for a position past the last slide: with 5
  // slides, position 6 gives 6 % 5 + 1 = 2, so “2/5”. Without slides the left side of && yields 0,
  // which avoids a remainder by zero and shows “0/0”.
  const notes = (
    <View style={styles.notes}>
      <Text style={styles.counter}>{`${slides.length && (index % slides.length) + 1}/${slides.length}`}</Text>
      {!noLogo && <Text style={styles.note}>{I18n.t('goodsDetail.photoForReferenceOnly')}</Text>}
    </View>
  );
  // A product with a flash sale price but no details yet gets a strip of 40 in height, which
  // disappears once the details arrive.
  return (
    <View {...testID(TestIds.viewProductImage)} style={styles.block}>
      <View style={styles.picture}>
        {slides.length ? (
          <Pager
            pages={slides}
            renderPage={(slide) => (
              <SlideView
                slide={slide}
                size={imageWidth}
                name={name}
                disabled={isPending}
                open={() => openImage(slide)}
              />
            )}
            width={width}
            height={imageWidth}
            loop
            isInScroll
            autoplayInterval={isFocused && isInView && !isStill ? SLIDE_DURATION : undefined}
            onPageChange={setIndex}
          />
        ) : (
          <Image source={unavailable} style={{ width: imageWidth, height: imageWidth }} />
        )}
        {isRevamped ? (
          <View style={[styles.over, { width: imageWidth, height: imageWidth }]}>
            <GradientBackground colors={[whiteAlpha(0), palette.card]} style={styles.strip}>
              {notes}
            </GradientBackground>
            <View style={styles.marks}>
              <DetailIcon data={data} />
            </View>
          </View>
        ) : (
          <View style={styles.below}>
            <ExplainedMarks data={data} />
            {slides.length > 0 && notes}
          </View>
        )}
      </View>
      {!flashSaleDetail && !!data.flashSalePrice && <View style={styles.awaited} />}
      {activeFlashSale && (
        <FlashSaleCountDown endDate={flashSaleDetail?.endDate} viewType="item" activeFlashSale={activeFlashSale} />
      )}
    </View>
  );
});

/**
 * The layers over the pager let touches through: `over` takes none itself but leaves its marks
 * tappable, while the strip and the notes take none at all. Otherwise they would block swipes and
 * taps on the picture.
 */
const styles = StyleSheet.create({
  block: { alignItems: 'center', backgroundColor: palette.card },
  picture: { alignSelf: 'stretch', alignItems: 'center' },
  slide: { flex: 1, alignItems: 'center', justifyContent: 'center', outlineOffset: -2 },
  video: { position: 'absolute', width: 63, height: 48 },
  strip: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    height: 64,
    justifyContent: 'flex-end',
    pointerEvents: 'none',
  },
  awaited: { height: 40 },
  over: { position: 'absolute', top: 0, pointerEvents: 'box-none' },
  below: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'space-between', padding: 8 },
  row: { alignItems: 'flex-start' },
  notes: { alignSelf: 'stretch', alignItems: 'flex-end', gap: 2, paddingRight: 12, pointerEvents: 'none' },
  counter: {
    ...textStyles.brightTag,
    paddingVertical: 1,
    paddingHorizontal: 7,
    borderRadius: 8,
    lineHeight: 13,
    color: palette.onDark,
    backgroundColor: featureColors.pictures.counter,
    overflow: 'hidden',
  },
  note: textStyles.finePrint,
  marks: { position: 'absolute', top: 12, left: 12 },
});
