/*
 * Shows HTML in a section and cuts a long text to a preview that a button opens and closes. The
 * text is laid out in full inside a clipping box, and its measured height decides whether the
 * button is needed. `isOpen` overrides the shopper's choice and removes the button.
 */
import { useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, special } from '@/components/theme';
import { DescriptionHtml } from '../description/DescriptionHtml';
import { Section } from '../Section';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { accessibleSettings } from '@/utils/testIds';

interface Props extends Pick<ViewProps, 'onLayout'> {
  title: string;
  html: string;
  /** All of it is shown, whatever its length. */
  isOpen?: boolean;
}

/**
 * Taken off the pane's width to get the width of the text. The box's own padding of 15 on both
 * sides is part of it.
 */
const BESIDE = 60;
const PREVIEW = 100;

/** A text in the shop's own words. A long one opens at a tap. */
export function Folded({ title, html, isOpen = false, onLayout }: Props) {
  const width = usePaneWidth();
  // The full height of the text. It is 0 until the first layout, so no arrow appears before the
  // text has been measured.
  const [height, setHeight] = useState(0);
  const [isUnfolded, setUnfolded] = useState(false);
  const isWhole = isOpen || isUnfolded;
  const Arrow = isWhole ? ArrowUp : ArrowDown;
  // The height is measured on the inner view. On the outer one, which is limited to 100 while
  // folded, it could never exceed the preview and the arrow would not appear.
  return (
    <Section title={title} onLayout={onLayout}>
      <View style={styles.box}>
        <View style={[styles.text, !isWhole && styles.folded]}>
          <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
            <DescriptionHtml value={html} width={Math.max(0, width - BESIDE)} />
          </View>
        </View>
        {!isOpen && height > PREVIEW && (
          <Touchable
            {...accessibleSettings(I18n.t('accessibility_expand_button'))}
            aria-expanded={isWhole}
            onPress={() => setUnfolded(!isUnfolded)}
            style={styles.arrow}
          >
            <Arrow thin color={special.product.unfold} />
          </Touchable>
        )}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  box: { paddingHorizontal: 15, borderRadius: 10, backgroundColor: palette.card },
  text: { marginVertical: 15, overflow: 'hidden' },
  folded: { maxHeight: PREVIEW },
  arrow: { height: 44, alignItems: 'center', justifyContent: 'center' },
});
