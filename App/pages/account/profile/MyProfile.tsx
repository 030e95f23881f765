import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { useConfirmedGoBack } from '@/components/header/useConfirmedGoBack';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { LoadingAnimation } from '@/components/loading/ListLoading';
import { alertError } from '@/components/popup/alerts';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { isFilledIn } from '@/forms/fieldAccess';
import { type FormHandle, FormView } from '@/forms/FormView';
import { getStepData } from '@/forms/StepDataBuilder';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import type { Profile } from '@/services/account/records';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { FormDefinition } from '@/services/forms/records';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { submitFormStep } from '@/store/forms/submitFormStep';
import type { RootState } from '@/store/reducers';
import { linkToScreen, SettingCard } from '../settings/SettingRows';
import { communicationMethodsOf } from './communicationMethods';

const FORM_ID = 'editUserProfileForm_m';
const STEP = `forms/${FORM_ID}/steps/zuvar_${FORM_ID}_Step_1/validateAndPrepareNextStep`;
const SCREEN = {
  screen_class: 'my account',
  screen_name: 'my account_personal details',
  content_group: 'my account',
};

/** The member's current profile from the server. */
function useProfile() {
  const [profile, setProfile] = useState<{ record: Profile; time: number }>();
  const isLoading = useSelector(({ base }: RootState) => base.loading);
  const load = useCallback(
    () =>
      void AppStore.dispatch(
        BaseActions.getProfile({
          onSuccess: (record) => setProfile({ record, time: Math.floor(Date.now() / 1000) }),
        }),
      ),
    [],
  );
  useEffect(load, [load]);
  // Right after a page load, the request starts late. Until then, a missing profile is not a failed load.
  const [hasStarted, setHasStarted] = useState(false);
  if (isLoading && !hasStarted) setHasStarted(true);
  return { profile, hasFailed: hasStarted && !profile && !isLoading, load };
}

/** Lets members edit their profile. */
export default function MyProfile() {
  const { profile, hasFailed, load } = useProfile();
  const [hasNoForm, setHasNoForm] = useState(false);
  const [hasForm, setHasForm] = useState(false);
  const [isChanged, setIsChanged] = useState(false);
  const [isUnsaved, setIsUnsaved] = useState(false);
  const goBack = useConfirmedGoBack(isUnsaved);
  // Refs, not state: typing must not re-render the whole page.
  const state = useRef({ form: undefined as FormDefinition | undefined, isValid: true });
  const firstError = useRef<string>(undefined);
  const view = useRef<FormHandle>(null);
  const [isSubmitError, setSubmitError] = useState(false);
  useEffect(() => FAEventLogger.sendScreenViewEvent(SCREEN, false), []);

  const rememberForm = (form: FormDefinition) => {
    state.current.form = form;
    setIsChanged(isFilledIn(form));
    setIsUnsaved(isFilledIn(form));
  };
  const update = useSingleFlight(async () => {
    const { form, isValid } = state.current;
    if (!form) return;
    setSubmitError(!isValid);
    if (!isValid) {
      view.current?.goToError();
      alertError({ content: firstError.current ?? I18n.t('check_field_valid_message') });
      return;
    }
    UxcamEvents.editProfileEvent();
    try {
      await submitFormStep('POST', STEP, getStepData(form, 0)[0]?.params ?? {});
    } catch (error) {
      const code = String(getHybrisErrorCode(error ?? {}));
      const content = MessageCatalog.getMessage(code) || MessageCatalog.getErrorMessage(code, true);
      alertError({ content, error_code: code });
      return;
    }
    setIsUnsaved(false);
    // The feedback form, which is also opened from the settings, fills in the member's name and number.
    AppStore.dispatch(BaseActions.getProfile('account'));
    const communicationMethods = communicationMethodsOf(form);
    AppStore.dispatch(
      AccountActions.updateProfile(communicationMethods ? { preferencesInformation: { communicationMethods } } : {}),
    );
  });
  const retry = () => {
    setHasNoForm(false);
    load();
  };

  return (
    <View style={styles.page}>
      <HeaderBackground />
      <PrimaryHeader title={I18n.t('myProfile')} clickGoBack={goBack} />
      <View style={styles.body}>
        {(hasFailed || hasNoForm) && <NetErrorButton isPage onPress={retry} />}
        {!profile && !hasFailed && (
          <View role="progressbar" aria-label={I18n.t('loading')} style={styles.waiting}>
            <LoadingAnimation />
          </View>
        )}
        {profile && !hasNoForm && (
          <ScrollView
            ref={(view) => UXCam.occludeSensitiveView(view)}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={styles.content}
          >
            <View style={styles.banner}>
              <Text style={styles.tip}>{I18n.t('changeProfile.updateTip')}</Text>
              <Image source={Images.icon_cashleaf_green} style={styles.logo} />
            </View>
            <View style={hasForm && styles.card}>
              <FormView
                ref={view}
                formId={FORM_ID}
                isSubmitError={isSubmitError}
                nowStep={0}
                defaultValues={profile.record}
                renderTimestamp={profile.time}
                shouldFlushOptions={false}
                isScrollable={false}
                onFormInitSuccess={(form) => {
                  setHasForm(true);
                  rememberForm(form);
                }}
                onFormInitFailure={() => setHasNoForm(true)}
                onChange={rememberForm}
                isSuccess={(isValid) => {
                  state.current.isValid = isValid;
                }}
                validErrorMsg={(error) => {
                  firstError.current = error;
                }}
              />
            </View>
            {/* Shown only with the form, which would otherwise push it down when it loads. */}
            {hasForm && (
              <SettingCard
                rows={[
                  { title: 'password$.changePwd', ...linkToScreen('ChangePassword') },
                  { title: 'mySetting.deleteAccount', ...linkToScreen('DeleteAccountReasonPage') },
                ]}
              />
            )}
          </ScrollView>
        )}
      </View>
      <HalfRoundButton
        disabled={!isChanged}
        title={I18n.t('update')}
        onPress={() => void update()}
        style={styles.update}
      />
    </View>
  );
}

const BUTTON_HEIGHT = 56;
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  content: { ...centeredColumn, gap: 12, padding: 12, paddingBottom: 20 },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: palette.brandTint,
  },
  tip: { ...textStyles.label, flex: 1 },
  logo: { width: 40, height: 40 },
  card: { padding: 20, borderRadius: 12, backgroundColor: palette.card },
  // Follows the form instead of floating over it, because a disabled button is translucent.
  update: {
    position: 'relative',
    height: BUTTON_HEIGHT,
    borderTopLeftRadius: BUTTON_HEIGHT / 2,
    borderTopRightRadius: BUTTON_HEIGHT / 2,
  },
});
