import type { StepAnswer } from '@/services/forms/records';
import AppStore from '../AppStore';
import FormActions from './slice';

/** Sends a step of a form, or all of it, and rejects when it is refused. */
export const sendStep = (method: string | undefined, link: string, body: object) =>
  new Promise<StepAnswer>((resolve, reject) =>
    AppStore.dispatch(FormActions.requestFormStepIdValidateAndPrepareNextStep(method, link, body, resolve, reject)),
  );
