import { useRef } from 'react';
import { ScrollView, StyleSheet, Text, View, type TextInput } from 'react-native';
import { FormItem } from '@/components/form-kit/FormItem';
import { FormKit, type Form } from '@/components/form-kit/FormKit';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Popup } from '@/components/popup/Popup';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';

interface Card {
  cf: string;
  pwd: string;
}

const showExample = () =>
  Popup.Alert({
    animationType: 'fade',
    content: (
      <View style={styles.example}>
        <Image source={Images.cardExample} style={styles.picture} />
        <Text style={styles.centred}>{I18n.t('upgradeCF.cfCardAlert')}</Text>
      </View>
    ),
    cancelText: I18n.t('modalConfirm'),
    onCancel: (hidden) => hidden(),
  });

/** Joins a loyalty card that somebody has already to their account. */
export default FormKit.create<Card>({ name: 'upgrade_cashleaf_Form' })(({ form }: { form: Form<Card> }) => {
  const { getFieldDecorator, errorList, validate } = form;
  const { navigate } = useAppNavigation();
  const password = useRef<TextInput>(null);
  const rules = [{ required: true, message: I18n.t('upgradeCF.missing') }];
  const link = () =>
    validate((isValid, { cf: memberCardCode = '', pwd = '' }) => {
      if (isValid) AppStore.dispatch(BaseActions.zoduderiLinkUpCfCard({ memberCardCode, password: pwd }));
    });
  return (
    <View style={styles.page}>
      <HeaderBackground />
      <PrimaryHeader title={I18n.t('upgradeCF.upgradeTitle')} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.card}>
          <FormItem
            getFieldDecorator={getFieldDecorator}
            errorList={errorList}
            name="cf"
            label={I18n.t('upgradeCF.cardNumber')}
            fieldOption={{ rules }}
            inputProps={{
              inputMode: 'numeric',
              autoComplete: 'off',
              returnKeyType: 'next',
              submitBehavior: 'submit',
              onSubmitEditing: () => password.current?.focus(),
            }}
          />
          <Touchable role="link" drawn={20} onPress={showExample} style={styles.help}>
            <Text style={textStyles.link}>{I18n.t('upgradeCF.whatCardNumber')}</Text>
          </Touchable>
          <FormItem
            getFieldDecorator={getFieldDecorator}
            errorList={errorList}
            name="pwd"
            label={I18n.t('password')}
            prompt={I18n.t('upgradeCF.haveCardTip')}
            fieldOption={{ rules }}
            inputProps={{
              ref: password,
              secureTextEntry: true,
              autoCapitalize: 'none',
              autoCorrect: false,
              autoComplete: 'current-password',
              returnKeyType: 'go',
              onSubmitEditing: link,
            }}
          />
          <Touchable role="link" drawn={20} onPress={() => navigate('ForgotPassword')} style={styles.help}>
            <Text style={textStyles.link}>{I18n.t('login.forgotPwd')}</Text>
          </Touchable>
        </View>
        <Text style={styles.centred}>{I18n.t('upgradeCF.afterLinkTip')}</Text>
      </ScrollView>
      <HalfRoundButton isExpress={false} title={I18n.t('upgradeCF.upgradeBtn')} onPress={link} style={styles.button} />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 16, padding: 12 },
  card: { gap: 8, padding: 20, borderRadius: 12, backgroundColor: palette.card },
  help: { alignSelf: 'flex-end' },
  centred: { ...textStyles.body, textAlign: 'center' },
  example: { alignItems: 'center', gap: 16 },
  picture: { width: 240, height: 150 },
  // Below the page, which would shine through it while it is off.
  button: { position: 'relative' },
});
