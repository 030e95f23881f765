import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { alertError } from '@/components/popup/alerts';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { Toast } from '@/components/toast/Toast';
import { FormView } from '@/forms/FormView';
import { getStepData } from '@/forms/StepDataBuilder';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { FieldOption, FormDefinition } from '@/services/forms/records';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import FormActions from '@/store/forms/slice';
import { submitFormStep } from '@/store/forms/submitFormStep';
import { orderNumberOf } from '@/utils/orders/codes';
import { TestIds, testID } from '@/utils/testIds';

const FORM_ID = 'onlineInstantSurveyForm';
const STARS = [1, 2, 3, 4, 5];
const { dispatch } = AppStore;

interface Props {
  orderNumber: string;
  onCloseBottomSheet: () => void;
}

/** The survey's questions, and the options to choose from. */
function useSurvey(onFailure: () => void) {
  const [form, setForm] = useState<FormDefinition>();
  const [questions, setQuestions] = useState<readonly FieldOption[]>([]);
  const [tags, setTags] = useState<readonly FieldOption[]>([]);
  const close = useEffectEvent(onFailure);
  useEffect(() => {
    // Without the form, the sheet would be invisible, but still cover the page's buttons.
    dispatch(FormActions.getForm(FORM_ID, setForm, () => close()));
    dispatch(
      FormActions.getFieldOption('SURVEY_QUES', (loadedQuestions) => {
        setQuestions(loadedQuestions.fieldOptions ?? []);
        dispatch(
          FormActions.getFieldOption('SURVEY_ANS/INSTANT_COMMENT_TAG_DELIVERY', (answers) =>
            setTags(answers.fieldOptions ?? []),
          ),
        );
      }),
    );
    FAEventLogger.sendScreenViewEvent(
      { screen_class: 'others', screen_name: 'others_online instant survey form', content_group: 'others' },
      false,
    );
  }, []);
  return { form, setForm, tags, labelOf: (questionId: string) => questions.find(({ id }) => id === questionId)?.label };
}

/** A short survey about the order, right after it is paid. */
export function OrderInstantSurveyBottomSheet({ orderNumber, onCloseBottomSheet }: Props) {
  const isExpress = useIsExpress();
  const { form, setForm, tags, labelOf } = useSurvey(onCloseBottomSheet);
  const [experience, setExperience] = useState(STARS.length);
  const [chosen, setChosen] = useState<readonly string[]>([]);
  const [isRefused, setIsRefused] = useState(false);
  const submit = useSingleFlight(async () => {
    const [step] = form ? getStepData(form, 0) : [];
    if (!form || !step?.api) return;
    const answers = {
      ...step.params,
      orderCode: orderNumberOf(orderNumber),
      experience,
      commentTag: chosen.join(','),
    };
    try {
      await submitFormStep('POST', step.api, answers);
      await submitFormStep(form.requestMethod, `/users/current/${(form.submit ?? '').replace(/^\//, '')}`, answers);
    } catch (failure) {
      const [error] = (failure as ApiError).data?.errors ?? [];
      const code = error?.msgCode;
      setIsRefused(true);
      alertError({
        content: (code ? MessageCatalog.getErrorMessage(code, true) : error?.message) || I18n.t('generalErrorMessage'),
        error_code: code,
      });
      return;
    }
    onCloseBottomSheet();
    Toast.show(I18n.t('checkout.surveyThankyouMsg'), {
      duration: 5000,
      position: Toast.positions.ABOVE_BOTTOMBAR,
      backgroundColor: palette.dark,
    });
  });
  if (!form) return null;

  return (
    <BottomSheetScrollView
      {...testID(TestIds.viewCheckoutSurveyReview)}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.sheet}
    >
      <Text role="heading" {...testID(TestIds.textQuestionTagTitle)} style={styles.title}>
        {labelOf('COMMENT_TAG_DELIVERY')}
      </Text>
      <View {...testID(TestIds.viewCheckoutSurveyRating)} role="radiogroup" style={styles.stars}>
        {STARS.map((star) => (
          <Touchable
            key={star}
            {...testID(TestIds.btnCheckoutComponentsOrderinstantsurveybottomsheetPressable1)}
            role="radio"
            aria-checked={star === experience}
            accessibilityLabel={I18n.t('order.appReviewScore').replace('{R1}', String(star))}
            visibleSize={32}
            onPress={() => setExperience(star)}
          >
            <Image source={star <= experience ? Images.star : Images.starGray} style={styles.star} />
          </Touchable>
        ))}
      </View>
      <Text {...testID(TestIds.textQuestionTagDesc)} style={styles.question}>
        {labelOf('INSTANT_COMMENT_TAG_DELIVERY')}
      </Text>
      <FormView
        formId={FORM_ID}
        formData={form}
        nowStep={0}
        multiSelectionOptions={tags}
        isSubmitError={isRefused}
        isSuccess={() => undefined}
        onChange={(next, changed) => {
          setForm(next);
          const field = [changed].flat()[0];
          if (field?.name !== 'commentTag') return;
          const text = typeof field.inputValue === 'string' ? field.inputValue : '';
          setChosen(
            text
              .split(',')
              .map((tag) => tag.trim())
              .filter(Boolean),
          );
        }}
      />
      <Touchable
        {...testID(TestIds.btnCheckoutComponentsOrderinstantsurveybottomsheetTouchableOpacity2)}
        disabled={!chosen.length}
        onPress={() => void submit()}
        style={[styles.button, isExpress && styles.express, !chosen.length && styles.off]}
      >
        <Text style={[styles.label, isExpress && styles.expressLabel, !chosen.length && styles.offLabel]}>
          {I18n.t('submit')}
        </Text>
      </Touchable>
    </BottomSheetScrollView>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 14, padding: 16, paddingBottom: 32 },
  title: { ...textStyles.heading, textAlign: 'center' },
  stars: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  star: { width: 32, height: 32 },
  question: { ...textStyles.body, textAlign: 'center' },
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: palette.brand,
  },
  express: { backgroundColor: palette.accent },
  off: { backgroundColor: palette.disabled },
  label: textStyles.button,
  expressLabel: { color: palette.text },
  offLabel: { color: palette.quietText },
});
