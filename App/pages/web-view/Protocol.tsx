import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAnswer } from '@/components/kit/useAnswer';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { CmsApi } from '@/services/home/CmsApi';
import type { RootState } from '@/store/reducers';
import { LICENCES_URL_KEY, webPageFor } from './protocols';
import { SimplePage } from './SimplePage';

/** One of the shop's terms, policies or other static pages. */
export default function Protocol() {
  const { type } = useRoute<RouteProp<RouteParams, 'Protocol'>>().params;
  const { goBack } = useNavigation();
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const buConfig = useSelector(({ base }: RootState) => base.buConfig);
  const isLicences = type === 'licenceAndPermit';
  const loaded = useSelector(({ customModuleStore }: RootState) => customModuleStore.staticContent);
  // The home page loads the URL of the licences, but the app may have been opened on another page.
  const isMissing = isLicences && !loaded.some(({ key }) => key === LICENCES_URL_KEY);
  const { answer, state, refresh } = useAnswer({
    key: isMissing ? LICENCES_URL_KEY : undefined,
    isPublic: true,
    request: async () => (await CmsApi.getTNC({ platform: 'ANDROID' })).data.data ?? [],
  });
  const [isDocument, setIsDocument] = useState(false);

  const { title, address } = webPageFor(type, { lang, buConfig, staticContent: answer ?? loaded });
  const name = I18n.textOf(title);
  return (
    <SimplePage header={{ title: name, back: goBack }}>
      <View style={[styles.page, isLicences && isDocument && styles.document]}>
        {state === 'failed' && <NetErrorButton isPage onPress={refresh} />}
        {/* A web view ignores later changes of its URL, so it has to wait for the one of the licences. */}
        {(!isMissing || answer) && (
          <CustomWebView
            source={{ uri: address }}
            accessibilityLabel={name}
            onNavigationStateChange={({ url }) => url.includes('.pdf') && setIsDocument(true)}
            mixedContentMode="compatibility"
            thirdPartyCookiesEnabled
          />
        )}
      </View>
    </SimplePage>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  // Room for the document viewer's overlay, which would cover the end.
  document: { paddingBottom: 100 },
});
