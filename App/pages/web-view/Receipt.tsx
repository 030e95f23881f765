import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { Touchable } from '@/components/kit/Touchable';
import { renderWaterDrop } from '@/components/loading/WaterDropLoadingOverlay';
import { palette } from '@/components/theme';
import { PdfView } from '@/components/web-view/PdfView';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import { DownloadIcon } from './DownloadIcon';
import { headerTextColor, PageHeader, type HeaderTheme } from './PageHeader';
import { downloadReceipt, ensureNotificationsAllowed, showDownloadFailedToast } from './receiptDownload';
import { getInvoiceAccessToken, receiptHeaders } from './receipts';

/** Undefined while loading, empty if there is none. */
function useInvoiceToken() {
  const [token, setToken] = useState<string>();
  useEffect(() => {
    getInvoiceAccessToken().then(setToken, () => {
      setToken('');
      showDownloadFailedToast();
    });
  }, []);
  return token;
}

interface ButtonProps {
  address: string;
  invoiceFileName?: string;
  color: string;
  isReady: boolean;
}

function DownloadButton({ address, invoiceFileName, color, isReady }: ButtonProps) {
  const [isDownloading, setIsDownloading] = useState(false);
  const wasAsked = useRef(false);
  async function download() {
    setIsDownloading(true);
    const isAllowed = await ensureNotificationsAllowed(wasAsked.current);
    wasAsked.current = true;
    if (isAllowed) await downloadReceipt(address, invoiceFileName, () => setIsDownloading(false));
    setIsDownloading(false);
  }
  return (
    <Touchable
      accessibilityLabel={I18n.t('order.downloadEReceipt')}
      visibleSize={24}
      disabled={!isReady || isDownloading}
      onPress={() => void download()}
    >
      {isDownloading ? <ActivityIndicator size="small" color={color} /> : <DownloadIcon color={color} />}
    </Touchable>
  );
}

interface Props {
  address: string;
  title: string;
  theme: HeaderTheme;
  invoiceFileName?: string;
  isEmbedded: boolean;
}

/** A member's receipt or voucher. */
export function Receipt({ address, title, theme, invoiceFileName, isEmbedded }: Props) {
  const { goBack } = useNavigation();
  const token = useInvoiceToken();
  const headers = useMemo(() => (token ? receiptHeaders(address, token) : undefined), [address, token]);
  useEffect(() => {
    if (address) UxcamService.setScreenTag(UxcamEventNames.ORDER_HISTORY_RECEIPT);
  }, [address]);
  return (
    <>
      <PageHeader
        {...{ title, theme, isEmbedded, goBack }}
        right={
          <DownloadButton {...{ address, invoiceFileName }} color={headerTextColor(theme)} isReady={Boolean(headers)} />
        }
      />
      <View style={styles.page}>
        <View
          ref={(view) => UXCam.occludeSensitiveView(view)}
          style={[styles.fill, UxcamService.styles.transparentBackground]}
        >
          {token === undefined && renderWaterDrop()}
          {headers && <PdfView address={address} headers={headers} title={title} />}
        </View>
      </View>
    </>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card }, fill: { flex: 1 } });
