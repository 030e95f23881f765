import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { requireLogin } from '@/components/kit/requireLogin';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { RootState } from '@/store/reducers';
import { TestIds } from '@/utils/testIds';
import { PhysicalOrderHistoryList } from '../receipts/PhysicalOrderHistoryList';
import { OrderHistoryList } from './OrderHistoryList';
import { OrderHistoryTabs } from './OrderHistoryTabs';

const scenes = [OrderHistoryList, PhysicalOrderHistoryList];

/** The member's purchases: online orders and store receipts. */
export default function OrderHistoryIndex() {
  const { params } = useRoute<RouteProp<RouteParams, 'OrderHistoryIndex'>>();
  const hasReceipts = useSelector(({ base }: RootState) => base.buConfig?.ORDER?.IS_ENABLE_PHYSICAL_ORDER === true);
  const [index, setIndex] = useState(params?.index === 1 ? 1 : 0);
  /** A list is mounted when its tab first opens, and then kept. */
  const [openedTabs, setOpenedTabs] = useState([index]);

  const showTab = (tab: number) => {
    setIndex(tab);
    setOpenedTabs((tabs) => [...new Set([...tabs, tab])]);
  };
  const chooseTab = (tab: number) => requireLogin(() => showTab(tab));
  const visibleIndex = hasReceipts ? index : 0;
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('order.orderHistory')}
        titleID={TestIds.textAppBarTitle}
        backID={TestIds.btnCartBack}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      {hasReceipts && <OrderHistoryTabs index={index} onSelect={chooseTab} />}
      {scenes.map(
        (Scene, tab) =>
          (tab === visibleIndex || openedTabs.includes(tab)) && (
            <View key={tab} style={[styles.scene, tab !== visibleIndex && styles.hidden]}>
              <Scene />
            </View>
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  // The header's background extends below it, and must not show through.
  scene: { flex: 1, backgroundColor: palette.page },
  hidden: { display: 'none' },
});
