import { useRoute, type RouteProp } from '@react-navigation/native';
import { useRef } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import { WebPage } from '@/components/web-view/WebPage';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { settings } from '@/services/http/settings';
import { isTrustedHost } from '@/utils/links/url';

/** The bank's own page. After it has redirected to one of the return URLs, the next URL opens the shop's home page. */
export default function DbsWeb() {
  const { redirectUrl, dbsReturnUrl = '' } = useRoute<RouteProp<RouteParams, 'DbsWeb'>>().params;
  const returns = dbsReturnUrl ? dbsReturnUrl.split(',') : [];
  const hasReturned = useRef(false);
  const { top } = useSafeAreaInsets();
  const handleNavigation = (url: string) => {
    if (hasReturned.current) NavigationService.popToHomeTab();
    else hasReturned.current = returns.includes(url);
  };
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <StatusBar barStyle="dark-content" />
      {isTrustedHost(redirectUrl) ? (
        <WebPage
          source={{ uri: redirectUrl }}
          accessibilityLabel="DBS"
          userAgent={settings.userAgent || 'ZUVAR/ (Android)'}
          startInLoadingState
          mixedContentMode="never"
          onNavigationStateChange={({ url }) => handleNavigation(url)}
        />
      ) : (
        <NetErrorButton onPress={NavigationService.popToHomeTab} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
