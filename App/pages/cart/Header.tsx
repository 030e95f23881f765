import { LinkingContext, StackActions, useFocusEffect, useNavigation, useRoute } from '@react-navigation/native';
import { useCallback, useContext, type ContextType } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useEditTutorial } from '@/components/cart-list/useTutorials';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { IconSet } from '@/components/icons/IconSet';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import { onBackKey } from '@/platform/backKey';
import { previousPath, goBackInHistory } from '@/platform/history';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { DeliverySelector } from './DeliverySelector';
import ShareCartBtn from './ShareCartBtn';

/** Screens that going back skips, because they only led to the cart. */
const SKIPPED_PAGES = ['Login', 'FIRST_SIGNIN', 'CF1_BIND_CARD', 'CF2_ZODUDERI_FLAG_N', 'Tab', 'Cart', 'ExpressTabs'];
const FINISHED_PAGES = ['Explore', 'Delivery', 'CCSTimeslotSelect', 'AddressAdd'];

interface Page {
  name: string;
  params?: object;
}

/** The page to return to from the cart, with its params; by default the home page. */
export function pageBeforeCart(routes: readonly Page[], tempProductCode = ''): Page | undefined {
  const pages = routes.filter(({ name }) => !SKIPPED_PAGES.includes(name));
  const previous = pages.at(-1);
  if (!previous || pages[0]?.name === 'Explore' || FINISHED_PAGES.includes(previous.name)) return undefined;
  const { name } = previous;
  if (name === 'PromotionBrand') return { name, params: { backFromCart: true } };
  const keepsItsOwn = ['ImageResult', 'ProductDetail', 'ProductListing', 'FlagshipStoreScreen'].includes(name);
  return { name, params: tempProductCode && !keepsItsOwn ? { itemCode: tempProductCode } : undefined };
}

type Linking = ContextType<typeof LinkingContext>['options'];
const routesOf = (linking: Linking, address?: string) =>
  (address && linking?.getStateFromPath?.(address, linking.config)?.routes) || [];

function useGoBack(backFunction?: (route: string) => void) {
  const navigation = useNavigation();
  const { name } = useRoute();
  const linking = useContext(LinkingContext).options;
  const leave = useCallback(() => {
    backFunction?.('');
    if (name === 'MyList') return navigation.dispatch(StackActions.popToTop());
    if (name !== 'Cart') return navigation.goBack();
    const page = pageBeforeCart(navigation.getState()?.routes ?? [], AppStore.getState().goods.tempProductCode);
    // The page keeps the parameters that it was opened with.
    if (page) navigation.dispatch(StackActions.popTo(page.name, page.params, { merge: true }));
    else if (pageBeforeCart(routesOf(linking, previousPath()))) void goBackInHistory();
    else NavigationService.popToHomeTab();
  }, [backFunction, name, navigation, linking]);
  useFocusEffect(
    useCallback(
      () =>
        onBackKey((isEscape) => {
          if (!isEscape) setTimeout(leave);
          return !isEscape;
        }),
      [leave],
    ),
  );
  return leave;
}

interface Props {
  title?: string;
  /** "light" uses dark grey text, for light backgrounds. */
  theme?: 'dark' | 'light';
  canBack?: boolean;
  /** Centres the delivery method if there is no back button. */
  center?: boolean;
  /** If false, `backFunction` is called before the shopper goes back. */
  handleSelf?: boolean;
  backFunction?: (route: string) => void;
  /** Shows the buttons instead of the delivery method. */
  isShow?: boolean;
  /** Hides the delivery method, on the page of the member's lists. */
  isMyList?: boolean;
  isShowBuyItAgain?: boolean;
  isShowEdit?: boolean;
  enableShare?: boolean;
  toWishListPage?: () => void;
  toBuyItAgainPage?: () => void;
  toEditPage?: () => void;
}

/** Guests have to log in before a page for members opens. */
function useOpenForMember() {
  const { params } = useRoute();
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  return (page: 'toWishListPage' | 'toBuyItAgainPage', openPage?: () => void) =>
    isLogin ? openPage?.() : NavigationService.navigate('Login', { name: currentRoute()?.name, page, params });
}

function Buttons({ isShowBuyItAgain, isShowEdit, enableShare = true, ...to }: Props) {
  const openForMember = useOpenForMember();
  useEditTutorial(isShowEdit === true);
  return (
    <View style={styles.buttons}>
      {isShowBuyItAgain && (
        <Touchable
          {...testID(TestIds.btnCartBuyItAgain)}
          {...accessibleSettings(I18n.t('cart$.buyAgainTitle'))}
          visibleSize={28}
          onPress={() => openForMember('toBuyItAgainPage', to.toBuyItAgainPage)}
        >
          <Image source={Images.buyItAgain} color={palette.onDark} style={styles.icon} />
        </Touchable>
      )}
      <Touchable
        {...testID(TestIds.btnCartWishlist)}
        {...accessibleSettings(I18n.t('cart$.wishlistBtn'))}
        visibleSize={24}
        onPress={() => openForMember('toWishListPage', to.toWishListPage)}
      >
        <IconSet.IHeartEmpty type="max" color={palette.onDark} />
      </Touchable>
      {enableShare && <ShareCartBtn />}
      {isShowEdit && (
        <Touchable {...testID(TestIds.btnCartEdit)} visibleSize={20} onPress={to.toEditPage} style={styles.edit}>
          <Text maxFontSizeMultiplier={1.2} style={styles.label}>
            {I18n.t('edit')}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

/** The cart's header. Its back button follows the cart's own rules (`pageBeforeCart`). */
export function Header(props: Props) {
  const { title, theme, canBack = false, center = false, handleSelf = true, isShow = false, isMyList = false } = props;
  const leave = useGoBack(handleSelf ? undefined : props.backFunction);
  const delivery = !isShow && !isMyList && (
    <View style={[styles.delivery, center && !canBack && styles.centre]}>
      <DeliverySelector color={theme === 'light' ? palette.text : palette.onDark} />
    </View>
  );
  const asideWidth = 92 + (props.isShowBuyItAgain ? 42 : 0) + (props.isShowEdit ? 48 : 0);
  // All buttons together leave no room for a title.
  const shownTitle = asideWidth < 180 ? title : undefined;
  return (
    <PrimaryHeader
      title={delivery || shownTitle}
      theme={theme}
      clickGoBack={leave}
      hiddenBackIcon={!canBack}
      backID={TestIds.btnCartBack}
      asideWidth={isShow ? asideWidth : undefined}
      hiddenRightIcon={Boolean(delivery)}
      right={isShow && <Buttons {...props} />}
      extraComponent={theme !== 'light' && <HeaderBackground type="lmtBlue" />}
    />
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  icon: { width: 28, height: 28 },
  // The same distance from the edge as in the tutorial.
  edit: { paddingHorizontal: 8 },
  label: { ...textStyles.body, color: palette.onDark },
  delivery: { flex: 1, alignItems: 'flex-start', paddingRight: 10 },
  centre: { alignItems: 'center', paddingLeft: 10 },
});
