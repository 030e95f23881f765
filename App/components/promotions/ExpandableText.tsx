import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH, usePaneWidth } from '@/components/theme/windowLayout';
import { I18n, inLanguage } from '@/i18n';
import { testID } from '@/utils/testIds';

/** How many characters fit, based on the number for a narrow phone. A Chinese character is as wide as two others. */
export const useMaxCharacters = (narrow: { en: number; zt: number }) =>
  Math.floor((inLanguage(narrow) * Math.min(usePaneWidth(), COLUMN_WIDTH)) / NARROW);
const NARROW = 375;

/** The number of characters that fit on two lines. */
const COLLAPSED_LENGTH = { en: 130, zt: 65 };

/** The description of a promotion or a brand. A long text can be expanded. */
export function ExpandableText({ text, toggleID }: { text: string; toggleID?: string }) {
  const [isOpen, setOpen] = useState(false);
  const isLong = text.length > useMaxCharacters(COLLAPSED_LENGTH);
  const Arrow = isOpen ? ArrowUp : ArrowDown;
  return (
    <View>
      <Text numberOfLines={isLong && !isOpen ? 2 : undefined} style={styles.text}>
        {text}
      </Text>
      {isLong && (
        <Touchable
          {...testID(toggleID)}
          visibleSize={28}
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
          style={styles.toggle}
        >
          <Text style={textStyles.link}>{I18n.t(isOpen ? 'promotion.showLess' : 'promotion.showMore')}</Text>
          <Arrow thin type="min" color={palette.brand} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { ...textStyles.body, color: palette.quietText },
  toggle: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4, minHeight: 28 },
});
