/*
 * Shows the shop's general feedback form, with the last name made mandatory and a member's profile
 * as default values. `ContactForm` gets the changes to the form's definition as the function
 * `withLastName`, and reports back whether it holds input and when it has been sent. Sending
 * replaces this page with the thank-you page.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useConfirmedGoBack } from '@/components/header/useConfirmedGoBack';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { FormViewConstants } from '@/services/forms/FormViewConstants';
import type { FormDefinition } from '@/services/forms/records';
import type { RootState } from '@/store/reducers';
import { TestIds } from '@/utils/testIds';
import { ContactForm } from './ContactForm';
import { Hint } from './Hint';

/**
 * Named `type` so that it can be used as a shorthand property in the added constraint.
 */
const { CONSTRAINT_TYPE_REQUIRED: type, FORM_VIEW_NAME_LAST_NAME } = FormViewConstants;

/** Requires the last name, even if the shop's form leaves it optional. */
const withLastName = (form: FormDefinition): FormDefinition => ({
  ...form,
  steps: form.steps?.map((step) => ({
    ...step,
    fields: step.fields?.map((field) => {
      const { name, constraints = [] } = field;
      // Other fields, and a last name that is already required, are returned as they are, so the
      // constraint is never added twice.
      if (name !== FORM_VIEW_NAME_LAST_NAME || constraints.some((constraint) => constraint.type === type)) return field;
      // Copies the field and its list and leaves the given definition unchanged. A last name
      // without constraints gets a list of one; existing constraints stay in front.
      return { ...field, constraints: [...constraints, { type, errorMessage: I18n.t('input.lastNameInputError') }] };
    }),
  })),
});

export default function FeedbackForm() {
  const navigation = useAppNavigation();
  const [isUnsaved, setUnsaved] = useState(false);
  const leave = useConfirmedGoBack(isUnsaved);
  // Undefined for guests, even if the store still holds a profile. The default values below are
  // computed from the first render only, so a later change of the profile doesn't alter them.
  const profile = useSelector(({ base }: RootState) => (base.isLogin ? base.profileInfo : undefined));
  // With a default address, the form would show all its fields, even those that depend on another field's value.
  const [defaultValues] = useState(() => profile && { ...profile, defaultAddress: undefined });
  useEffect(
    () =>
      FAEventLogger.sendScreenViewEvent(
        { screen_class: 'others', screen_name: 'others_inquiry form', content_group: 'others' },
        false,
      ),
    [],
  );
  // Because `replace` takes this page off the stack, the button of the thank-you page leads to the
  // page from which the form was opened, not to the sent form.
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('mySetting.feedback')}
        clickGoBack={leave}
        extraComponent={<HeaderBackground type="lmtLightBlue" />}
      />
      <ContactForm
        formId="mobileContactUsForm"
        header={<Hint text={I18n.t('myAccount.lastForUs')} />}
        adjust={withLastName}
        defaultValues={defaultValues}
        buttonId={TestIds.btnFeedbackIndexTouchableOpacity1}
        onFilledIn={setUnsaved}
        onSent={() => navigation.replace('ContactUsThankyou')}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
