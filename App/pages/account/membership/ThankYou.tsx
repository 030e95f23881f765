/*
 * Shows the result of a sign-up, card link or upgrade together with the member number and user
 * name, in one of two layouts picked by a feature flag. The route says which texts to show and
 * carries values for the login, while the credentials arrive separately through
 * `useHandedOverSecrets`. Both layouts end in the same press handler, which logs in with the
 * handed-over password or, when there is none, goes to `Login`. Neither route params nor secrets
 * are required for the page to render.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import { loginCashleaf } from '@/store/account/LoginUtils';
import { useHandedOverSecrets } from '@/utils/account/handOverSecrets';
import { TestIds, testID } from '@/utils/testIds';

/**
 * Each pair holds the title key first and the message key second. `ThankYou` destructures by
 * position, so swapping a pair would put the long message in the header. The keys of this object
 * must match the values that the route's `type` can take.
 */
const TEXTS = {
  SignUp: ['signUp.cashleafSignUpTitle', 'signUp.cashleafSignUpSuccess'],
  LinkCard: ['signUp.cashleafLinkCardTitle', 'signUp.cashleafLinkCardSuccess'],
  Upgrade: ['signUp.cashleafUpgradeTitle', 'signUp.cashleafUpgradeSuccess'],
} as const;

interface RowProps {
  id: string;
  name: string;
  value?: string;
  isOnCard: boolean;
}
/**
 * `isOnCard` only affects colour: off the card, `onPicture` comes last in the style array and so
 * overrides the quiet text colour in `styles.value`. The ref hands the value's view to UXCam for
 * occlusion, and since the member number and the user name are both drawn by this component, both
 * are covered. The label beside them is not.
 */
const Row = ({ id, name, value, isOnCard }: RowProps) => (
  <View style={styles.row}>
    <Text style={[textStyles.body, !isOnCard && styles.onPicture]}>{name}</Text>
    <Text
      {...testID(id)}
      ref={(view) => UXCam.occludeSensitiveView(view)}
      style={[styles.value, !isOnCard && styles.onPicture]}
    >
      {value}
    </Text>
  </View>
);

/** Thanks a new member, and logs them in when they continue. */
export default function ThankYou() {
  // The `{}` default keeps the destructuring from throwing when the page is opened without params.
  // Everything except `type` is collected in `back` and passed on unchanged, either to `Login` or
  // to `loginCashleaf`, so a param added to this route reaches both.
  const { params: { type, ...back } = {} } = useRoute<RouteProp<RouteParams, 'ThankYou'>>();
  const { username = '', password, memberNumber } = useHandedOverSecrets('ThankYou');
  const isNewLayout = FeatureFlags.enableNewLoginAndLinkCardPageLayout();
  // Without a `type` the empty array leaves both keys undefined, and the `&&` checks below then
  // skip the translation. With `Upgrade`, for example, `title` becomes
  // 'signUp.cashleafUpgradeTitle' and `message` 'signUp.cashleafUpgradeSuccess'.
  const [title, message] = type ? TEXTS[type] : [];
  const navigation = useAppNavigation();
  // In the login call `back` is spread first, so a route param named `userId`, `password` or
  // `rememberMe` cannot replace the values set here.
  const startShopping = useSingleFlight(async () => {
    // A link of the loyalty programme leads here without a password, and so does a login by face or finger.
    if (!password) navigation.popTo('Login', back);
    else await loginCashleaf({ ...back, userId: username, password, rememberMe: true });
  });

  // Only a linked card sets a screen tag here; the other types leave the tag as it is. The
  // dependency on `type` keeps later renders from setting it again.
  useEffect(() => {
    if (type === 'LinkCard') UxcamService.setScreenTag(UxcamEventNames.LINK_CARD_SUCCESS);
  }, [type]);

  const handlePress = () => void startShopping();
  return (
    <View style={styles.page}>
      <Image source={Images.thankYouBg} resizeMode="cover" style={styles.background} />
      <PrimaryHeader title={title && I18n.t(title)} hiddenBackIcon hiddenRightIcon />
      <ScrollView contentContainerStyle={[styles.content, !isNewLayout && styles.centred]}>
        <Image source={Images.signUpMemberIcon} style={styles.card} />
        <Text {...testID(TestIds.txtSuccessRegister)} style={styles.message}>
          {message && I18n.t(message)}
        </Text>
        <View style={[styles.profile, isNewLayout && styles.profileCard]}>
          <Row id={TestIds.viewMemberId} name={I18n.t('myAccount.CFID')} value={memberNumber} isOnCard={isNewLayout} />
          {isNewLayout && <View style={styles.line} />}
          <Row id={TestIds.viewMemberEmail} name={I18n.t('email')} value={username} isOnCard={isNewLayout} />
        </View>
        {isNewLayout && (
          <Touchable onPress={handlePress} style={styles.pill}>
            <Text style={[textStyles.button, styles.pillText]}>{I18n.t('guide.startShopping')}</Text>
          </Touchable>
        )}
      </ScrollView>
      {!isNewLayout && (
        <View style={styles.foot}>
          <Touchable accessibilityLabel={I18n.t('guide.startShopping')} onPress={handlePress} style={styles.circle}>
            <Image source={Images.arrowRightWhite} style={styles.arrow} />
          </Touchable>
          <Text aria-hidden style={[textStyles.label, styles.onPicture]}>
            {I18n.t('guide.startShopping')}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The radius of the round button is derived from this size: 64 / 2 = 32 gives a full circle.
 * Change the size here, not in `circle`, or the shape becomes a rounded square.
 */
const CIRCLE_SIZE = 64;
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.brand },
  background: { position: 'absolute', width: '100%', height: '100%' },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    alignItems: 'center',
    paddingTop: 49,
    paddingHorizontal: 20,
    paddingBottom: 24,
  },
  centred: { justifyContent: 'center', paddingTop: 0 },
  card: { width: 200, height: 130 },
  message: { ...textStyles.subheading, marginTop: 24, textAlign: 'center', color: palette.onDark },
  profile: { alignSelf: 'stretch', gap: 8, marginTop: 32 },
  profileCard: { gap: 0, paddingHorizontal: 20, borderRadius: 16, backgroundColor: palette.card },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16, paddingVertical: 16 },
  value: { ...textStyles.body, flexShrink: 1, textAlign: 'right', color: palette.quietText },
  onPicture: { color: palette.onDark },
  line: { height: 1, backgroundColor: palette.line },
  pill: {
    minHeight: 48,
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 24,
    borderRadius: 24,
    backgroundColor: palette.accent,
  },
  pillText: { color: palette.text },
  foot: { alignItems: 'center', gap: 8, paddingBottom: 48 },
  circle: {
    width: CIRCLE_SIZE,
    height: CIRCLE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CIRCLE_SIZE / 2,
    backgroundColor: palette.active,
    boxShadow: `0 4px 12px ${blackAlpha(0.3)}`,
  },
  arrow: { width: 32, height: 32 },
});
