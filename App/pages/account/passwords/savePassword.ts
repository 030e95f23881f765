import type { RefObject } from 'react';
import type { TextInput } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { ApiResult } from '@/services/http/options';

export const hidden = { secureTextEntry: true, autoCapitalize: 'none', autoCorrect: false } as const;

/** Lets the keyboard's "next" go to another field. */
export const leadsTo = (field: RefObject<TextInput | null>) =>
  ({ returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: () => field.current?.focus() }) as const;

async function attempt<T>(request: () => Promise<ApiResult<T>>, isSaved: (answer: ApiResult<T>) => boolean) {
  Loading.show(true, true);
  try {
    const answer = await request();
    if (!isSaved(answer)) throw answer.data;
    return undefined;
  } catch (error) {
    const { message } = (error ?? {}) as { message?: string };
    return message || I18n.t('generalErrorMessage');
  } finally {
    Loading.hidden();
  }
}

/** Tells that the new password holds, and then goes on. */
export const tellSaved = (goOn: () => void) =>
  Popup.Alert({
    content: I18n.t('password$.changePwdSuccess'),
    cancelText: I18n.t('ok'),
    onCancel(close) {
      close();
      goOn();
    },
  });

/** Tells how the change of a password went, and goes on after a good one. */
export async function savePassword<T>(
  request: () => Promise<ApiResult<T>>,
  goOn: () => void,
  isSaved = ({ success }: ApiResult<T>) => success,
) {
  const failure = await attempt(request, isSaved);
  if (failure) {
    Toast.show(failure, { duration: 2000, position: Toast.positions.CENTER });
    return;
  }
  FAEventLogger.sendChangePasswordEventLog();
  tellSaved(goOn);
}
