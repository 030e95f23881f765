import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { DELIVERY_METHOD } from '@/analytics/events/FAEventNames';
import { AddressLoadStatus } from '@/components/delivery/AddressLoadStatus';
import { addressRulesFor } from '@/components/delivery/addressRules';
import { useAddressBanner } from '@/components/delivery/useAddressBanner';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { HyperText } from '@/components/kit/HyperText';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { MessageBanner } from '@/forms/fields/MessageBanner';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import { showFailure } from '@/store/base/showFailure';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { ContentList } from './ContentList';
import { DeliveryBar } from './DeliveryBar';
import { Tip } from './Tip';

type Params = NonNullable<RouteParams['Delivery']>;
interface Props {
  params: Params;
  /** Call this once the cart has changed. Adds the held product, and then calls `leave` or goes back. */
  complete: (leave?: () => void) => void;
}

const link = { ...textStyles.link, textDecorationLine: 'underline' } as const;

/** Invites a guest to log in: members have addresses and need not choose a district each time. */
function LoginHint({ comeFrom, flagshipStoreParam }: Params) {
  const createLink = (nth: 1 | 2, onPress: () => void) => ({
    text: I18n.t(`selectDistrict.hitsLogin_R${nth}`),
    replaceWith: `{R${nth}}`,
    style: link,
    onPress,
  });
  // The login returns here, because the shopper still has to choose.
  const returnTarget = { name: 'Delivery', flagshipStoreParam };
  const logIn = () =>
    NavigationService.push('Login', {
      ...returnTarget,
      itemCode: AppStore.getState().cart.itemCache.itemCode,
      cameFrom: DELIVERY_METHOD,
    });
  const signUp = () => NavigationService.navigate('SignUp', { ...returnTarget, cameFrom: comeFrom });
  return (
    <Text {...testID(TestIds.btnDelvieryLogin)} style={styles.hint}>
      <HyperText
        text={I18n.t('selectDistrict.hitsLogin')}
        hyperTextItems={[createLink(1, logIn), createLink(2, signUp)]}
      />
    </Text>
  );
}

const Reminder = ({ text }: { text: string }) => (
  <View style={styles.reminder}>
    <Text style={styles.reminderText}>{text}</Text>
    <Image source={Images.addressDazAzu} style={styles.picture} />
  </View>
);

/** Home delivery: to one of the member's addresses, or to a district. */
export function HomeDelivery({ params, complete }: Props) {
  const { comeFrom = '' } = params;
  const isLogin = useSelector(({ base }: RootState) => base.isLogin === true);
  const addresses = useSelector(({ account }: RootState) => account.addressList);
  const hasAddresses = isLogin && Boolean(addresses?.length);
  const banner = useAddressBanner('Delivery');

  const addAddress = () =>
    NavigationService.navigate('AddressAdd', {
      isBilling: false,
      emptyAddress: true,
      comeFrom: comeFrom === 'homePage' ? 'homePage' : 'Cart',
    });
  const continueWithoutAddress = () => {
    const goesBack = comeFrom.toLowerCase() === 'flagshipstore' || (isLogin && comeFrom === 'cart');
    const leave = () => complete(goesBack ? undefined : NavigationService.popToHomeTab);
    AppStore.dispatch(CartActions.setDeliveryAddress({}, leave, showFailure));
  };

  if (isLogin && !addresses) return <AddressLoadStatus />;

  if (FeatureFlags.enableCCSLayout() && !hasAddresses)
    return (
      <View style={styles.all}>
        <Reminder text={I18n.t(isLogin ? 'ccs.address,continue.reminder' : 'ccs.login.Signup.reminder')} />
        {isLogin ? (
          <ButtonGroup
            cancelTitle={I18n.t('checkout$.addNewAddress')}
            clickCancel={addAddress}
            confirmTitle={I18n.t('add.address.continue')}
            clickConfirm={continueWithoutAddress}
          />
        ) : (
          <>
            <LoginHint {...params} />
            <HalfRoundButton
              title={I18n.t('add.address.continue')}
              onPress={continueWithoutAddress}
              style={styles.button}
            />
          </>
        )}
      </View>
    );

  if (hasAddresses)
    return (
      <View style={styles.all}>
        <Tip label={I18n.t('delivery.hdDeliveryTip')} />
        <ContentList
          header={banner.isShown && <MessageBanner mode="infoMode" onClose={banner.close} style={styles.banner} />}
          comeFrom={addressRulesFor(comeFrom).isChoice ? comeFrom : 'selectModalHD'}
          onComplete={complete}
        />
        <HalfRoundButton title={I18n.t('checkout$.addNewAddress')} onPress={addAddress} style={styles.button} />
      </View>
    );

  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <Text role="heading" style={textStyles.heading}>
        {I18n.t(isLogin ? 'selectDistrict.title' : 'selectDistrict.title_hd_guest')}
      </Text>
      <Text style={styles.description}>
        {I18n.t(isLogin ? 'selectDistrict.description' : 'selectDistrict.description_hd_guest')}
      </Text>
      <DeliveryBar onComplete={complete} />
      {isLogin ? (
        <Text style={styles.hint}>
          <HyperText
            text={I18n.t('selectDistrict.hitsAddAddress')}
            hyperTextItems={[
              {
                text: I18n.t('selectDistrict.hitsAddAddress_R1'),
                replaceWith: '{R1}',
                style: link,
                onPress: addAddress,
              },
            ]}
          />
        </Text>
      ) : (
        <LoginHint {...params} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  all: { flex: 1 },
  content: { alignSelf: 'center', width: '100%', maxWidth: 640, gap: 12, padding: 16, paddingTop: 24 },
  description: { ...textStyles.body, color: palette.quietText, marginBottom: 8 },
  hint: { ...textStyles.body, paddingVertical: 16, textAlign: 'center' },
  banner: { marginBottom: 16 },
  button: { position: 'relative', backgroundColor: palette.brand },
  reminder: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 24 },
  reminderText: { ...textStyles.subheading, textAlign: 'center' },
  picture: { width: 220, height: 220 },
});
