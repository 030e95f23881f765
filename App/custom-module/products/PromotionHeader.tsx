import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ModuleItem, ModuleLanguage } from '@/services/home/records';
import type { RootState } from '@/store/reducers';
import { textIn } from './links';

interface Props {
  items: readonly ModuleItem[];
  lang: ModuleLanguage;
  active: number;
  choose: (index: number) => void;
}

export const TabTitles = ({ items, lang, active, choose }: Props) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} role="tablist" contentContainerStyle={styles.titles}>
    {items.map(({ title }, index) => (
      <Touchable
        key={index}
        role="tab"
        aria-selected={index === active}
        onPress={() => choose(index)}
        // Two Chinese characters are too narrow for a finger.
        hitSlop={6}
        style={styles.tab}
      >
        <Text style={styles.title}>{textIn(title, lang)}</Text>
      </Touchable>
    ))}
  </ScrollView>
);

export function ExclusiveTitle() {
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
  tab: { height: 44, justifyContent: 'center' },
  title: { ...textStyles.subheading, color: palette.brand },
  exclusive: { flex: 1, paddingVertical: 8 },
  subtitle: textStyles.caption,
});
