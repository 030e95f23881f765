/*
 * Loads the stamp campaigns and saves changes to the member's profile. Campaign answers go into
 * the account state, while a profile update stores nothing there and only tells the member how it
 * ended.
 */
import { call, put } from 'typed-redux-saga';
import { alertError } from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { UserApi } from '@/services/account/UserApi';
import { ignoringErrors } from '../base/ignoringErrors';
import { ignoringErrorsWithLoader } from '../outcomes';
import type { Workers } from '../watch';
import AccountActions from './slice';

type Action<Name extends keyof typeof AccountActions> = ReturnType<(typeof AccountActions)[Name]>;

const getEstampList = ignoringErrors(function* () {
  yield* put(AccountActions.getEstampListSuccess(yield* call(UserApi.getEstampList)));
});

const getEstampDetail = ignoringErrorsWithLoader(function* ({ code }: Action<'getEstampDetail'>) {
  yield* put(AccountActions.getEstampDetailSuccess(yield* call(UserApi.getEstampDetail, code)));
});

const updateProfile = ignoringErrorsWithLoader(function* ({ param }: Action<'updateProfile'>) {
  // The failure is caught here because the wrapper would ignore it, and the member would not learn
  // that nothing was saved.
  try {
    yield* call(UserApi.updateProfile, param);
  } catch {
    alertError({ content: I18n.t('generalErrorMessage') });
    // Without this return, the message of success would follow the alert.
    return;
  }
  Toast.show(I18n.t('account.modifySuccess'), { duration: 1000, position: Toast.positions.CENTER });
});

export const workers = {
  getEstampList,
  getEstampDetail,
  updateProfile,
} satisfies Workers<typeof AccountActions>;
