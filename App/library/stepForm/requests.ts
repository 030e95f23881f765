/*
 * Builds the HTTP calls of a step form: loading the form and its field options, posting one step,
 * and sending the whole form. Settings are read through `inputs()` at each call, so a request uses
 * the values of that moment. The loading calls share `fetchPath`, which adds the language and
 * extra headers; the two sending calls go through `network` without them.
 */
import type { FieldOption, FormDefinition } from '@/services/forms/records';
import { encodePathSegment } from '@/services/http/paths';
import { isNull } from '@/utils/NullCheckUtils';
import { getLangPath } from './apiValues';
import { SubmitType, type StepFormInputs } from './props';
import type { ApiRecord } from './types';

const FORM_CONFIG = { headers: { 'Content-Type': 'application/x-www-form-urlencoded' } };

/**
 * Arrays are joined by recursion, so [1, [2, 3]] becomes `1,2,3`. Other objects become JSON.
 */
function textOf(value: unknown): string {
  if (isNull(value)) return '';
  if (Array.isArray(value)) return value.map(textOf).join(',');
  return typeof value === 'object' ? JSON.stringify(value) : String(value as string);
}
/**
 * Keys and values are both encoded after conversion to text: { a: [1, 2], b: 'x y' } gives
 * `a=1%2C2&b=x%20y`.
 */
const urlEncode = (record: ApiRecord) =>
  Object.entries(record)
    .map((pair) => pair.map((part) => encodeURIComponent(textOf(part))).join('='))
    .join('&');

/** The form's requests, with the current settings of its screen. */
export function createFormRequests(inputs: () => StepFormInputs) {
  const pathOf = (path: string) => getLangPath(path, inputs().acceptLanguage);
  const fetchPath = (path: string) => {
    const { network, requestClient, acceptLanguage = 'en', getRequestAddOnHeader } = inputs();
    // The screen's headers are spread last, so they can override `Accept-Language`.
    const headers = { 'Accept-Language': acceptLanguage, ...getRequestAddOnHeader };
    return network(() => requestClient.get(pathOf(path), { headers }));
  };
  return {
    getForm: (id: string) => fetchPath(`${inputs().centerApiPath}/forms/${id}`) as Promise<FormDefinition>,

    async callFieldOptionTypeAPI(type: string, parentValue?: unknown): Promise<readonly FieldOption[]> {
      const { fieldOptionCenterApiPath, centerApiPath } = inputs();
      const parent = isNull(parentValue) || parentValue === '' ? '' : `/${encodePathSegment(parentValue as string)}`;
      const answer = await fetchPath(`${fieldOptionCenterApiPath || centerApiPath}/fieldOption/${type}${parent}`);
      return (answer as { fieldOptions?: readonly FieldOption[] }).fieldOptions ?? [];
    },

    callStepAPI(submit: string, body: ApiRecord, replacement?: string) {
      const { network, requestClient, stepCenterApiPath, centerApiPath } = inputs();
      // A replacement stands for the whole path, base included. An empty one counts as absent.
      const path = replacement || `${stepCenterApiPath || centerApiPath}/${submit}`;
      return network(() => requestClient.post(pathOf(path), body));
    },

    /** Sends the whole form; also returns the data that was sent. */
    async callFinalAPI({ submit = '', requestMethod }: FormDefinition, record: ApiRecord, replacement?: string) {
      const { network, requestClient, submitCenterApiPath, centerApiPath, submitType } = inputs();
      // Unlike in `callStepAPI`, no slash is put between the base and `submit`.
      const path = pathOf(replacement || `${submitCenterApiPath?.replace(' ', '') || centerApiPath}${submit}`);
      const isForm = submitType === SubmitType.FORM;
      const body = isForm ? urlEncode(record) : record;
      const sendRequest = () => {
        // GET carries the record as query parameters, whatever the submit type. A method other
        // than GET, PUT or PATCH, or none at all, ends up as POST.
        if (requestMethod === 'GET') return requestClient.get(path, { params: record });
        const method = requestMethod === 'PUT' ? 'put' : requestMethod === 'PATCH' ? 'patch' : 'post';
        return requestClient[method](path, body, isForm ? FORM_CONFIG : undefined);
      };
      return { response: await network(sendRequest), body };
    },
  };
}
