import { useRoute, type RouteProp } from '@react-navigation/native';
import { StyleSheet, Text, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HomeLoadingImage } from '@/components/kit/HomeLoadingImage';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import AddOnOfferCards from './AddOnOfferCards';

/** Products that are offered together with another one. */
export default function AddOnOfferList() {
  const { params } = useRoute<RouteProp<RouteParams, 'AddOnOfferList'>>();
  const data = params?.data ?? [];
  return (
    <View style={styles.page}>
      <PrimaryHeader
        theme="light"
        title={
          <Text role="heading" style={styles.title}>
            {I18n.t('goodsDetail.addOnOffer')} <Text style={styles.count}>({data.length})</Text>
          </Text>
        }
      />
      {data.length ? (
        <AddOnOfferCards data={data} />
      ) : (
        <View style={styles.waiting}>
          <HomeLoadingImage />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  title: { ...textStyles.title, ...font('Roboto-Medium'), flex: 1, lineHeight: 40, textAlign: 'center' },
  count: { ...textStyles.body, color: palette.quietText },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
