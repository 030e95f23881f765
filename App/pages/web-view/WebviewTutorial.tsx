/*
 * Shows the guide at the address from the static content or, without one, at an address built from
 * the web shop's URL and the app's language. The address is worked out on each render, and a
 * different one mounts a new web view.
 */
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useStaticContent } from '@/components/home/useStaticContent';
import { palette } from '@/components/theme';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n, inLanguage } from '@/i18n';

const GUIDE = 'BEGINNER_GUIDE';

/** The shop's guide for beginners. */
export default function WebviewTutorial() {
  // Both key and category must match; an entry that shares only the key is passed over.
  const configuredUrl = useStaticContent(GUIDE).find(
    ({ key, category }) => key === GUIDE && category === 'SETTINGS',
  )?.value;
  const defaultUrl = `${EnvConfig.WEBSITE_K7_URL}/${inLanguage({ en: 'en', zt: 'zh-hk' })}/beginners-guide/?appwebview=true&uiel=Mobile`;
  // With `||`, an empty configured value also leads to the default, which in English continues
  // with "/en/beginners-guide/" after the shop's URL.
  const address = configuredUrl || defaultUrl;
  const title = I18n.t('mySetting.tutorial');
  return (
    <View style={styles.page}>
      <PrimaryHeader title={title} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <CustomWebView
        // A web view ignores later changes of its URL.
        key={address}
        source={{ uri: address }}
        accessibilityLabel={title}
        showsVerticalScrollIndicator={false}
        mixedContentMode="compatibility"
        thirdPartyCookiesEnabled
        // At full opacity, the web view crashes some phones while it plays a video.
        style={styles.guide}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card }, guide: { opacity: 0.99 } });
