/*
 * Lets the member pick the channel for the one-time code and passes the choice to
 * `ForgetPasswordStepFormPage`. Nothing is sent from here: the page holds just the chosen option,
 * and the next page loads the form and makes the requests. The button needs no disabled state,
 * since one option is selected from the start.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { Image } from '@/components/kit/image';
import { IRadio } from '@/components/kit/IRadio';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import { pageStyles } from '../pageStyles';
import { CASE_FOUR_RESET_PASSWORD_BY_PHONE_NUMBER, CASE_ONE_EMAIL } from './cases';

/**
 * `formId` and `actionCase` belong together: the first decides which form the next page loads, the
 * second which path it takes after submitting. A mismatched pair would show one channel's form and
 * tag the other. The first entry is the preselected one.
 */
const OPTIONS = [
  { text: 'password$.smsOption', formId: 'forgetPwdBySMSForm_m', actionCase: CASE_FOUR_RESET_PASSWORD_BY_PHONE_NUMBER },
  { text: 'password$.emailOption', formId: 'forgetPwdByEmailForm_m', actionCase: CASE_ONE_EMAIL },
] as const;

/** Asks whether to send the one-time code by SMS or by e-mail. */
export default function ForgotPassword() {
  const { singlePush } = useAppNavigation();
  // The state keeps the option object itself, so `option === chosen` marks exactly one radio as
  // checked. The explicit type is needed because inference from `OPTIONS[0]` would accept only the
  // SMS entry and reject the e-mail one in `setChosen`.
  const [chosen, setChosen] = useState<(typeof OPTIONS)[number]>(OPTIONS[0]);
  const { formId, actionCase } = chosen;
  return (
    <View style={pageStyles.page}>
      <PrimaryHeader title={I18n.t('password$.forgotPwd')} extraComponent={<HeaderBackground type="lmtLightBlue" />} />
      <ScrollView {...testID(TestIds.viewRemindContent)} contentContainerStyle={pageStyles.content}>
        <View role="radiogroup" accessibilityLabel={I18n.t('password$.forgotPwdTitle')} style={pageStyles.card}>
          <Text {...testID(TestIds.txtRemindTitle)} style={styles.title}>
            {I18n.t('password$.forgotPwdTitle')}
          </Text>
          {OPTIONS.map((option) => (
            <Touchable
              {...testID(TestIds.viewOption)}
              key={option.formId}
              role="radio"
              aria-checked={option === chosen}
              accessibilityLabel={I18n.t(option.text)}
              onPress={() => setChosen(option)}
              style={styles.option}
            >
              <IRadio checked={option === chosen} />
              <Text style={styles.text}>{I18n.t(option.text)}</Text>
            </Touchable>
          ))}
        </View>
        <Image source={Images.forgotPassword} resizeMode="contain" style={styles.picture} />
      </ScrollView>
      <HalfRoundButton
        title={I18n.t('next')}
        onPress={() => singlePush('ForgetPasswordStepFormPage', { formId, actionCase })}
      />
    </View>
  );
}

/**
 * The option row has a minimum height, not a fixed one, so a label that wraps in a long
 * translation can make it grow.
 */
const styles = StyleSheet.create({
  title: { ...textStyles.subheading, marginBottom: 8 },
  option: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { ...textStyles.body, flex: 1 },
  picture: { width: '100%', maxWidth: 350, height: 280, alignSelf: 'center' },
});
