import { expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { setToastView } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { UserApi } from '@/services/account/UserApi';
import { openSandbox } from '../../../../tests/sandbox';
import { CHAN, logIn, startSession } from '../../../../tests/session';
import { savePassword } from './savePassword';

const shop = openSandbox();
const alert = vi.spyOn(Popup, 'Alert').mockReturnValue(undefined);
const toast = vi.fn();
setToastView({ show: toast, hide() {} });

it.each([
  ['is saved', CHAN.password, '', ['password$.changePwdSuccess'], 0],
  ['was refused', 'guess', '', [], 1],
  ['may have been saved when no answer arrives', CHAN.password, 'lost=after', ['password$.mayBeSaved'], 0],
  ['may have been saved when a proxy gives up waiting', CHAN.password, 'status=504', ['password$.mayBeSaved'], 0],
] as const)('reports that a new password %s', async (_, old, failure, said, refusals) => {
  const { store } = startSession(shop);
  await logIn(store);
  // The server identifies the member by this token.
  await vi.waitFor(() => expect(store.getState().base.deviceToken).toBeTruthy());
  vi.clearAllMocks();
  shop.failure = failure;
  const proceed = vi.fn();
  await savePassword(() => UserApi.changePassword({ old, new: 'Maple2027' }), proceed);
  expect(alert.mock.calls.map(([{ content }]) => content)).toEqual(said.map((key) => I18n.t(key)));
  expect([toast.mock.calls.length, proceed.mock.calls.length]).toEqual([refusals, 0]);
});
