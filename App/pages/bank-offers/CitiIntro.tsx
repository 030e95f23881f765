import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { Image } from '@/components/kit/image';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { orderNumberOf } from '@/utils/orders/codes';
import { TestIds, testID } from '@/utils/testIds';
import { bankPageStyles } from './bankPageStyles';
import { BrandBar } from './points/BrandBar';
import { TermsSentence } from './points/CitiTerms';
import { CitiVoucher, hasVoucherRewards, VoucherArray } from './points/CitiVoucher';
import { leavePointsPage } from './points/leaving';
import { PointsNote } from './points/PointsNote';
import { useLeaveFlowOnBack } from './useLeaveFlowOnBack';

const cards = [
  [Images.prestigeCard, 'citiPoint.citiIntro_card3'],
  [Images.premiemilesCard, 'citiPoint.citiIntro_card2'],
  [Images.rewardsCard, 'citiPoint.citiIntro_card1'],
] as const;

/** Introduces first-time users to paying part of the order with points. */
export default function CitiIntro() {
  const { params } = useRoute<RouteProp<RouteParams, 'CitiIntro'>>();
  const navigation = useAppNavigation();
  const orderNumber = useSelector(({ citiPoint }: RootState) => citiPoint.orderInfo.orderNumber ?? '');
  const leave = () => {
    AppStore.dispatch(CartActions.payDoneAndLeave('Explore'));
    leavePointsPage(params);
  };
  useLeaveFlowOnBack(leave);
  return (
    <View {...testID(TestIds.citiPointView)} style={bankPageStyles.page}>
      <PrimaryHeader theme="light" hideStatusBar hiddenBackIcon hiddenRightIcon />
      <ScrollView contentContainerStyle={bankPageStyles.content}>
        <Image source={Images.thankyouOrder} style={bankPageStyles.picture} />
        <View style={styles.texts}>
          <Text role="heading" style={bankPageStyles.title}>
            {I18n.t('citiPoint.citiIntro_title')}
          </Text>
          <Text {...testID(TestIds.citiPointTextIntroTitle)} style={bankPageStyles.text}>
            {I18n.t('citiPoint.citiIntro_topTitle')}
          </Text>
          <Text {...testID(TestIds.citiPointTextOrderNumber)} style={bankPageStyles.text}>
            {I18n.t('orderTag')} <Text style={styles.number}>{orderNumberOf(orderNumber)}</Text>
          </Text>
        </View>
        <View style={styles.line} />
        <BrandBar />
        <View style={styles.texts}>
          <Text style={styles.offer}>{I18n.t('citiPoint.citiIntro_contentText')}</Text>
          <Text style={bankPageStyles.text}>{I18n.t('citiPoint.citiIntro_subContentText')}</Text>
        </View>
        <View style={styles.cards}>
          {cards.map(([picture, name]) => (
            <View key={name} style={styles.card}>
              <Image source={picture} style={styles.face} />
              <Text style={styles.name}>{I18n.t(name)}</Text>
            </View>
          ))}
        </View>
        {hasVoucherRewards() && <CitiVoucher vouchers={VoucherArray} />}
        <TermsSentence name="citiIntro" />
        <PointsNote />
      </ScrollView>
      <ButtonGroup
        fromThankYouPage
        cancelTitle={I18n.t('citiPoint.citiIntro_cancelBtn')}
        clickCancel={leave}
        confirmTitle={I18n.t('citiPoint.citiIntro_confirmBtn')}
        clickConfirm={() => navigation.replace('CitiPointVerifyIdentity', params)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { gap: 6 },
  number: { color: palette.brand },
  line: { height: 1, backgroundColor: palette.line },
  offer: { ...textStyles.heading, textAlign: 'center' },
  cards: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  card: { flex: 1, maxWidth: 150, alignItems: 'center', gap: 6 },
  face: { width: '100%', aspectRatio: 100 / 64 },
  name: { ...textStyles.caption, textAlign: 'center' },
});
