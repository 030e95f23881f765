import { StyleSheet, Text } from 'react-native';
import { RoundButton } from '@/components/kit/RoundButton';
import { palette, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { Order, OrderEntry } from '@/services/orders/records';

interface Props {
  item?: OrderEntry;
  pdfList?: NonNullable<Order['virtualProductPDFDataList']>['entry'];
}

/** Opens the document with a supplier's vouchers, if there is one. */
export function DownloadVoucherBtn({ item, pdfList }: Props) {
  const document = pdfList?.find(({ key }) => key !== undefined && key === item?.supplier?.code)?.value;
  if (!document) return null;
  const openVoucher = () =>
    handleModuleLink({
      params: {
        contentType: 'INAPPURL',
        value: EnvConfig.HYBRIS_K7_MEDIA_URL + document,
        params: { showSecond: 3 },
        isHideCart: true,
        isPdf: true,
      },
      title: { zh: I18n.t('cart$.eVoucher') },
    });
  return (
    <RoundButton onPress={openVoucher} style={styles.button}>
      <Text style={styles.text}>{I18n.t('order.downloadVoucher')}</Text>
    </RoundButton>
  );
}

const styles = StyleSheet.create({
  button: { width: 250, alignSelf: 'center', backgroundColor: palette.brand },
  text: textStyles.button,
});
