/*
 * Shows the picture and caption of a tour step, in the language and width given. A step's entry in
 * pictures goes through buildTutorialImageStyle, which returns a place and size, or undefined for
 * step4. That result also decides the caption's look: placed pictures get a caption with its own
 * background, while step4 uses the fixed bubble style near the bottom edge.
 */
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Image } from '@/components/kit/image/Image';
import { palette, SCALE_MAX_WIDTH, textStyles } from '@/components/theme';
import { I18n, inLanguage, type TextKey } from '@/i18n';
import { Images } from '@/images';
import { Caption } from './Caption';
import { buildTutorialImageStyle, slot, type TutorialSlot, type TutorialStep } from './placeArtwork';

/**
 * Together these raise the image 10 above the middle: one 100 high gets a top margin of -50 - 10 =
 * -60.
 */
const centredPosition = { top: 'center', marginBottom: 10 } as const;
/**
 * Step4 must stay without height and position, since any of them would make
 * buildTutorialImageStyle return a style, and the bubble's would be dropped.
 */
const pictures: Readonly<Record<TutorialStep, { en: TutorialSlot; zt: TutorialSlot }>> = {
  step1: { en: slot(Images.newHeaderStep1EN, 232), zt: slot(Images.newHeaderStep1ZH, 232) },
  step2: { en: slot(Images.newHeaderStep2EN, 232), zt: slot(Images.newHeaderStep2ZH, 232) },
  step3: { en: slot(Images.promoStep3EN, 254, centredPosition), zt: slot(Images.promoStep3ZH, 254, centredPosition) },
  step4: { en: slot(Images.promoStep4EN), zt: slot(Images.promoStep4ZH) },
};

interface Look {
  caption: TextKey;
  /** In a wide window, the side with the element that the image points at. */
  side: 'flex-start' | 'flex-end' | 'center';
  /** Position of the caption within the image. */
  text: ViewStyle;
}
/**
 * Percentages count from the picture's top: in one 200 high, 56% starts the caption's box at 112.
 */
const stepStyles: Readonly<Record<TutorialStep, Look>> = {
  step1: { caption: 'tutorial.card', side: 'flex-start', text: { top: '56%' } },
  step2: { caption: 'tutorial.search', side: 'flex-end', text: { top: '56%' } },
  step3: { caption: 'tutorial.heart', side: 'center', text: { top: '87%' } },
  step4: { caption: 'tutorial.lists', side: 'center', text: { top: 0, height: 70, paddingHorizontal: 12 } },
};

interface Props {
  step: TutorialStep;
  lang?: string;
  windowWidth?: number;
}

/** The image and caption of one step of the tour. */
export function TutorialImage({ step, lang, windowWidth }: Props) {
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // The width is capped here for wide windows, and the area then moves to the step's side, to stay
  // near the element that the image points at.
  const width = Math.min(windowWidth ?? window.width, SCALE_MAX_WIDTH);
  const picture = inLanguage(pictures[step], lang);
  const imageStyle = buildTutorialImageStyle(picture, width, step);
  const { caption, side, text } = stepStyles[step];
  return (
    <View style={[styles.area, { width, alignSelf: side, marginTop: side === 'center' ? 0 : top }]}>
      <View style={[styles.picture, imageStyle ?? [styles.bubble, { bottom: ABOVE_TABS + bottom }]]}>
        <Image source={picture.source} resizeMode="contain" style={StyleSheet.absoluteFill} />
        <View style={[styles.text, imageStyle && { paddingHorizontal: 24, alignItems: side }, text]}>
          <Caption style={[styles.caption, imageStyle && styles.ground]}>{I18n.t(caption)}</Caption>
        </View>
      </View>
    </View>
  );
}

/** Distance from the bottom edge to the tail of the last step's bubble. */
const ABOVE_TABS = 65;
/**
 * The caption of step4 is centred in the upper 70 of the bubble's 78, which leaves 8 below it.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  picture: { position: 'absolute' },
  text: { position: 'absolute', left: 0, right: 0, alignItems: 'center', justifyContent: 'center' },
  caption: { ...textStyles.label, maxWidth: '100%', textAlign: 'center' },
  // The image is transparent here, so the caption has its own background.
  ground: { paddingVertical: 12, paddingHorizontal: 16, borderRadius: 12, backgroundColor: palette.card },
  bubble: { alignSelf: 'center', width: 195, height: 78 },
});
