import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Card } from '@/components/kit/Card';
import { MIN_TOUCH_TARGET, Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { openApp } from '@/platform/otherApps';
import { TestIds, testID } from '@/utils/testIds';
import { pageStyles } from '../pageStyles';
import { contactLink } from './contactLink';

type Key = Parameters<typeof I18n.t>[0];
type Row = readonly [label: Key, value: Key, id?: string];

const sections: readonly { title: Key; rows: readonly Row[] }[] = [
  {
    title: 'mySetting.contactUs.lmteShop.title',
    rows: [
      ['myAccount.eshop.hotlineHK', 'myAccount.hotlineHK.value', TestIds.btnContactusIndexTouchableOpacity1],
      ['myAccount.email', 'myAccount.email.value', TestIds.btnContactusIndexTouchableOpacity2],
      ['myAccount.OfficeHours', 'myAccount.OfficeHours.value'],
    ],
  },
  {
    title: 'mySetting.contactUs.lmtRetailStore.title',
    rows: [
      ['myAccount.hotlineHK', 'myAccount.lmtRetailStore.hotlineHK.value', TestIds.btnContactusIndexTouchableOpacity3],
      ['myAccount.hotlineMC', 'myAccount.lmtRetailStore.hotlineMC.value', TestIds.btnContactusIndexTouchableOpacity4],
      ['myAccount.email', 'myAccount.lmtRetailStore.email.value', TestIds.btnContactusIndexTouchableOpacity5],
      ['myAccount.OfficeHours', 'myAccount.lmtRetailStore.OfficeHours.value'],
    ],
  },
  {
    title: 'mySetting.contactUs.cashleaf.title',
    rows: [
      ['myAccount.hotlineHK', 'myAccount.cashleaf.hotlineHK.value', TestIds.btnContactusIndexTouchableOpacity6],
      ['myAccount.hotlineMC', 'myAccount.cashleaf.hotlineMC.value', TestIds.btnContactusIndexTouchableOpacity7],
      ['myAccount.email', 'myAccount.cashleaf.email.value', TestIds.btnContactusIndexTouchableOpacity8],
      ['myAccount.OfficeHours', 'myAccount.cashleaf.OfficeHours.value'],
    ],
  },
  { title: 'myAccount.Headoffice', rows: [['myAccount.address', 'myAccount.address.value']] },
];

/** Contact details of the shop, the stores and the loyalty programme. */
export default function ContactUs() {
  // A device without a phone or mail app has nothing to open.
  const openContact = (value: string) => void openApp(contactLink(value)).catch(() => {});
  return (
    <View style={pageStyles.page}>
      <PrimaryHeader theme="light" title={I18n.t('mySetting.contactUs')} style={styles.header} />
      <ScrollView contentContainerStyle={pageStyles.content}>
        {sections.map(({ title, rows }) => (
          <Card key={title} title={I18n.t(title)} style={styles.card}>
            {rows.map(([label, key, id]) => {
              const value = I18n.t(key);
              return (
                <View key={key} style={styles.row}>
                  <Text style={styles.label}>{I18n.t(label)}</Text>
                  {id ? (
                    <Touchable
                      {...testID(id)}
                      role="link"
                      accessibilityLabel={`${I18n.t(label)}, ${value}`}
                      onPress={() => openContact(value)}
                      style={styles.target}
                    >
                      <Text style={styles.link}>{value}</Text>
                    </Touchable>
                  ) : (
                    <Text style={styles.text}>{value}</Text>
                  )}
                </View>
              );
            })}
          </Card>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { backgroundColor: palette.card },
  // No gap, because the rows are already as high as a touch target.
  card: { gap: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    minHeight: MIN_TOUCH_TARGET,
  },
  label: textStyles.body,
  target: { flexShrink: 1, justifyContent: 'center', minHeight: MIN_TOUCH_TARGET },
  text: { ...textStyles.body, flexShrink: 1, textAlign: 'right' },
  link: { ...textStyles.link, textAlign: 'right' },
});
