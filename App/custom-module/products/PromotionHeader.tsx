/*
 * Supplies the two titles that a promotion box can have: a scrolling row of tabs, or a greeting
 * with the member's first name. The tabs keep no state; the parent passes the active index and
 * learns of a tap through `onSelect`.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ModuleItem, ModuleLanguage } from '@/services/home/records';
import type { RootState } from '@/store/reducers';
import { localizedText } from './links';

interface Props {
  items: readonly ModuleItem[];
  lang: ModuleLanguage;
  active: number;
  onSelect: (index: number) => void;
}

/**
 * With a single item there is no underline, so it looks like a plain title. With several, each tab
 * has a border of the same width, transparent unless active, so the text does not move when the
 * selection changes.
 */
export const TabTitles = ({ items, lang, active, onSelect }: Props) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} role="tablist" contentContainerStyle={styles.titles}>
    {items.map(({ title }, index) => (
      <Touchable
        key={index}
        role="tab"
        aria-selected={index === active}
        onPress={() => onSelect(index)}
        // Two Chinese characters are too narrow to tap.
        hitSlop={6}
        style={[styles.tab, items.length > 1 && (index === active ? styles.chosen : styles.other)]}
      >
        <Text style={[styles.title, index !== active && styles.otherTitle]}>{localizedText(title, lang)}</Text>
      </Touchable>
    ))}
  </ScrollView>
);

export function ExclusiveTitle() {
  // Anything but a string becomes an empty name. The name is inserted through a function, because
  // `replace` would treat a sequence such as `$&` in a plain string as a pattern.
  const name = useSelector(({ base }: RootState) => base.profileInfo?.defaultAddress?.firstName);
  return (
    <View style={styles.exclusive}>
      <Text role="heading" numberOfLines={1} style={styles.title}>
        {I18n.t('customModule.exclusiveForYouFirstName').replace('{R1}', () => (typeof name === 'string' ? name : ''))}
      </Text>
      <Text style={styles.subtitle}>{I18n.t('customModule.baseOnYourLastPurchases')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  titles: { alignItems: 'center', gap: 20 },
  tab: { minHeight: 44, justifyContent: 'center' },
  chosen: { borderBottomWidth: 3, borderBottomColor: palette.brand },
  other: { borderBottomWidth: 3, borderBottomColor: 'transparent' },
  title: { ...textStyles.subheading, color: palette.brand },
  otherTitle: { color: palette.quietText },
  exclusive: { flex: 1, paddingVertical: 8 },
  subtitle: textStyles.caption,
});
