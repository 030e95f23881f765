import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { dismissSheets } from '@/components/sheet/SheetHost';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { ModuleItem, ModuleLanguage } from '@/services/home/records';
import type { QuickLinkSection } from '@/utils/home/quickLinks';
import { isQuickLinkShown, localizedQuickLink } from './quickLink';

/** After this time (ms), the sheet has closed. */
const CLOSED = 360;

interface Props {
  data: readonly QuickLinkSection[];
  lang: ModuleLanguage;
  categoryNameEn?: string;
  handle: (target: ModuleLinkParams) => unknown;
}

function Link({ item, lang, categoryNameEn = '', handle }: Omit<Props, 'data'> & { item: ModuleItem }) {
  const { icon, label, target } = localizedQuickLink(item, lang);
  const openLink = () => {
    if (!target) return;
    FAEventLogger.sendHomepageIconLog(label, target.path, categoryNameEn);
    dismissSheets();
    setTimeout(() => {
      if (target.path === 'BUYITAGAIN') FAEventLogger.sendClickBuyitAgainEventLog();
      handle(target);
    }, CLOSED);
  };
  return (
    <Touchable accessibilityLabel={label} onPress={openLink} style={styles.link}>
      <Image source={{ uri: icon }} resizeMode="contain" style={styles.icon} />
      <Text numberOfLines={2} style={styles.label}>
        {label}
      </Text>
    </Touchable>
  );
}

/** All quick links, in groups. */
export const NavigationModuleBottomSheetContent = ({ data, ...props }: Props) => (
  <View style={styles.sheet}>
    <Text role="heading" style={styles.title}>
      {I18n.t('home$.navigationModuleBottomSheetTitle')}
    </Text>
    <ScrollView style={styles.page} contentContainerStyle={styles.list}>
      {data.map(({ id, groupTitle, iconList }) => {
        const links = iconList.filter(isQuickLinkShown);
        return (
          links.length > 0 && (
            <View key={id} style={styles.group}>
              {!!groupTitle && (
                <Text role="heading" style={styles.groupTitle}>
                  {groupTitle}
                </Text>
              )}
              <View style={styles.links}>
                {links.map((item, index) => (
                  <Link key={index} item={item} {...props} />
                ))}
              </View>
            </View>
          )
        );
      })}
    </ScrollView>
  </View>
);

const styles = StyleSheet.create({
  sheet: { flex: 1 },
  title: { ...textStyles.heading, marginTop: 4, marginHorizontal: 16, marginBottom: 16 },
  page: { backgroundColor: palette.page },
  list: { gap: 12, paddingTop: 16, paddingHorizontal: 16, paddingBottom: 150 },
  group: { gap: 12, padding: 12, borderRadius: 12, backgroundColor: palette.card },
  groupTitle: textStyles.subheading,
  links: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12 },
  link: { width: '50%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 42, height: 42 },
  label: { ...textStyles.body, width: '60%' },
});
