import { StyleSheet, useWindowDimensions, View, type ViewProps } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { addOverlay } from '@/components/popup/overlayList';
import { palette, blackAlpha } from '@/components/theme';
import { isDualPaneLayout } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { DetailVideoModule } from './DetailVideoModule';
import { ZoomPager } from './ZoomPager';

export interface GalleryEntry {
  url: string;
  width: number;
  height: number;
  props: {
    /** The image, or a video's preview image. */
    source?: { uri: string };
    index: number;
    videoUrl?: string;
  };
}

interface LayoutProps extends ViewProps {
  imagesUrls: readonly GalleryEntry[];
  onRequestClose?: () => void;
}

/** The gallery's panel, with a back button and the images. */
export function ImageGalleryLayout({ imagesUrls, onRequestClose, style, ...view }: LayoutProps) {
  const { width } = useWindowDimensions();
  const isWide = isDualPaneLayout(width);
  return (
    <View {...view} style={[styles.panel, style]}>
      <View style={[styles.pages, { marginBottom: isWide ? 24 : 50 }]}>
        <ZoomPager
          pages={imagesUrls}
          isVideo={({ props }) => Boolean(props.videoUrl)}
          dotsAbove={isWide ? 0 : 40}
          renderPage={({ props: { source, videoUrl } }, isInView) => {
            if (!source) return <View />;
            return videoUrl ? (
              <DetailVideoModule image={source.uri} videoUrl={videoUrl} isCurrentIndex={isInView} />
            ) : (
              <Image source={source} resizeMode="contain" accessibilityIgnoresInvertColors style={styles.picture} />
            );
          }}
        />
      </View>
      <Touchable
        {...testID(TestIds.btnAdditionalComponentsImagegallerymodalTouchableOpacity2)}
        {...accessibleSettings(I18n.t('accessibility_go_back_button'))}
        visibleSize={24}
        onPress={onRequestClose}
        style={styles.back}
      >
        <Image source={Images.AdditionalBlackLeftArrow} style={styles.arrow} />
      </Touchable>
    </View>
  );
}

interface Gallery {
  imagesUrls: readonly GalleryEntry[];
  /** Called when the shopper closes it. */
  onRequestClose?: () => void;
  showBackdrop?: boolean;
}

/** Shows large images and videos above all screens, and returns a function that closes them. */
export function showImageGalleryModal({ imagesUrls, onRequestClose, showBackdrop = true }: Gallery) {
  let isOpen = true;
  const remove = () => {
    if (!isOpen) return false;
    isOpen = false;
    overlay.remove();
    return true;
  };
  const close = () => {
    if (remove()) onRequestClose?.();
  };
  const overlay = addOverlay(
    <View style={styles.screen}>
      <Touchable
        {...testID(TestIds.btnAdditionalComponentsImagegallerymodalTouchableWithoutFeedback1)}
        {...accessibleSettings(I18n.t('accessibility_go_back_button'))}
        pressedOpacity={1}
        onPress={close}
        style={[styles.strip, showBackdrop && { backgroundColor: blackAlpha(0.3) }]}
      />
      <ImageGalleryLayout imagesUrls={imagesUrls} onRequestClose={close} />
    </View>,
    { level: 'popup', isModal: true, onBack: close },
  );
  return () => void remove();
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  strip: { flex: 1 },
  panel: {
    width: '100%',
    height: '87.684729064%',
    borderTopLeftRadius: 40,
    borderTopRightRadius: 40,
    backgroundColor: palette.card,
    overflow: 'hidden',
  },
  pages: { flex: 1, marginTop: 52 },
  picture: { width: '100%', height: '100%' },
  back: {
    position: 'absolute',
    top: 24,
    left: 23,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  arrow: { width: 8, height: 16 },
});
