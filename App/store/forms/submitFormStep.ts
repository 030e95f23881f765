import type { StepAnswer } from '@/services/forms/records';
import { dispatchAsync } from '../dispatchAsync';
import FormActions from './slice';

/** Submits a step of a form, or the whole form, and rejects if the server does. */
export const submitFormStep = (method: string | undefined, link: string, body: object) =>
  dispatchAsync<StepAnswer>((...done) =>
    FormActions.requestFormStepIdValidateAndPrepareNextStep(method, link, body, ...done),
  );
