import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { ScrollView, StatusBar, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { LOGIN_INITIATE, OTHERS } from '@/analytics/events/FAEventNames';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, featureColors, textStyles, whiteAlpha } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { TestIds, testID } from '@/utils/testIds';
import { LoginForm } from './LoginForm';
import { useGuestsOnly } from './useGuestsOnly';

/** Logs a member in, and returns them to what they were about to do. */
export default function LoginPage() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'Login'>>();
  const navigation = useAppNavigation();
  useGuestsOnly(params);
  const { top, bottom } = useSafeAreaInsets();
  const isNewLayout = FeatureFlags.enableNewLoginAndLinkCardPageLayout();
  // For a redirected shopper, `cameFrom` is among the params of the wanted screen.
  const { cameFrom = OTHERS } = { ...params.params, ...params };

  useEffect(() => {
    FAEventLogger.sendScreenViewEvent({ screen_class: 'login', screen_name: 'login', content_group: 'login' });
    FAEventLogger.sendFAEventLog(LOGIN_INITIATE, { eventLabel: cameFrom });
  }, [cameFrom]);

  const [title, subtitle] = I18n.t('login.login').split('\n');
  return (
    <View style={styles.page}>
      <StatusBar translucent barStyle="light-content" />
      <Image source={Images.loginBg} resizeMode="cover" style={styles.background} />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={{ marginTop: top }}
        contentContainerStyle={{ paddingBottom: bottom + 24 }}
      >
        <View style={styles.bar}>
          <Touchable
            {...testID(TestIds.btnLoginClose)}
            accessibilityLabel={I18n.t('accessibility_close_page_button')}
            onPress={() => navigation.goBack()}
            style={styles.corner}
          >
            <Image
              source={isNewLayout ? Images.icon_black_arrow_left : Images.closeIcon}
              color={palette.onDark}
              style={styles.icon}
            />
          </Touchable>
          <Touchable
            {...testID(TestIds.btnLoginSetting)}
            accessibilityLabel={I18n.t('accessibility_setting_button')}
            onPress={() => navigation.navigate('Setting')}
            style={styles.corner}
          >
            <Image source={Images.settingBtn} style={styles.icon} />
          </Touchable>
        </View>
        <View style={styles.content}>
          <Text {...testID(TestIds.txtWelcome1)} role="heading" style={styles.title}>
            {title}
          </Text>
          {!!subtitle && (
            <Text {...testID(TestIds.txtWelcome2)} style={styles.subtitle}>
              {subtitle}
            </Text>
          )}
          <LoginForm back={params} />
          <View style={styles.promotion}>
            <Image source={Images.cashleafApp} style={styles.app} />
            <Text {...testID(TestIds.txtCashleafDes)} style={styles.appText}>
              <Text style={styles.appName}>{I18n.t('login.cashleafApp')}</Text> {I18n.t('login.cashleafAppDesc')}
            </Text>
          </View>
          {FeatureFlags.showRegistrationAndForgetPwBtn() && (
            <View style={styles.signUp}>
              <Text {...testID(TestIds.txtDontHaveAcc)} style={styles.question}>
                {I18n.t('login.dontHaveAnAccount')}
              </Text>
              <Touchable
                {...testID(TestIds.btnSignUp)}
                onPress={() => navigation.navigate('SignUp', params)}
                style={styles.signUpButton}
              >
                <Text {...testID(TestIds.txtSignUp)} style={textStyles.button}>
                  {I18n.t('login.signUp')}
                </Text>
              </Touchable>
            </View>
          )}
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: featureColors.header.ground },
  background: { position: 'absolute', width: '100%', height: '100%' },
  content: { width: '100%', maxWidth: 480, alignSelf: 'center', paddingHorizontal: 20 },
  bar: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: 8 },
  corner: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 24, height: 24 },
  title: { ...textStyles.total, marginTop: 8, color: palette.onDark },
  subtitle: { ...textStyles.bodyLarge, marginTop: 4, color: palette.onDark },
  promotion: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginTop: 24,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: whiteAlpha(0.12),
  },
  app: { width: 28, height: 46 },
  appText: { ...textStyles.body, flex: 1, color: palette.onDark },
  appName: { ...textStyles.label, color: palette.accent },
  signUp: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    marginTop: 24,
  },
  question: { ...textStyles.body, color: palette.onDark },
  signUpButton: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 24,
    borderWidth: 1,
    borderColor: palette.onDark,
    borderRadius: 22,
  },
});
