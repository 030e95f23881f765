import { useState, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { foldedStyle } from '@/components/kit/foldedStyle';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, whiteAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { accessibleSettings, testID } from '@/utils/testIds';

interface Props {
  /** The visible height while it is folded. */
  preview: number;
  /** Always shows the whole text. */
  isOpen?: boolean;
  /** Test ID of the button. */
  id?: string;
}

/** The beginning of a text, with a button that unfolds the rest. */
export function CollapsibleText({ preview, isOpen = false, id, children }: PropsWithChildren<Props>) {
  const [height, setHeight] = useState(0);
  const [isUnfolded, setUnfolded] = useState(false);
  const isWhole = isOpen || isUnfolded;
  const Arrow = isWhole ? ArrowUp : ArrowDown;
  return (
    <>
      <View style={[foldedStyle, !isWhole && { maxHeight: preview }]}>
        {/* On a covered page the height is 0. Hiding the button then would make the page jump when the shopper returns. */}
        <View onLayout={({ nativeEvent: { layout } }) => layout.height && setHeight(layout.height)}>{children}</View>
        {!isWhole && height > preview && (
          <GradientBackground colors={[whiteAlpha(0), palette.card]} style={styles.fade} />
        )}
      </View>
      {!isOpen && height > preview && (
        <Touchable
          {...testID(id)}
          {...accessibleSettings(I18n.t('accessibility_expand_button'))}
          aria-expanded={isWhole}
          onPress={() => setUnfolded(!isUnfolded)}
          style={styles.arrow}
        >
          <Arrow thin color={featureColors.product.unfold} />
        </Touchable>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  fade: { position: 'absolute', right: 0, bottom: 0, left: 0, height: 40, pointerEvents: 'none' },
  arrow: { height: 44, alignItems: 'center', justifyContent: 'center' },
});
