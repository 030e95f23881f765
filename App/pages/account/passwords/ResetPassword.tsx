/*
 * Takes a new password twice and stores it for the account described by the route's
 * `accountParams`. Field values live in `FormKit`, and `comparePasswords` mirrors them into state
 * after each change so that the confirm button can follow them. A press on the button validates
 * once more through `save`, then `send` calls `UserApi.resetPwd`, and a successful reset leads
 * back to `Login`.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useRef, useState, type ComponentRef } from 'react';
import { ScrollView, Text, View, type TextInput } from 'react-native';
import { FormItem } from '@/components/form-kit/FormItem';
import { FormKit, type Form } from '@/components/form-kit/FormKit';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import { UserApi } from '@/services/account/UserApi';
import { validatorConfirmPwd, validatorPwd } from '@/utils/account/passwords';
import { ValidationRules } from '@/utils/ValidationRules';
import { pageStyles } from '../pageStyles';
import { newPasswordInputProps, nextFieldProps, savePassword } from './savePassword';

interface Passwords {
  pwd: string;
  checkPwd: string;
}
const isStrong = (text: string) => ValidationRules.password.reg.test(text);

/** Sets a new password for the account in `accountParams`. */
export default FormKit.create<Passwords>({ name: 'forgot_password_form' })(({ form }: { form: Form<Passwords> }) => {
  const { getFieldDecorator, getFieldValue, errorList, addError, deleteError, validate } = form;
  const bound = { getFieldDecorator, errorList };
  const { params } = useRoute<RouteProp<RouteParams, 'ResetPassword'>>();
  const navigation = useAppNavigation();
  const [{ pwd, checkPwd }, setPasswords] = useState<Passwords>({ pwd: '', checkPwd: '' });
  const repeatInput = useRef<ComponentRef<typeof TextInput>>(null);

  const comparePasswords = () => {
    // Not from the state: phones fill in both fields before the page renders again.
    const next = { pwd: '', checkPwd: '', ...getFieldValue() };
    setPasswords(next);
    // A mismatch is reported only once both entries are strong, so a half-typed repetition gets no
    // such message from here. 'Maple2026' with 'Maple2027' adds the error; shortening either one
    // to 'Maple' removes it again. Both fields call this handler, because an edit to either can
    // create or resolve the mismatch.
    const areFine = isStrong(next.pwd) && isStrong(next.checkPwd);
    if (areFine && next.pwd !== next.checkPwd) addError({ name: 'checkPwd', message: I18n.t('input.sameWithPwd') });
    else deleteError({ name: 'checkPwd' });
  };
  // The check for a non-empty `pwd` matters on first render, when there are no errors and two
  // empty strings are equal. For a weak password typed twice the strings match too, so there it is
  // the entry in `errorList` that keeps the button disabled.
  const isReady = !errorList.length && !!pwd && pwd === checkPwd;
  // `password` follows the spread, so a field of that name in `accountParams` cannot replace what
  // was typed. The last callback judges the answer by its content: a request that completes with a
  // `returnString` other than 'success' does not count as saved. The focus check keeps a late
  // answer from moving a member who has already gone to another page.
  const send = useSingleFlight(() => {
    const updatePasswordDto = { ...params?.accountParams, password: pwd };
    return savePassword(
      () => UserApi.resetPwd({ updatePasswordDto }),
      () => navigation.isFocused() && navigation.popTo('Login'),
      ({ data }) => data.returnString === 'success',
    );
  });
  const save = () => validate((isValid) => isValid && void send());
  return (
    <View style={pageStyles.page}>
      <PrimaryHeader title={I18n.t('password$.resetPwd')} extraComponent={<HeaderBackground />} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={pageStyles.content}>
        <Text style={pageStyles.tip}>{I18n.t('password$.inputPwdTip')}</Text>
        <View ref={(view) => UXCam.occludeSensitiveView(view)} style={[pageStyles.card, pageStyles.rows]}>
          <FormItem
            {...bound}
            name="pwd"
            label={I18n.t('password$.newPwd')}
            prompt={I18n.t('signUp.pwdPrompt')}
            fieldOption={{
              onChange: comparePasswords,
              rules: [{ validator: validatorPwd, trigger: 'onChange' }],
            }}
            inputProps={{
              ...newPasswordInputProps,
              ...nextFieldProps(repeatInput),
              textContentType: 'newPassword',
            }}
          />
          <FormItem
            {...bound}
            name="checkPwd"
            label={I18n.t('input.confirmPwd')}
            fieldOption={{
              onChange: comparePasswords,
              rules: [{ validator: validatorConfirmPwd, trigger: 'onChange' }],
            }}
            inputProps={{ ...newPasswordInputProps, ref: repeatInput }}
          />
        </View>
      </ScrollView>
      <HalfRoundButton title={I18n.t('confirm')} disabled={!isReady} onPress={save} />
    </View>
  );
});
