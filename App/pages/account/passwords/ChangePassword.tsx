/*
 * Collects the current password and a new one typed twice, then sends them to
 * `UserApi.changePassword`. `FormKit` owns the field values and errors, so the component holds no
 * copy of its own and reads the values when it sends. The save button and the submit key of the
 * last field share one path: `save` validates, `send` makes the request through `savePassword`,
 * and `leave` is handed over as the follow-up.
 */
import { useRef, type ComponentRef } from 'react';
import { ScrollView, View, type TextInput } from 'react-native';
import { FormItem } from '@/components/form-kit/FormItem';
import { FormKit, type Form } from '@/components/form-kit/FormKit';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import { UserApi } from '@/services/account/UserApi';
import { validatorConfirmPwd } from '@/utils/account/passwords';
import { pageStyles } from '../pageStyles';
import { newPasswordInputProps, passwordInputProps, nextFieldProps, savePassword } from './savePassword';

/**
 * The keys double as the `name` of each `FormItem` and as the names given to `addError` and
 * `deleteError`, so they have to be renamed together.
 */
interface Passwords {
  currentPassword: string;
  pwd: string;
  checkPwd: string;
}

/** Lets a member change their password. */
export default FormKit.create<Passwords>({ name: 'change_password_form' })(({ form }: { form: Form<Passwords> }) => {
  const { getFieldDecorator, errorList, getFieldValue, addError, deleteError, validate } = form;
  const bound = { getFieldDecorator, errorList };
  const { leave } = useAppNavigation();
  const newPasswordInput = useRef<ComponentRef<typeof TextInput>>(null);
  const repeatInput = useRef<ComponentRef<typeof TextInput>>(null);

  // The validator of `checkPwd` is triggered by changes to that field alone. If the member repeats
  // 'Maple2026' correctly and then edits `pwd` to 'Maple2027', this handler is what marks the
  // repetition as different; changing `pwd` back removes the error again.
  const comparePasswords = (pwd: string) => {
    if (pwd === getFieldValue('checkPwd').checkPwd) deleteError({ name: 'checkPwd' });
    else addError({ name: 'checkPwd', message: I18n.t('input.sameWithPwd') });
  };
  // The values are read at the moment of sending, so they are the ones that `validate` has just
  // accepted. The empty defaults cover fields that were never touched and have no value yet.
  const send = useSingleFlight(() => {
    const { currentPassword = '', pwd = '' } = getFieldValue();
    return savePassword(() => UserApi.changePassword({ old: currentPassword, new: pwd }), leave);
  });
  const save = () => validate((isValid) => isValid && void send());
  return (
    <View style={pageStyles.page}>
      <PrimaryHeader title={I18n.t('password$.changePwd')} extraComponent={<HeaderBackground />} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={pageStyles.content}>
        <View ref={(view) => UXCam.occludeSensitiveView(view)} style={[pageStyles.card, pageStyles.rows]}>
          <FormItem
            {...bound}
            name="currentPassword"
            label={I18n.t('password$.currentPwd')}
            inputProps={{
              ...passwordInputProps,
              ...nextFieldProps(newPasswordInput),
              autoComplete: 'current-password',
            }}
          />
          <FormItem
            {...bound}
            name="pwd"
            label={I18n.t('password$.newPwd')}
            prompt={I18n.t('signUp.pwdPrompt')}
            fieldOption={{ onChange: comparePasswords }}
            inputProps={{
              ...newPasswordInputProps,
              ...nextFieldProps(repeatInput),
              ref: newPasswordInput,
              textContentType: 'newPassword',
            }}
          />
          <FormItem
            {...bound}
            name="checkPwd"
            label={I18n.t('input.confirmPwd')}
            fieldOption={{ rules: [{ validator: validatorConfirmPwd, trigger: 'onChange' }] }}
            inputProps={{
              ...newPasswordInputProps,
              ref: repeatInput,
              onSubmitEditing: save,
            }}
          />
        </View>
      </ScrollView>
      <HalfRoundButton title={I18n.t('password$.updatePwd')} onPress={save} />
    </View>
  );
});
