/*
 * Shows the header and the list of earlier purchases, labelled for analytics by the place the
 * member came from. The route's parameters supply that origin and the optional item list data that
 * is passed on.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import BuyItAgainProducts from '@/components/buy-it-again/BuyItAgainProducts';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';

/** Full-page list of the products that the member has bought before. */
export default function BuyItAgain() {
  // The page can be opened without parameters. The origin is then undefined, which counts as
  // coming from the account page.
  const { comeFrom, itemListData } = useRoute<RouteProp<RouteParams, 'BuyItAgain'>>().params ?? {};
  // The initializer runs once per mount, so the list keeps its identity across renders and stays
  // the same even if the parameters change later.
  const [list] = useState(() =>
    FAEventLogger.getGeneralItemListData(comeFrom === 'wishList' ? 'myListBuyItAgain' : 'myAccountBuyItAgain'),
  );
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('wishlist.buyItAgain')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <View style={styles.body}>
        <BuyItAgainProducts list={list} itemListData={itemListData} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, overflow: 'hidden', backgroundColor: palette.page },
});
