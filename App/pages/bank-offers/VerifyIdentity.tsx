/*
 * Lets the cardholder enter a mobile number, request a code for it and type that code into a
 * sheet. The form keeps the number as typed, and `numberOf` reduces it to the local number for
 * both validation and the request. `useBankOtp` supplies the request function, the sheet's props
 * and the code field's props, so this page mainly connects them to the form. Cancel and the
 * header's close button both go through `leavePointsPage`, which asks for confirmation first.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FormItem } from '@/components/form-kit/FormItem';
import { FormKit, type Form } from '@/components/form-kit/FormKit';
import { ButtonGroup } from '@/components/kit/ButtonGroup';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { textStyles } from '@/components/theme';
import { CodeSheet } from '@/forms/codes/CodeSheet';
import { VerificationCodeInput } from '@/forms/fields/VerificationCodeInput';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import { stripCountryCode, phoneValidatorWrapper } from '@/utils/account/contacts';
import { bankPageStyles, smallPrintStyle } from './bankPageStyles';
import { leavePointsPage } from './points/leaving';
import { PointsNote } from './points/PointsNote';
import { PointsPage } from './points/PointsPage';
import { COUNTRY_CODE, useBankOtp } from './points/useBankOtp';

interface Fields {
  /**
   * The text as typed, which may still contain the country code and spaces.
   */
  identity: string;
}

const CountryCode = () => <Text style={styles.code}>+{COUNTRY_CODE}</Text>;
/**
 * An untouched field has no value and counts as an empty string. With the country code 852, "+852
 * 6123 4568" becomes "61234568".
 */
const numberOf = (typed?: string) => stripCountryCode(typed ?? '', COUNTRY_CODE);
/**
 * Kept outside the component so that each render passes the same array.
 */
const rules = [
  {
    // The country code is removed first and passed separately, so a number is judged the same
    // whether or not it was typed with the code.
    validator: (value: unknown) => phoneValidatorWrapper(numberOf(value as string | undefined), `+${COUNTRY_CODE}`),
    trigger: 'onChange',
  },
] as const;

/** Verifies the cardholder with a code sent to the mobile number that the bank has on file. */
export default FormKit.create<Fields>({ name: 'citi_point_verify_identity_form' })(({
  form,
}: {
  form: Form<Fields>;
}) => {
  // `getFieldValue` returns an object keyed by field name, hence the second `identity` below. The
  // number is passed as a function, so it can be read at the time of a request instead of being
  // fixed at render.
  const { getFieldDecorator, errorList, getFieldValue, validate } = form;
  const { params } = useRoute<RouteProp<RouteParams, 'CitiPointVerifyIdentity'>>();
  // The bank may have numbers on file that fail validation here, so those are sent too.
  const { requestOtp, sheet, codeInput } = useBankOtp(params, () => numberOf(getFieldValue('identity').identity));
  const goBack = () => leavePointsPage(params);
  // Runs from both the confirm button and the keyboard's submit key. The result of `validate` is
  // deliberately not checked: it does not hold back the request.
  const requestCode = () => {
    validate();
    void requestOtp();
  };
  // The field's `name` must match the key read by `getFieldValue`. Its wrapper hides the number
  // from session recordings. A new `codeKey` remounts the code input, which discards whatever was
  // typed for the previous code.
  return (
    <PointsPage title={I18n.t('citiPoint.common_title')} onBack={goBack}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={bankPageStyles.content}>
        <ShadowCard style={bankPageStyles.card}>
          <Text role="heading" style={bankPageStyles.title}>
            {I18n.t('citiPoint.verifyIdentity_boxTitle')}
          </Text>
          <Text style={bankPageStyles.text}>{I18n.t('citiPoint.verifyIdentity_contentText')}</Text>
          <View ref={(view) => UXCam.occludeSensitiveView(view)}>
            <FormItem
              {...{ getFieldDecorator, errorList }}
              name="identity"
              label={`${I18n.t('mobile')} *`}
              Prefix={CountryCode}
              fieldOption={{ rules }}
              inputProps={{ keyboardType: 'number-pad', autoComplete: 'tel-national', onSubmitEditing: requestCode }}
            />
          </View>
          <PointsNote />
        </ShadowCard>
        <Text style={smallPrintStyle}>{I18n.t('citiPoint.common_supplement2')}</Text>
      </ScrollView>
      <ButtonGroup
        cancelTitle={I18n.t('citiPoint.common_cancelBtn')}
        clickCancel={goBack}
        confirmTitle={I18n.t('citiPoint.verifyIdentity_confirmBtn')}
        clickConfirm={requestCode}
      />
      {sheet && (
        <CodeSheet {...sheet}>
          <VerificationCodeInput key={sheet.codeKey} label={I18n.t('citiPoint.verifyIdentity_code')} {...codeInput} />
        </CodeSheet>
      )}
    </PointsPage>
  );
});

/**
 * The prefix uses the text style of inputs, so it matches the number typed after it.
 */
const styles = StyleSheet.create({
  code: textStyles.input,
});
