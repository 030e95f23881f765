import { useNavigation, useRoute } from '@react-navigation/native';
import { Image } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { tabs } from '@/components/shell/tabs';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

/** Stands in for a screen whose feature is not built yet. Away from the tabs it offers a way back. */
export default function NeutralPage() {
  const { name } = useRoute();
  const tab = Object.entries(tabs).find(([one]) => [one, `${one}Page`].includes(name))?.[1];
  const isAboveTabs = useNavigation().getParent() === undefined;
  return (
    <View style={styles.page}>
      {isAboveTabs && (
        <PrimaryHeader title={I18n.t('notOpenYet')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      )}
      <View style={styles.content}>
        <View style={styles.disc}>
          <Image
            accessibilityLabel=""
            source={(tab ?? tabs.Explore).icon}
            style={styles.icon}
            tintColor={palette.brand}
          />
        </View>
        {tab && (
          <Text role="heading" style={styles.title}>
            {I18n.t(tab.label)}
          </Text>
        )}
        <Text style={styles.text}>{I18n.t('shelfEmpty')}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, backgroundColor: palette.card },
  disc: {
    width: 112,
    height: 112,
    borderRadius: 56,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: palette.accentTint,
  },
  icon: { width: 48, height: 48 },
  title: { ...textStyles.total, marginTop: 24 },
  text: {
    ...textStyles.body,
    maxWidth: 320,
    marginTop: 16,
    textAlign: 'center',
    color: palette.quietText,
  },
});
