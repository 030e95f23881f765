/*
 * Turns a filled form and a rating into one set of answers, has the shop validate them, submits
 * them and records them in the store. Any request that fails leads to an alert and false, with
 * nothing recorded. The tag helper is shared with the survey screen, which uses it to tell whether
 * a tag has been chosen.
 */
import { alertError } from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import { getStepData } from '@/forms/StepDataBuilder';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { FormApi } from '@/services/forms/FormApi';
import type { FormDefinition } from '@/services/forms/records';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import OrderActions from '@/store/orders/slice';

export const SURVEY_FORM = 'checkoutInstantSurveyForm';
const TAGS = 'deliveryCommentTag';

/**
 * Both 'a/b' and '/a/b' become '/a/b', so the result can follow a prefix such as /users/current. A
 * missing link gives '/'.
 */
const toPath = (link = '') => `/${link.replace(/^\//, '')}`;

/** The tags that the member has selected. */
export function selectedTags({ steps = [] }: FormDefinition) {
  // The field holds its tags as one comma-separated text: ' QUICK, ,TIMES ' gives QUICK and TIMES,
  // since a blank piece becomes an empty array that flatMap drops.
  const field = steps[0]?.fields?.find(({ name }) => name === TAGS);
  const text = typeof field?.inputValue === 'string' ? field.inputValue : '';
  return text.split(',').flatMap((tag) => tag.trim() || []);
}

export const showSurveyThanks = () =>
  void Toast.show(I18n.t('goodsDetail.surveyReviewSubmitted'), {
    duration: 2000,
    position: Toast.positions.ABOVE_BOTTOMBAR,
  });

interface Survey {
  order: Order;
  form: FormDefinition;
  rating: number;
}

/** Sends the member's answers, and returns whether the shop has accepted them. */
export async function sendSurvey({ order: { displayCode: orderCode = '' }, form, rating }: Survey) {
  const [step] = getStepData(form, 0);
  if (!step?.api) return false;
  // The later keys win over step parameters of the same name, so the tags go out in their trimmed
  // form.
  const answers = { ...step.params, orderCode, rating, [TAGS]: selectedTags(form).join(',') };
  try {
    // Validation must come first: if it throws, the submit request is never made.
    await FormApi.requestFormStepIdValidateAndPrepareNextStep('POST', toPath(step.api), answers);
    const submit = `/users/current${toPath(form.submit)}`;
    await FormApi.requestFormStepIdValidateAndPrepareNextStep(form.requestMethod ?? 'POST', submit, answers);
  } catch (error) {
    const code = getHybrisErrorCode(error as ApiError);
    alertError({ content: MessageCatalog.getErrorMessage(code, true), error_code: code });
    return false;
  }
  const surveyAnswers = AppStore.getState().order.orderInstantSurveyDetail;
  const { feedback } = step.params as { feedback?: string };
  // Keeps the first survey of each order: a second one with rating 1 is sent too, but the stored 4
  // remains.
  if (orderCode && !surveyAnswers.some((survey) => survey.orderCode === orderCode)) {
    const survey = { orderCode, rating, deliveryCommentTag: answers[TAGS], feedback };
    AppStore.dispatch(OrderActions.setOrderInstantSurveyDetail([...surveyAnswers, survey]));
  }
  return true;
}
