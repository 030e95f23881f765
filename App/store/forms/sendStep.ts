import type { StepAnswer } from '@/services/forms/records';
import { dispatchAsync } from '../dispatchAsync';
import FormActions from './slice';

/** Sends a step of a form, or all of it, and rejects when it is refused. */
export const sendStep = (method: string | undefined, link: string, body: object) =>
  dispatchAsync<StepAnswer>((...done) =>
    FormActions.requestFormStepIdValidateAndPrepareNextStep(method, link, body, ...done),
  );
