/*
 * Lays out the header of the main tabs as a row of member area, search button and delivery button.
 * MainHeader owns navigation and the logging of member and delivery taps, and hands the handlers
 * down. The member area and the delivery button read what they display from the Redux store
 * themselves, so no data passes through props between them. The login state is used twice: for the
 * greeting and for the page that a tap opens.
 */
import { useNavigation, type ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { CATERGORY_DETAIL_PAGE, HOME } from '@/analytics/events/FAEventNames';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { SearchBox } from '@/components/search/SearchBox';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import type { RootState } from '@/store/reducers';
import { formatNumberWithComma } from '@/utils/account/MemberTierHelpers';
import { isCC } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';
import { DeliveryButton } from './DeliveryButton';
import { HeaderBackground } from './HeaderBackground';
import { MemberIcon } from './MemberIcon';

interface Props {
  /** "homePage" or "Category" */
  comeFrom?: string;
  /** For screens that have a background of their own. */
  hideBg?: boolean;
}

/** The balance without its decimals, or undefined until it has loaded. */
function selectPoints({ base }: RootState) {
  // A missing balance becomes the text 'undefined', which parses to NaN, while '1234.56' gives
  // 1234. Parsing stops at the first character that isn't a digit, so '1,234' would give 1: the
  // balance must come without separators.
  const points = Number.parseInt(String(base.memberPointBalance?.pointBalanceInformation?.overallPointsBalance), 10);
  // Zero is a real balance and is shown, which is why the member area compares with undefined
  // instead of testing for truth.
  return Number.isNaN(points) ? undefined : points;
}
/**
 * Undefined while the list is empty; the search box then gets no placeholder from here.
 */
const selectKeyword = ({ search }: RootState) => search.hotKeywords[0];

function MemberArea({ onPress }: { onPress: () => void }) {
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const profile = useSelector(({ base }: RootState) => base.profileInfo);
  const points = useSelector(selectPoints);
  // The first name is in the default address, which a member without orders does not have yet.
  const firstName = profile?.defaultAddress?.firstName || profile?.firstName;
  // The type check keeps a name that isn't a string out of the greeting. A member without a usable
  // name reads the login text, yet a tap still opens the member card, because openMember looks at
  // isLogin alone.
  const greeting =
    isLogin && firstName && typeof firstName === 'string' ? `${I18n.t('hello')}, ${firstName}` : I18n.t('cart$.login');
  // MemberIcon takes undefined to mean a guest. A member whose profile is missing is therefore
  // passed as an empty object, which gets a tier icon and not the guest's leaf.
  return (
    <CustomTouchableOpacity {...testID(TestIds.btnLoginSignUp)} onPress={onPress} style={styles.member}>
      <MemberIcon member={isLogin ? (profile ?? {}) : undefined} />
      <View
        {...testID(TestIds.homeViewGreeting)}
        ref={(view) => UXCam.occludeSensitiveView(view)}
        style={styles.greeting}
      >
        <Text
          {...testID(TestIds.txtHomeHeaderGreeting)}
          numberOfLines={1}
          maxFontSizeMultiplier={1.2}
          style={styles.text}
        >
          {greeting}
        </Text>
        {isLogin && points !== undefined && (
          <Text
            {...testID(TestIds.txtPointBalance)}
            numberOfLines={1}
            maxFontSizeMultiplier={1.2}
            style={styles.points}
          >
            {formatNumberWithComma(points)} {I18n.t('cart$.earnedUnit').trim()}
          </Text>
        )}
      </View>
    </CustomTouchableOpacity>
  );
}

/** The header of the home and category tabs. */
export default function MainHeader({ comeFrom, hideBg = false }: Props) {
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  // Selects a boolean, so a change to the cart renders this component again only when it switches
  // to or from pick-up.
  const isCCMethod = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  const keyword = useSelector(selectKeyword);
  const isHome = comeFrom === 'homePage';

  // Every source other than 'homePage' is logged as 'others', and the login is told that it was
  // opened from the category page.
  const openMember = () => {
    FAEventLogger.sendOpenMemberCardLog(isHome ? 'homepage' : 'others');
    if (isLogin) navigation.navigate('CashleafQrcode');
    else navigation.navigate('Login', { name: 'Explore', cameFrom: isHome ? HOME : CATERGORY_DETAIL_PAGE });
  };
  const openDelivery = () => {
    FAEventLogger.sendEnterDeliveryPageEventLog();
    navigation.navigate('Delivery', { comeFrom: comeFrom ?? 'homePage', isCCMethod });
  };

  // The background comes first, so that the row is painted over it, and its height of 100%
  // replaces the fixed default of HeaderBackground. Search uses push, which opens a new page even
  // if one is already in the stack.
  return (
    <View {...testID(TestIds.homeViewHeaderTop)} style={{ paddingTop: top }}>
      {!hideBg && <HeaderBackground type="lmtBlue" style={styles.background} />}
      <View {...testID(TestIds.homeViewStoreSearchWrapper)} style={styles.row}>
        <MemberArea onPress={openMember} />
        <View {...testID(TestIds.homeViewSearch)}>
          <SearchBox
            isHomeCategory
            placeHolder={keyword}
            onSearch={(placeHolder) => navigation.push('Search', { placeHolder })}
            style={styles.search}
          />
        </View>
        <DeliveryButton onPress={openDelivery} />
      </View>
    </View>
  );
}

/**
 * Only the member area grows, and the greeting in it takes the width left by the icon, so a long
 * name is cut off instead of squeezing the search button.
 */
const styles = StyleSheet.create({
  background: { height: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10, paddingVertical: 8 },
  member: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingLeft: 15 },
  greeting: { flex: 1, marginLeft: 8 },
  text: { ...textStyles.caption, color: palette.onDark },
  points: { ...textStyles.button, ...font('Roboto-Bold') },
  search: { width: 44, height: 44, borderRadius: 22, backgroundColor: featureColors.header.button },
});
