/*
 * Loads a form definition together with its selectable tags, then lets the member answer it along
 * with a star rating. The edited form and the rating live in the inner component, which mounts
 * only once both answers have come. Submitting sends them through sendSurvey, then offers the long
 * survey, and thanks the member and leaves only if that was not opened.
 */
import { useEffect, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import HomeLoading from '@/components/kit/HomeLoading';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAnswer } from '@/components/kit/useAnswer';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Loading } from '@/components/loading/Loading';
import { FormView } from '@/forms/FormView';
import { I18n } from '@/i18n';
import { FormApi } from '@/services/forms/FormApi';
import type { FieldOption, FormDefinition } from '@/services/forms/records';
import type { Order } from '@/services/orders/records';
import { sendSurvey, SURVEY_FORM, selectedTags, showSurveyThanks } from './sendSurvey';
import { SurveyCard } from './SurveyCard';
import { useLongSurvey } from './useLongSurvey';

interface Props {
  order: Order;
  displayStandardModeUI: boolean;
}

function Questions({
  order,
  displayStandardModeUI,
  form,
  tags,
}: Props & { form: FormDefinition; tags: readonly FieldOption[] }) {
  // Begins as the loaded form and is replaced on each change. The untouched `form` still goes to
  // useLongSurvey, which reads nothing but its request method.
  const [formData, setFormData] = useState(form);
  const [rating, setRating] = useState(5);
  const [isRefused, setIsRefused] = useState(false);
  const { leave } = useAppNavigation();
  const offerMore = useLongSurvey(order, form, displayStandardModeUI);
  // The single flight keeps a second tap from sending the survey again while the first is under
  // way.
  const submit = useSingleFlight(async () => {
    Loading.showWater();
    const isSent = await sendSurvey({ order, form: formData, rating });
    Loading.hidden();
    setIsRefused(!isSent);
    // After a refusal the screen stays with its answers, and sendSurvey has dealt with any error
    // message. When offerMore gives true, the long survey has replaced this screen and shows the
    // thanks itself on closing, so neither thanking nor leaving may happen here.
    if (!isSent || (await offerMore())) return;
    showSurveyThanks();
    leave();
  });
  return (
    <SurveyCard
      rating={rating}
      setRating={setRating}
      isIncomplete={!selectedTags(formData).length}
      submit={() => void submit()}
    >
      <FormView
        formId={SURVEY_FORM}
        formData={formData}
        nowStep={0}
        isScrollable={false}
        multiSelectionOptions={tags}
        isSubmitError={isRefused}
        isSuccess={() => undefined}
        onChange={setFormData}
      />
    </SurveyCard>
  );
}

/** A survey about a delivery, with questions that the shop defines. */
export function DeliverySurvey(props: Props) {
  const { answer, state, refresh } = useAnswer({
    key: I18n.locale,
    // Both requests run at once, and a failure of either one fails the whole answer. Missing
    // options become an empty list.
    async request() {
      const [form, { fieldOptions = [] }] = await Promise.all([
        FormApi.getForm(SURVEY_FORM),
        FormApi.getFieldOption('SURVEY_ANS/COMMENT_TAG_DELIVERY'),
      ]);
      return { form, tags: fieldOptions };
    },
  });
  useEffect(() => {
    FAEventLogger.sendScreenViewEvent(
      { screen_class: 'others', screen_name: 'others_checkout instant survey form', content_group: 'others' },
      false,
    );
  }, []);
  if (answer) return <Questions {...props} {...answer} />;
  return state === 'failed' ? <NetErrorButton isPage onPress={refresh} /> : <HomeLoading />;
}
