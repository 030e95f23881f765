import { useRoute, type RouteProp } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { EnvConfig } from '@/config/EnvConfig';
import type { RouteParams } from '@/navigation/params';
import { isTrustedHost, webHostOf } from '@/utils/links/url';
import settings from '../../../../settings.json';

/** The credential is only sent to the commerce platform, whatever the URL of the page is. */
function stampHeaders(address: string): Record<string, string> {
  const credential = settings.stampCredential;
  const isOwn = isTrustedHost(address) && webHostOf(address) === webHostOf(EnvConfig.HYBRIS_K7_URL);
  if (!credential || !isOwn) return {};
  return { Authorization: `Basic ${credential}`, 'WWW-Authorization': `Basic realm=${credential}` };
}

/** The commerce platform's page about a stamp card. */
export default function WebviewEstamps() {
  const { value, name = '' } = useRoute<RouteProp<RouteParams, 'WebviewEstamps'>>().params;
  return (
    <View style={styles.page}>
      <PrimaryHeader title={name} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <CustomWebView source={{ uri: value, headers: stampHeaders(value) }} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
