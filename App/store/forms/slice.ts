import type { FieldOptionAnswer } from '@/services/forms/FormApi';
import type {
  CaptchaChallenge,
  ContentPage,
  ContentSlot,
  FieldOption,
  FormDefinition,
  StepAnswer,
} from '@/services/forms/records';
import { defineActions, mergeHandlers } from '../defineActions';

type OnFailure = (error: unknown) => void;
export type OptionsList = Readonly<Record<string, readonly FieldOption[]>>;

export interface FormState {
  /** The form that was loaded last, by any screen. */
  formDTO?: FormDefinition;
  /** Keyed by option type. For districts that depend on another field, the key also contains that field's name. */
  optionsList?: OptionsList;
  formStepData?: StepAnswer;
  loadingApi: boolean;
  captchaData?: CaptchaChallenge;
  corporatePurchaseContent?: readonly ContentSlot[];
}
export const INITIAL_STATE: FormState = { loadingApi: false };

const setters = {
  getFormSuccess: (formDTO: FormDefinition) => ({ formDTO }),
  requestFormStepIdValidateAndPrepareNextStepSuccess: (formStepData: StepAnswer) => ({ formStepData }),
  deleteOptionList: (optionsList: OptionsList) => ({ optionsList }),
  setLoadingApi: (loadingApi?: boolean) => ({ loadingApi: Boolean(loadingApi) }),
  getCaptchaSuccess: (captchaData: CaptchaChallenge) => ({ captchaData }),
} satisfies Record<string, (...args: never[]) => Partial<FormState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  getForm: (
    formId: string,
    onSuccess?: (form: FormDefinition) => void,
    onFailure?: OnFailure,
    /** The caller hides the loading overlay itself. */
    shouldSkipHideLoading?: boolean,
  ) => ({ formId, onSuccess, onFailure, shouldSkipHideLoading }),
  getFormWithoutOption: (formId: string, onSuccess?: (form: FormDefinition) => void, onFailure?: OnFailure) => ({
    formId,
    onSuccess,
    onFailure,
  }),
  requestFormStepIdValidateAndPrepareNextStep: (
    requestMethod: string | undefined,
    formStepLink: string,
    submitData: object,
    formValidateSuccess?: (answer: StepAnswer) => void,
    formValidateFailure?: OnFailure,
    showLoading?: boolean,
  ) => ({ requestMethod, formStepLink, submitData, formValidateSuccess, formValidateFailure, showLoading }),
  getOptionList: (
    name: readonly string[],
    onSuccess?: (answers: readonly (FieldOptionAnswer | null)[]) => void,
    onFailure?: OnFailure,
  ) => ({ name, onSuccess, onFailure }),
  getFieldOption: (field: string, onSuccess?: (answer: FieldOptionAnswer) => void) => ({ field, onSuccess }),
  getFieldOptionByParentValue: (
    data: { fieldName?: string; parentValue?: string },
    onSuccess?: (options: readonly FieldOption[]) => void,
    onFailure?: OnFailure,
  ) => ({ data, onSuccess, onFailure }),
  getFieldOptionSuccess: (data: FieldOptionAnswer & { postfix?: string }) => ({ data }),
  getCaptcha: (onSuccess?: (challenge: CaptchaChallenge) => void, onFailure?: OnFailure) => ({ onSuccess, onFailure }),
  getCorporatePurchaseContent: (onSuccess?: (page: ContentPage) => void) => ({ onSuccess }),
  getCorporatePurchaseContentSuccess: (payload?: readonly ContentSlot[], onSuccess?: (page: ContentPage) => void) => ({
    payload,
    onSuccess,
  }),
});
export default creators;
export const FormTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  GET_CORPORATE_PURCHASE_CONTENT_SUCCESS: (state, { payload }) => ({ ...state, corporatePurchaseContent: payload }),
  GET_FIELD_OPTION_SUCCESS(state, { data: { fieldOptions = [], postfix = '' } }) {
    const [first] = fieldOptions ?? [];
    if (!first) return state;
    return { ...state, optionsList: { ...state.optionsList, [`${first.type ?? ''}${postfix}`]: fieldOptions } };
  },
});
