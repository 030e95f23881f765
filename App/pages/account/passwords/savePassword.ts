import type { ComponentRef, RefObject } from 'react';
import type { TextInput } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { Popup } from '@/components/popup/Popup';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError, ApiResult } from '@/services/http/options';
import { SUGGESTED_PASSWORD } from '@/utils/account/passwords';

export const passwordInputProps = { secureTextEntry: true, autoCapitalize: 'none', autoCorrect: false } as const;
export const newPasswordInputProps = {
  ...passwordInputProps,
  autoComplete: 'new-password',
  passwordRules: SUGGESTED_PASSWORD,
} as const;

/** Makes the keyboard's "next" button focus another field. */
export const nextFieldProps = (field: RefObject<ComponentRef<typeof TextInput> | null>) =>
  ({ returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: () => field.current?.focus() }) as const;

const reasonOf = (refusal: unknown) => ((refusal ?? {}) as Partial<ApiError>).message || I18n.t('generalErrorMessage');

/** The reason if the server has refused the request; an empty string if it has not answered. */
async function refusalOf<T>(request: () => Promise<ApiResult<T>>, isSaved: (answer: ApiResult<T>) => boolean) {
  Loading.show(true, true);
  try {
    const answer = await request();
    return isSaved(answer) ? undefined : reasonOf(answer.data);
  } catch (error) {
    return isRefusal(error as ApiError) ? reasonOf(error) : '';
  } finally {
    Loading.hidden();
  }
}

/** After a failed request, says that the new password may work already. Throws if the server has refused it. */
export function alertIfUnclear(failure: unknown): undefined {
  if (isRefusal(failure as ApiError)) throw failure;
  alertError({ content: I18n.t('password$.mayBeSaved') });
}

/** Confirms that the new password has been saved, and then continues. */
export const alertPasswordSaved = (proceed: () => void) =>
  Popup.Alert({
    content: I18n.t('password$.changePwdSuccess'),
    cancelText: I18n.t('ok'),
    onCancel(close) {
      close();
      proceed();
    },
  });

/** Shows the result of a password change, and continues if it worked. */
export async function savePassword<T>(
  request: () => Promise<ApiResult<T>>,
  proceed: () => void,
  isSaved: (answer: ApiResult<T>) => boolean = () => true,
) {
  const refusal = await refusalOf(request, isSaved);
  if (refusal) {
    Toast.show(refusal, { duration: 2000, position: Toast.positions.CENTER });
    return;
  }
  if (refusal === '') {
    alertError({ content: I18n.t('password$.mayBeSaved') });
    return;
  }
  FAEventLogger.sendChangePasswordEventLog();
  alertPasswordSaved(proceed);
}
