import { useNavigation, useRoute } from '@react-navigation/native';
import { Image } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { tabs } from '@/components/shell/tabs';
import { Colors, font } from '@/components/theme';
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
          <Image source={(tab ?? tabs.Explore).icon} style={styles.icon} tintColor={Colors.ceruleanBlue} />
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
  page: { flex: 1, backgroundColor: Colors.white },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, backgroundColor: Colors.white },
  disc: {
    width: 112,
    height: 112,
    borderRadius: 56,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.mikadoYellow20,
  },
  icon: { width: 48, height: 48 },
  title: { ...font('Roboto-Bold'), marginTop: 24, fontSize: 22, color: Colors.lridium },
  text: {
    ...font('Roboto-Regular'),
    maxWidth: 320,
    marginTop: 16,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: Colors.brownishGrey,
  },
});
