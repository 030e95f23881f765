/*
 * Lays a header above PhysicalOrderHistoryList, which loads its receipts and keeps its state
 * itself, so the page passes it no props.
 */
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { PhysicalOrderHistoryList } from './PhysicalOrderHistoryList';

/** The store receipts as a separate page. */
export default function PhysicalOrders() {
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('order.physicalStoreOrderTitle')}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <View style={styles.body}>
        <PhysicalOrderHistoryList />
      </View>
    </View>
  );
}

/**
 * With flex: 1 at both levels the list gets the height left under the header and scrolls within
 * it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
});
