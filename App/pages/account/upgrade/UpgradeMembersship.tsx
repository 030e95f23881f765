import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FormItem } from '@/components/form-kit/FormItem';
import { FormKit, type Form } from '@/components/form-kit/FormKit';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { CheckBox } from '@/components/kit/CheckBox';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { loginSuccess2Page, setLoginSuccess2Page } from '@/navigation/AppRouterIntercepts';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import { openScreenByName } from '@/store/account/continueAfterLogin';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { validatorConfirmPwd, validatorPwd } from '@/utils/account/passwords';
import { ValidationRules } from '@/utils/ValidationRules';
import { pageStyles } from '../pageStyles';
import { newPasswordInputProps } from '../passwords/savePassword';
import { BaseMessage } from './BaseMessage';
import { Terms } from './Terms';
import { TipCard } from './TipCard';

interface Values {
  userName: string;
  pwd: string;
  checkPwd: string;
}

const { email: emailRule, password: passwordRule } = ValidationRules;
const isStrong = (text = '') => passwordRule.reg.test(text);

/** Continues to the screen that the login was for. */
function close() {
  const { name } = loginSuccess2Page;
  if (name !== 'Account') {
    setLoginSuccess2Page();
    if (name !== 'Tab' && openScreenByName(name, {})) return;
  }
  NavigationService.popToHomeTab();
}

/** Turns a customer into a member of the loyalty club. */
export default FormKit.create<Values>({ name: 'UpgradeForm' })(({ form }: { form: Form<Values> }) => {
  const { getFieldDecorator, errorList, getFieldValue, addError, validate } = form;
  const bound = { getFieldDecorator, errorList };
  const { params } = useRoute<RouteProp<RouteParams, 'UpgradeMembersship'>>();
  const { profileInfo } = params ?? {};
  const [isOptedIn, setOptedIn] = useState(false);

  const comparePasswords = () => {
    const { pwd, checkPwd } = getFieldValue();
    if (isStrong(pwd) && isStrong(checkPwd) && pwd !== checkPwd)
      addError({ name: 'checkPwd', message: I18n.t('input.sameWithPwd') });
  };
  const confirm = () =>
    validate((isValid, { userName = '', pwd: password = '' }) => {
      if (!isValid) return;
      const loginType = emailRule.pattern.test(userName) ? 'E' : 'M';
      const flags = [
        'optInoutFlag',
        'externalInterestFlag',
        'zuvarInterestFlag',
        'zizuvInterestFlag',
        'dizorInterestFlag',
      ];
      AppStore.dispatch(
        BaseActions.accountUpdate(
          { userName, password, prefix: '+852', loginType },
          { updateProfileForm: Object.fromEntries(flags.map((flag) => [flag, isOptedIn])) },
          { memberCardForm: { password } },
          { routeName: 'UpgradeSuccess', params: {} },
        ),
      );
    });
  return (
    <View ref={(view) => UXCam.occludeSensitiveView(view)} style={pageStyles.page}>
      <PrimaryHeader
        title={I18n.t('upgradeCF.upgradeTitle')}
        extraComponent={<HeaderBackground />}
        backIconType="close"
        clickGoBack={close}
      />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={pageStyles.content}>
        <TipCard showLaterBtn />
        <View style={pageStyles.card}>
          <Text style={styles.title}>{I18n.t('myProfile')}</Text>
          <BaseMessage
            data={
              profileInfo && [
                { title: I18n.t('input.firstName'), value: profileInfo.firstName },
                { title: I18n.t('input.lastName'), value: profileInfo.lastName },
                { title: I18n.t('emailAddress'), value: profileInfo.email },
              ]
            }
          />
        </View>
        <View style={[pageStyles.card, pageStyles.rows]}>
          <Text style={styles.title}>{I18n.t('upgrade.mobileTip')}</Text>
          <FormItem
            {...bound}
            name="userName"
            label={`${I18n.t('upgrade.useNameInputHint')} *`}
            inputProps={{ autoComplete: 'username', autoCapitalize: 'none', autoCorrect: false }}
          />
          <FormItem
            {...bound}
            name="pwd"
            label={I18n.t('password$.newPwd')}
            prompt={I18n.t('signUp.pwdPrompt')}
            fieldOption={{ onChange: comparePasswords, rules: [{ validator: validatorPwd, trigger: 'onChange' }] }}
            inputProps={{ ...newPasswordInputProps, textContentType: 'newPassword' }}
          />
          <FormItem
            {...bound}
            name="checkPwd"
            label={I18n.t('input.confirmPwd')}
            fieldOption={{ rules: [{ validator: validatorConfirmPwd, trigger: 'onChange' }] }}
            inputProps={newPasswordInputProps}
          />
        </View>
        <View style={pageStyles.card}>
          <CheckBox
            checked={isOptedIn}
            change={() => setOptedIn(!isOptedIn)}
            name={I18n.t('changeProfile.receiveUpdateTip')}
            numberOfLines={2}
          />
          <Terms start={I18n.t('signUp.byClickConfirm')} and={I18n.t('and')} privacy="privacyPolicy" />
        </View>
      </ScrollView>
      <HalfRoundButton title={I18n.t('confirm')} onPress={confirm} />
    </View>
  );
});

const styles = StyleSheet.create({ title: { ...textStyles.subheading, marginBottom: 8 } });
