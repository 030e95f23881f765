/*
 * Lays a swipe hint over the page without dimming it. The hint takes no touches itself: a tap
 * anywhere reaches the layer, which calls onOk with hidden, so closing is up to onOk.
 */
import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { HidePopup, TutorialOptions } from '../Popup';
import { Caption } from './Caption';
import { TutorialLayer } from './TutorialLayer';

/** A half disc at the right edge, which explains that a swipe from there shows more products. */
export const CompareTutorialModal = ({ onOk, hidden }: TutorialOptions & { hidden: HidePopup }) => (
  <TutorialLayer isTransparent onPress={() => onOk(hidden)}>
    <View style={styles.half}>
      <Image source={Images.swipeTutorial} style={styles.hand} />
      <Caption style={styles.caption}>{I18n.t('pdp.SwipeToViewMoreInfo')}</Caption>
    </View>
  </TutorialLayer>
);

/**
 * Width, height and both left corners derive from this, as changing just one of them would spoil
 * the half disc. It is 165 wide and 330 high, from 307 to 637 below the layer's top.
 */
const RADIUS = 165;
const styles = StyleSheet.create({
  half: {
    position: 'absolute',
    top: 307,
    right: 0,
    width: RADIUS,
    height: 2 * RADIUS,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: RADIUS,
    borderBottomLeftRadius: RADIUS,
    backgroundColor: featureColors.popups.compare,
  },
  hand: { width: 50, height: 50 },
  caption: { ...textStyles.label, marginTop: 8, marginHorizontal: 16, textAlign: 'center', color: palette.onDark },
});
