import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { alertError } from '@/components/popup/alerts';
import { palette } from '@/components/theme';
import { WebPage } from '@/components/web-view/WebPage';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { PayLoading } from './PayLoading';
import { finishIfPaid, orderAndPay, readPayUrlResult } from './payUrlPayment';

const FAILED = 'PAYMENT_FAILURE';

/** Pays for a cart that is ordered on the older platform. */
export default function PayUrlGatewayScreen() {
  const { params } = useRoute<RouteProp<RouteParams, 'PayUrlGatewayScreen'>>();
  const { leave: closePage } = useAppNavigation();
  const [page, setPage] = useState<string>();
  const [startPayment] = useState(() => {
    let paying: Promise<string | undefined> | undefined;
    return () => (paying ??= orderAndPay({ ageRestriction: params?.ageRestriction, closePage }));
  });
  useEffect(() => void startPayment().then(setPage), [startPayment]);

  const hasEnded = useRef(false);
  /** Whether the payment has ended. Phones may call this twice for a URL, but only the first call counts. */
  function isEnd(url: string) {
    const result = readPayUrlResult(url);
    if (!result || hasEnded.current) return result !== undefined;
    hasEnded.current = true;
    closePage();
    if (result.orderNumber) void finishIfPaid(result.orderNumber, FAILED);
    else alertError({ content: mapHybrisErrorCodeToMessage(FAILED) });
    return true;
  }
  if (!page) return <PayLoading />;
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('checkout$.payment')} theme="light" />
      <WebPage
        source={{ html: page }}
        accessibilityLabel={I18n.t('checkout$.payment')}
        startInLoadingState
        onShouldStartLoadWithRequest={({ url }) => !isEnd(url)}
        onNavigationStateChange={({ url }) => void isEnd(url)}
        onMessage={({ nativeEvent }) => void isEnd(nativeEvent.data)}
        // Card numbers are typed here.
        mixedContentMode="never"
        cacheEnabled={false}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
