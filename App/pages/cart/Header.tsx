import { StackActions, useFocusEffect, useNavigation, useRoute } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import ShareCartBtn from '@/components/cart/ShareCartBtn';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { IconSet } from '@/components/icons/IconSet';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { onBackKey } from '@/platform/backKey';
import AppStore from '@/store/AppStore';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';

/** Screens that the way back does not stop at: they only led to the cart. */
const PASSED = ['Login', 'FIRST_SIGNIN', 'CF1_BIND_CARD', 'CF2_ZODUDERI_FLAG_N', 'Tab', 'Cart', 'ExpressTabs'];
const DONE = ['Explore', 'Delivery', 'CCSTimeslotSelect', 'AddressAdd'];

interface Page {
  name: string;
  params?: object;
}

/** The page to return to from the cart, with what it is to be told; without one it is the home page. */
export function pageBefore(routes: readonly Page[], tempProductCode = ''): Page | undefined {
  const pages = routes.filter(({ name }) => !PASSED.includes(name));
  const previous = pages.at(-1);
  if (!previous || pages[0]?.name === 'Explore' || DONE.includes(previous.name)) return undefined;
  const { name } = previous;
  if (name === 'PromotionBrand') return { name, params: { backFromCart: true } };
  const keepsItsOwn = ['ImageResult', 'ProductDetail', 'ProductListing', 'FlagshipStoreScreen'].includes(name);
  return { name, params: tempProductCode && !keepsItsOwn ? { itemCode: tempProductCode } : undefined };
}

function useWayBack(backFunction?: (route: string) => void) {
  const navigation = useNavigation();
  const { name } = useRoute();
  const leave = useCallback(() => {
    backFunction?.('');
    if (name === 'MyList') return navigation.dispatch(StackActions.popToTop());
    if (name !== 'Cart') return navigation.goBack();
    const page = pageBefore(navigation.getState()?.routes ?? [], AppStore.getState().goods.tempProductCode);
    // The page keeps the parameters that it was opened with.
    if (page) navigation.dispatch(StackActions.popTo(page.name, page.params, { merge: true }));
    else NavigationService.popToHomeTab();
  }, [backFunction, name, navigation]);
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          setTimeout(leave);
          return true;
        }),
      [leave],
    ),
  );
  return leave;
}

interface Props {
  title?: string;
  enableShare?: boolean;
  /** Called before each way back. */
  backFunction?: (route: string) => void;
  toWishListPage?: () => void;
}

/** The bar on top of the cart, which leads back by the cart's own rules. */
export function Header({ title, enableShare = true, backFunction, toWishListPage }: Props) {
  const leave = useWayBack(backFunction);
  return (
    <PrimaryHeader
      title={title}
      clickGoBack={leave}
      backID={TestIds.btnCartBack}
      asideWidth={92}
      right={
        <View style={styles.buttons}>
          <Touchable
            {...testID(TestIds.btnCartWishlist)}
            {...accessibleSettings(I18n.t('cart$.wishlistBtn'))}
            drawn={24}
            onPress={toWishListPage}
          >
            <IconSet.IHeartEmpty type="max" color={palette.onDark} />
          </Touchable>
          {enableShare && <ShareCartBtn />}
        </View>
      }
      extraComponent={<HeaderBackground type="lmtBlue" />}
    />
  );
}

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', alignItems: 'center', gap: 14 } });
