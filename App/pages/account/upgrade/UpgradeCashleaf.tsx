import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FormItem } from '@/components/form-kit/FormItem';
import { FormKit, type Form } from '@/components/form-kit/FormKit';
import type { Contact } from '@/components/form-kit/MultifunctionInput';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { Popup } from '@/components/popup/Popup';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import { UserApi } from '@/services/account/UserApi';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { handOverSecrets } from '@/utils/account/handOverSecrets';
import { EventEmitter } from '@/utils/EventEmitter';
import { TestIds, testID } from '@/utils/testIds';
import { normalizeContact } from '@/utils/text';
import { pageStyles } from '../pageStyles';
import { passwordInputProps } from '../passwords/savePassword';
import { SwitchTab } from './SwitchTab';

interface Values {
  /** The number of the member card. */
  cf: string;
  email: Contact;
  pwd: string;
}
/** Event that puts a scanned number into the card's field. */
const SCANNED_EVENT = 'cfChangValue';

const showExample = () =>
  Popup.Alert({
    animationType: 'fade',
    content: (
      <View style={styles.example}>
        <Image source={Images.cardExample} resizeMode="contain" style={styles.card} />
        <Text style={textStyles.body}>{I18n.t('upgradeCF.cfCardAlert')}</Text>
      </View>
    ),
    onCancel: (close) => close(),
  });

/** Links a member card, by its number or by the older account that it belongs to. */
export default FormKit.create<Values>({ name: 'upgrade_cashleaf_Form' })(({ form }: { form: Form<Values> }) => {
  const { getFieldDecorator, errorList, validate } = form;
  const bound = { getFieldDecorator, errorList };
  const { singlePush } = useAppNavigation();
  const [activeTab, setActiveTab] = useState(0);
  // A new key empties the password's field each time the password is forgotten.
  const [timesForgotten, setTimesForgotten] = useState(0);
  const message = I18n.t('forms.missing');
  const required = { rules: [{ required: true, message }] };
  const hasText = (value: unknown) => ((value as Contact | undefined)?.inputValue ? undefined : message);

  const findAccount = useSingleFlight(async () => {
    const { email, pwd = '' } = form.getFieldValue();
    Loading.show(true, true);
    try {
      const loginType = email?.phonePrefixValue ? 'M' : 'E';
      const userName = email?.inputValue ?? '';
      const { data } = await UserApi.getUpgradeInfoFromCode({
        loginType,
        userName,
        password: pwd,
        prefix: '',
      });
      handOverSecrets('UpgradeLinkAccount', { profile: data });
      singlePush('UpgradeLinkAccount');
    } catch (error) {
      const { message: reason } = (error ?? {}) as { message?: string };
      alertError({ content: reason || I18n.t('generalErrorMessage') });
    } finally {
      Loading.hidden();
    }
  });
  const upgrade = () =>
    validate((isValid, { cf, pwd: password = '' }) => {
      if (!isValid) return;
      if (cf === undefined) void findAccount();
      else AppStore.dispatch(BaseActions.zoduderiLinkUpCfCard({ memberCardCode: normalizeContact(cf), password }));
    });
  const openForgotPassword = () => {
    setTimesForgotten(timesForgotten + 1);
    singlePush('ForgotPassword');
  };
  const openScanner = () =>
    singlePush('Scan', { scanType: 'money', setScanCode: (code) => EventEmitter.emit(SCANNED_EVENT, code) });

  return (
    <View style={pageStyles.page}>
      <PrimaryHeader title={I18n.t('upgradeCF.upgradeTitle')} extraComponent={<HeaderBackground />} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={pageStyles.content}>
        <SwitchTab
          title={[I18n.t('upgradeCF.cashleafCard'), I18n.t('upgradeCF.emailOrMobile')]}
          activeTab={activeTab}
          onTabChange={setActiveTab}
        />
        <View ref={(view) => UXCam.occludeSensitiveView(view)} style={[pageStyles.card, pageStyles.rows]}>
          {activeTab === 0 ? (
            <>
              <FormItem
                {...bound}
                name="cf"
                label={I18n.t('upgradeCF.cardNumber')}
                fieldOption={required}
                inputProps={{
                  inputMode: 'numeric',
                  changeValue: { key: SCANNED_EVENT },
                  suffix: (
                    <Touchable
                      {...testID(TestIds.btnUpgradecashleafComponentsCashleafcardTouchableOpacity1)}
                      accessibilityLabel={I18n.t('upgradeCF.scan')}
                      visibleSize={24}
                      onPress={openScanner}
                    >
                      <Image source={Images.barCodeIcon} style={styles.icon} />
                    </Touchable>
                  ),
                }}
              />
              <Touchable
                {...testID(TestIds.btnUpgradecashleafComponentsCashleafcardTouchableOpacity2)}
                visibleSize={20}
                onPress={showExample}
                style={styles.help}
              >
                <Text style={textStyles.link}>{I18n.t('upgradeCF.whatCardNumber')}</Text>
              </Touchable>
            </>
          ) : (
            <FormItem
              {...bound}
              type="multiInput"
              name="email"
              label={I18n.t('emailOrMobile')}
              fieldOption={{ rules: [{ validator: hasText }] }}
              inputProps={{ primaryInputProps: { placeholder: '' } }}
            />
          )}
          <FormItem
            key={timesForgotten}
            {...bound}
            name="pwd"
            label={I18n.t('password')}
            prompt={activeTab === 0 ? I18n.t('upgradeCF.haveCardTip') : undefined}
            fieldOption={required}
            inputProps={{ ...passwordInputProps, autoComplete: 'current-password', onSubmitEditing: upgrade }}
          />
          <Touchable visibleSize={20} onPress={openForgotPassword} style={styles.help}>
            <Text style={textStyles.link}>{I18n.t('login.forgotPwd')}</Text>
          </Touchable>
        </View>
        <Text style={styles.tip}>{I18n.t('upgradeCF.afterLinkTip')}</Text>
      </ScrollView>
      <HalfRoundButton title={I18n.t('upgradeCF.upgradeBtn')} onPress={upgrade} />
    </View>
  );
});

const styles = StyleSheet.create({
  icon: { width: 24, height: 24 },
  help: { alignSelf: 'flex-end' },
  tip: { ...textStyles.caption, color: palette.quietText },
  example: { alignItems: 'center', gap: 12 },
  card: { width: 220, height: 140 },
});
