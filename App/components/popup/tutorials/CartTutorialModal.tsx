/*
 * Draws a copy of the Edit button over the dimmed cart, with a pointer image and a caption below
 * it. The copy itself takes no touches: a tap anywhere reaches the layer, which calls onOk with
 * hidden, so closing is up to onOk.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { HidePopup, TutorialOptions } from '../Popup';
import { Caption } from './Caption';
import { TutorialLayer } from './TutorialLayer';

/**
 * The two distances are added: 47 and 10 put the copy 57 from the top of the layer.
 */
export interface CartTutorialOptions extends TutorialOptions {
  /** The top of the page, below the status bar. */
  marginTop: number;
  /** Distance from there to the Edit button. */
  indicatorMarginTop: number;
}

/** Points at the cart's Edit button. */
export const CartTutorialModal = ({
  marginTop,
  indicatorMarginTop,
  onOk,
  hidden,
}: CartTutorialOptions & { hidden: HidePopup }) => (
  <TutorialLayer onPress={() => onOk(hidden)}>
    <View style={[styles.box, { top: marginTop + indicatorMarginTop }]}>
      <View style={styles.edit}>
        <Text style={styles.editLabel}>{I18n.t('edit')}</Text>
      </View>
      <Image source={Images.cartTutorial} style={styles.pointer} />
      <Caption style={styles.caption}>{I18n.t('cart$.editCartTutorialText')}</Caption>
    </View>
  </TutorialLayer>
);

/**
 * The caption's negative margin lifts it 20 up beside the pointer, and its right margin of 62
 * clears the pointer's 48 with 14 to spare.
 */
const styles = StyleSheet.create({
  box: { position: 'absolute', right: 8, left: 8, alignItems: 'flex-end' },
  edit: { padding: 10, borderRadius: 10, backgroundColor: featureColors.popups.editButton },
  editLabel: { ...textStyles.bright, color: palette.active },
  pointer: { width: 48, height: 48, marginTop: 4 },
  caption: { maxWidth: 260, marginTop: -20, marginRight: 62, textAlign: 'right' },
});
