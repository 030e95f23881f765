import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { palette } from '@/components/theme';
import { I18n, inLanguage } from '@/i18n';
import { Images } from '@/images';
import type { HidePopup, TutorialOptions } from '../Popup';
import { Caption } from './Caption';
import { TutorialLayer } from './TutorialLayer';

export interface SwipeTutorialOptions extends TutorialOptions {
  /** How far the cart's first line is below its usual place. */
  top: number;
}

/** Explains that swiping a cart line reveals its buttons. */
export const CartSwipeAndEditTutorialModal = ({
  lang,
  top,
  onOk,
  hidden,
}: SwipeTutorialOptions & { hidden: HidePopup }) => (
  <TutorialLayer onPress={() => onOk(hidden)}>
    <View style={[styles.above, { height: 135 + top }]} />
    <View style={styles.box}>
      <Image
        source={inLanguage({ en: Images.my_cart_tutorial_en, zt: Images.my_cart_tutorial_ch }, lang)}
        resizeMode="contain"
        style={styles.picture}
      />
      <Caption style={styles.caption}>{I18n.t('cart$.swipeItemTutorialText')}</Caption>
    </View>
  </TutorialLayer>
);

const MAX_WIDTH = 440;
const RATIO = 363 / 116;
const styles = StyleSheet.create({
  // In a short window, this gives way, so that the caption is not below the edge.
  above: { flexShrink: 1 },
  box: { marginHorizontal: 12, marginBottom: 12, alignItems: 'center' },
  // Without the maximum height, the height on a tablet would follow from the full width.
  picture: { width: '100%', maxWidth: MAX_WIDTH, maxHeight: MAX_WIDTH / RATIO, aspectRatio: RATIO },
  // The dimmed products behind the caption would make it hard to read.
  caption: {
    maxWidth: 300,
    marginTop: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 12,
    textAlign: 'center',
    backgroundColor: palette.dark,
  },
});
