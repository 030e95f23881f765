/*
 * Lists links to the shop's information pages, followed by read-only rows for the version and, in
 * test builds, the device ID. All the links open the same `Protocol` screen and differ only in the
 * `type` they pass. SettingCard draws the rows and handles their presses.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { getEnv } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { getDeviceUuid } from '@/platform/device';
import { linkToScreen, SettingCard, type SettingRow } from './SettingRows';
import { useVersionLine } from './useVersionLine';

/**
 * Built once when the module loads, which works because the titles are still text keys here. They
 * become text when a row is drawn.
 */
const pages: SettingRow[] = (
  [
    ['mySetting.aboutLARCH', 'aboutLARCH'],
    ['mySetting.qualityAssurance', 'qualityAssurance'],
    ['mySetting.licenceAndPermit', 'licenceAndPermit'],
    ['mySetting.social', 'social'],
    ['mySetting.privacyPolicy', 'larchmartPrivacyPolicy'],
    ['mySetting.termsConditionsOnline', 'onlinePurchaseTerms'],
    ['mySetting.disclaimerNotice', 'disclaimerNotice'],
    ['mySetting.accessibilityStatement', 'accessibilityStatement'],
    ['mySetting.corporateDetails', 'corporateDetails'],
  ] as const
).map(([title, type]) => ({ title, ...linkToScreen('Protocol', { type }) }));

/** Only testers need the device ID. */
const isTestBuild = () => ['UAT', 'SIT'].includes(getEnv().toUpperCase());

/** Links to information about the shop, and the version of the app. */
export default function AboutUs() {
  // Follows the storage, so the row changes when an update's label or status is stored while the
  // screen is open.
  const version = useVersionLine();
  // Having a `subtitle` makes a row read-only. The title 'Device ID' must match the check in
  // DefaultRow, which would otherwise put a "V" before the ID.
  const rows: SettingRow[] = [
    ...pages,
    { title: 'mySetting.versionNumber', theme: 'default', subtitle: version },
    ...(isTestBuild() ? [{ title: 'Device ID', theme: 'default' as const, subtitle: getDeviceUuid() }] : []),
  ];
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={I18n.t('mySetting.aboutUs')} style={styles.header} />
      <ScrollView contentContainerStyle={styles.content}>
        <SettingCard rows={rows} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  header: { backgroundColor: palette.card },
  content: { ...centeredColumn, padding: 12, paddingBottom: 32 },
});
